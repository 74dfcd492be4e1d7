/**
 * `npx node services/tenYears.ts` measures what it takes to save the progress of a learner who has answered a hundred
 * questions a day for ten years, and to merge it with what a second device has added.
 */
import { rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { seededRandom } from './faults.ts';
import { Device, packed, startServicesInThread } from './testDevice.ts';

const DAY_MS = 86_400_000;
const QUESTIONS_A_DAY = 100;

const many = <Entry>(length: number, make: (index: number) => Entry): Entry[] =>
  Array.from({ length }, (_, index) => make(index));

/** A finished lesson, as the app stores it. */
function finishedLesson(at: number, end: number, english: string[]) {
  // Even lessons hold words and odd ones sentences; `tenYears` picks the texts by the same parity.
  const isOfWords = at % 2 === 0;
  const place = {
    coursePackId: `book-${Math.floor(at / 60)}`,
    courseId: `${isOfWords ? 'unit' : 'Text'}-${at % 60}`,
    type: isOfWords ? 'word' : 'dictation',
  };
  // With ten texts a lesson the index has one digit, so word keys stay unique: lesson 12, index 3
  // gives 123.
  const questionKeys = english.map((text, index) =>
    isOfWords ? `word:${at}${index}:${text}` : `sentence:${text}:${text}`,
  );
  const endedAt = new Date(end).toISOString();
  // Shifted by eight hours, the UTC date that `toISOString` prints is the day at UTC+8: a lesson
  // that ends at 17:00 UTC counts for the next day.
  const sessionDate = new Date(end + 8 * 3_600_000).toISOString().slice(0, 10);
  const session = {
    id: [...Object.values(place), sessionDate].join('::'),
    ...place,
    isCourseCompleted: true,
    startedAt: new Date(end - 70_000).toISOString(),
    endedAt,
    durationSeconds: 70,
    lessonTitle: `第 ${at % 60} 课 我的一天`,
    lessonLabel: '小学英语 三年级上册',
    completedCount: english.length,
    totalCount: english.length,
    progressPercent: 100,
    fromQuestionIndex: 0,
    toQuestionIndex: english.length - 1,
    lastQuestionKey: questionKeys.at(-1),
    lastQuestionText: english.at(-1),
    questionKeys,
    mistakeQuestionKeys: questionKeys.slice(0, 1),
    sessionCompletedCount: english.length,
    correctCount: english.length - 1,
    mistakeCount: 1,
    sessionDate,
  };
  const emptied = { learnDurationSeconds: 0, completedQuestions: {} };
  return { ...place, completionCount: 1, ...emptied, lastCompletedAt: endedAt, sessions: [session] };
}

/** Course progress after ten years. No lesson is repeated, which would take less room. */
export function tenYears() {
  const random = seededRandom(1);
  // The 13 is the number of syllables listed; a greater factor could pick undefined, which `join`
  // turns into nothing.
  const syllable = () => 'ba den fi gol hu kan le mor ni pel sa tur wes'.split(' ')[Math.floor(random() * 13)]!;
  const word = () => many(random() < 0.5 ? 2 : 3, syllable).join('');
  const sentence = () => `${many(7, word).join(' ')}.`;
  // The divisor is the ten questions of a lesson: 10 * 365 * 100 / 10 = 36,500 lessons.
  const lessons = (10 * 365 * QUESTIONS_A_DAY) / 10;
  const now = Date.now();
  // Lessons lie a tenth of a day apart, oldest first: lesson 0 ended 3,650 days ago, the last one
  // 2.4 hours ago.
  return many(lessons, (at) =>
    finishedLesson(at, now - ((lessons - at) * DAY_MS) / 10, many(10, at % 2 ? sentence : word)),
  );
}

if (import.meta.main) {
  const dataFile = join(tmpdir(), `ten-years-${process.pid}.db`);
  const { url, codes, close } = await startServicesInThread(dataFile);
  // One account on two devices, as `signIn` makes up a device id each time. One sign-in follows
  // the other because `codes` keeps a single code for a number.
  const [phone, tablet] = [
    await Device.signIn(url, '13900000000', codes),
    await Device.signIn(url, '13900000000', codes),
  ];
  const list = tenYears();
  const lesson = (name: string) => ({ ...list[0], coursePackId: name });
  // Packed beforehand, so that the measured times don't include the compression.
  const [first, ofPhone, ofTablet] = [
    await packed('courseProgress', list),
    await packed('courseProgress', [...list, lesson('phone')]),
    await packed('courseProgress', [...list, lesson('tablet')]),
  ];
  const text = JSON.stringify(list).length;
  console.log(`${list.length} lessons: ${megabytes(text)} MB, packed ${megabytes(first.length)} MB`);

  async function measure<Result>(what: string, work: () => Promise<Result>): Promise<Result> {
    await new Promise((resolve) => setTimeout(resolve, 1000));
    // The services' thread belongs to this process, so the figure covers them as well as the
    // client. Peaks between two samples can be missed.
    const before = process.memoryUsage.rss();
    let most = before;
    const timer = setInterval(() => (most = Math.max(most, process.memoryUsage.rss())), 10);
    const began = performance.now();
    const result = await work();
    clearInterval(timer);
    const seconds = ((performance.now() - began) / 1000).toFixed(1);
    console.log(`${what}: ${seconds} s, ${megabytes(most - before)} MB more memory for that time`);
    return result;
  }
  const save = async (device: Device, body: typeof first) => {
    const { success, message } = await device.uploadPacked('courseProgress', body);
    if (!success) throw new Error(message);
  };

  // The order makes the merge: the tablet downloads the first copy as its base, then the phone
  // uploads one lesson more, which the tablet's own upload lacks.
  await measure('saved', () => save(phone, first));
  await measure('downloaded', () => tablet.download('courseProgress'));
  await measure('a lesson later', () => save(phone, ofPhone));
  await measure('merged', () => save(tablet, ofTablet));
  const merged = await tablet.peek('courseProgress');
  // Both added lessons have to survive: 36,500 + 2 = 36,502.
  if (merged.length !== list.length + 2) throw new Error(`${merged.length} lessons are left`);
  await close();
  for (const suffix of ['', '-wal', '-shm']) rmSync(dataFile + suffix, { force: true });
}

function megabytes(bytes: number): string {
  // One decimal below ten million bytes: 9,540,000 gives 9.5, but 52,300,000 gives 52.
  return (bytes / 1e6).toFixed(bytes < 1e7 ? 1 : 0);
}
