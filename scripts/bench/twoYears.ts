/*
 * Makes up a large study record and stores it for one learner. `twoYears` builds the whole record
 * in memory and sends nothing; `liveTwoYears` then uploads it part by part through the learner's
 * device. Running numbers tie the record together: they keep words and ids distinct and decide
 * which course each word belongs to.
 */
import { seededRandom } from '../../services/faults.ts';
import type { Device } from '../../services/testDevice.ts';

// The data of a learner after two years: 20,000 answered questions in 400 courses, 5,000 mistakes, 2,000 favourites,
// 3,000 mastered words, 700 days of study time. Only the dates differ between runs: the last day is always today.

const DAY = 24 * 60 * 60_000;
const DAYS = 700;

/** All these books exist in the library: the app's shelf would show no others. */
const SHELF = { lexivo_book133: 'sentence', s_394: 'word', s_2: 'word', s_707: 'word' };

export function twoYears() {
  // One seeded sequence feeds all the made-up values, so adding, removing or moving a call that
  // draws from it changes every value drawn afterwards.
  const random = seededRandom(1);
  const pick = (from: string): string => from[Math.floor(random() * from.length)] ?? '';
  const syllable = () => pick('bdfgklmnprstvw') + pick('aeiou') + pick('lmnrst');
  const today = Date.now();
  // Counts back from today and takes fractions: 1.75 is 42 hours ago. The result is in UTC, and so
  // are the dates cut from it.
  const dayOf = (count: number) => new Date(today - count * DAY).toISOString();

  // The number at the end keeps words distinct even if their syllables repeat. A second call with
  // the same `count` gives other letters, since it draws new syllables.
  function word(count: number) {
    const english = `${syllable()}${syllable()}${count}`;
    const sound = `ˈ${english}`;
    return {
      english,
      chinese: '一个意思；另一个意思',
      type: 'word',
      soundmark: sound,
      us: sound,
      uk: sound,
      wid: count,
    };
  }
  // As 400 is a multiple of 40, a course stays in one pack: 199 and 599 both give course 199 in
  // pack 39.
  const place = (count: number) => ({
    coursePackName: `三年级上册 ${count % 40}`,
    courseId: `course-${count % 400}`,
    courseTitle: `第 ${count % 400} 课`,
  });

  const mistakeBooks = many(DAYS, (day) => ({
    id: `book-${dayOf(day).slice(0, 10)}`,
    date: dayOf(day).slice(0, 10),
    createdAt: dayOf(day),
    updatedAt: dayOf(day),
    mistakes: many(share(5000, DAYS, day), (index) => {
      // Numbers the mistakes across all days without gaps or repeats. Days 0 to 99 have 8 mistakes
      // and the other 600 have 7, which makes 5000; the highest number is 7 * 700 + 99 = 4999.
      const count = index * DAYS + day;
      const { coursePackName: bookName, courseTitle: courseName } = place(count);
      const known = { ...word(count), ...place(count), bookName, courseName, originalId: count, wrongCount: 2 };
      return { ...known, id: `mistake-${count}`, addedAt: dayOf(day) };
    }),
  }));

  const favouriteBooks = many(8, (book) => ({
    id: book ? `fb_${book}` : 'default',
    name: book ? `收藏本 ${book}` : '默认收藏本',
    color: 'pink',
    createdAt: dayOf(DAYS),
    updatedAt: dayOf(book),
    items: many(250, (index) => {
      // Runs from 10,000 to 11,999, clear of the numbers of mistakes and mastered words.
      const count = 10_000 + index * 8 + book;
      return { ...word(count), ...place(count), id: `fb_item_${count}`, originalId: count, addedAt: dayOf(index) };
    }),
  }));

  const mastered = many(3000, (count) => {
    // Mastered words hold the translation as `meaning`, so `chinese` is taken out here.
    const { chinese: meaning, ...content } = word(20_000 + count);
    return { id: `mastered-${count}`, content: { ...content, meaning }, masteredAt: dayOf((count * DAYS) / 3000) };
  });

  const progress = many(400, (course) => {
    // Numbers run on across courses: course 399 ends with 399 * 50 + 49 = 19,999.
    const questionKeys = many(50, (index) => `word:${course * 50 + index}:${syllable()}${syllable()}`);
    const endedAt = dayOf((course * DAYS) / 400);
    const began = Date.parse(endedAt);
    const known = { coursePackId: `pack-${course % 40}`, courseId: `course-${course}`, type: 'dictation' };
    // Describes one session, which covers half of the 50 questions. The counts must match the key
    // lists below: 25 keys, the first 3 of them mistakes, leaving 22 correct.
    const figures = { durationSeconds: 300, totalCount: 50, completedCount: 25, correctCount: 22, mistakeCount: 3 };
    return {
      ...known,
      completionCount: 1,
      learnDurationSeconds: 300,
      lastCompletedAt: endedAt,
      completedQuestions: Object.fromEntries(
        questionKeys.map((key) => [
          key,
          { s: began, e: began + 4000, time: 4, accuracyRate: random() < 0.9 ? 1 : 0.5 },
        ]),
      ),
      sessions: [questionKeys.slice(0, 25), questionKeys.slice(25)].map((keys, half) => ({
        ...known,
        ...figures,
        questionKeys: keys,
        mistakeQuestionKeys: keys.slice(0, 3),
        endedAt: dayOf((course * DAYS) / 400 - half),
      })),
    };
  });

  const days = many(DAYS, (day) => [dayOf(day).slice(0, 10), 900 + Math.floor(random() * 1800)]);
  return { today, mistakeBooks, favouriteBooks, mastered, progress, history: Object.fromEntries(days) };
}

export async function liveTwoYears(device: Device): Promise<void> {
  const { today, mistakeBooks, favouriteBooks, mastered, progress, history } = twoYears();
  await device.upload('mistakeBook', mistakeBooks);
  await device.upload('favoriteBook', favouriteBooks);
  await device.upload('masteredWord', mastered);
  await device.upload('courseProgress', progress);
  await device.call('userData', 'syncLearningTimeHistory', { history, timestamp: today });
  await device.call('userData', 'setUserIdentity', { identity: 'k12' });
  const courses = Object.entries(SHELF).map(([id, courseType]) => [
    id,
    { courseId: 'course-1', courseType, savedAt: today },
  ]);
  await device.call('userData', 'syncUserSettings', { settings: { activeCourseMap: Object.fromEntries(courses) } });
}

/**
 * Calls `make` at once and in index order, which the seeded sequence relies on.
 */
const many = <Entry>(length: number, make: (index: number) => Entry): Entry[] =>
  Array.from({ length }, (_, index) => make(index));

/** Spreads items evenly over groups, and gives the number of items in one group. */
const share = (all: number, parts: number, part: number): number => Math.ceil((all - part) / parts);
