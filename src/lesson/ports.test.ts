/*
 * Tests what a lesson's ports load, keep and report: earlier answers, mistakes, mastered words,
 * study time and speech. Most tests build ports with `createPorts` around a silent voice and a
 * lesson that has just the fields needed, then call a port or `leave` and look at the stores or
 * mocks. Store functions that would read or write progress are replaced through `setState` where a
 * test counts their calls or chooses their result. Some work is done after a port returns, so
 * those tests wait with `vi.waitFor` or `whenIdle` before they check.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { useMasteredElementsStore } from '@/data/books/useMasteredElementsStore';
import { useMistakeBooksStore } from '@/data/books/useMistakeBooksStore';
import { progressPlace } from '@/data/courses/progressRecords';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { persistUserInfo } from '@/data/learner/learner';
import { UserDataSyncService } from '@/data/sync/UserDataSyncService';
import { whenIdle } from '@/platform/idle';
import { createRecord } from '@/study/records';
import { signIn } from '@/testing/learner';
import { keepChosenMistakes } from '@/study/content/chosenMistakes';
import { reviewItemOf } from '@/study/content/reviewItems';
import { modes } from './modes';
import { createLesson } from './machine/createLesson';
import { type Item, preparedItems } from '@/study/content/items';
import type { Lesson, LessonPlace } from './engine/lesson';
import { closePanel, openPanel, useLessonPanels } from './machine/lessonPanels';
import { createPorts } from './machine/ports';
import type { DesiredSound } from './engine/desiredSound';

const place: LessonPlace = {
  courseId: 'mistake-book-all',
  coursePackId: 'mistake-book',
  courseMode: 'wordMode',
  courseTitle: '错题本',
  coursePackName: '错题本',
  courseContent: '',
  isReview: true,
};

/**
 * Makes new ports for each call, as if the lesson were opened again, so whatever carries over
 * between two calls comes from the stores. The keys become the lesson's items, which decides
 * whether all of them are answered.
 */
function answersAt(at: LessonPlace, ...keys: string[]) {
  const items = keys.map((key) => ({ key, english: key }));
  const lesson = { mode: modes.dictation, answers: {}, place: at, items } as unknown as Lesson;
  const voice = { say() {}, prepare() {}, async playEffect() {} };
  return createPorts({ place: () => at, voice, lesson: () => lesson, onStudying() {} }).ports.loadAnswers(lesson);
}

test('what was answered before counts when a practice goes on, not when it begins anew', async () => {
  const yesterday = Date.now() - 86_400_000;
  // The mock below hands out this same object at each load, so an answer added to it later in the
  // test is seen by the next `answersAt`.
  const completedQuestions: Record<string, object> = { apple: { accuracyRate: 1, e: yesterday } };
  // The record is given its place by `progressPlace`, so that it's found as the progress of this
  // course in dictation.
  const found = progressPlace(place.coursePackId, place.courseId, 'dictation');
  const resetCourseProgress = vi.fn(async () => {});
  const loadProgressFromLocal = async () => [{ ...found, completedQuestions }] as never;
  useCourseStore.setState({ loadProgressFromLocal, resetCourseProgress });

  // Apple is answered and pear isn't, so the practice is unfinished and the old answer counts.
  expect(await answersAt(place, 'apple', 'pear')).toEqual(completedQuestions);
  expect(resetCourseProgress).not.toHaveBeenCalled();
  expect(await answersAt(place, 'apple')).toEqual({}); // all items are answered: the book begins again
  // The answers are returned without waiting for the reset, so its call is waited for here.
  await vi.waitFor(() => expect(resetCourseProgress).toHaveBeenCalledOnce());
  expect(await answersAt({ ...place, isDaily: true }, 'apple', 'pear')).toEqual({}); // due again today

  // Only what was answered since the learner chose these mistakes for practice counts as done.
  const all = ['apple', 'pear', 'plum'];
  const mistakes = useMistakeBooksStore.getState();
  for (const english of all) await mistakes.addMistake({ english, chinese: '水果' });
  const now = Date.now();
  // `chosenAt` is passed in so that choices and answers can lie a millisecond apart in a known
  // order.
  const choose = (words: readonly string[], chosenAt: number) =>
    keepChosenMistakes(
      place.courseId,
      words.map((english) => reviewItemOf({ english }, english)),
      chosenAt,
    );
  const answered = async () => Object.keys(await answersAt({ ...place, isDaily: true }, ...all));
  // Pear is answered at now - 2, before the choice at now - 1, and plum at now, after it. Apple's
  // answer is from yesterday, so only plum counts.
  completedQuestions.pear = { accuracyRate: 1, e: now - 2 };
  await choose(all, now - 1);
  completedQuestions.plum = { accuracyRate: 1, e: now };
  expect(await answered()).toEqual(['plum']);
  // The later time must not be taken over: with now + 1 as the start, plum's answer at now would
  // be too old.
  await choose(all.toReversed(), now + 1); // the same words: the practice goes on
  expect(await answered()).toEqual(['plum']);
  await choose(['cherry', ...all], now + 1); // the learner has made a new mistake
  expect(await answered()).toEqual(['plum']);
  await mistakes.removeMistake('apple'); // the learner knows it by now
  // Apple has left the mistake book and cherry was never put in it, so a choice without them is
  // still the same practice.
  await choose(['pear', 'plum'], now + 1);
  expect(await answered()).toEqual(['plum']);
  // Pear is left out although it's still in the mistake book, so this is a new choice. It starts
  // at now + 1, and plum's answer at now no longer counts.
  await choose(['plum'], now + 1); // another choice
  expect(await answered()).toEqual([]);
  // The same words, but first chosen a day earlier. If that choice still held, the answers of pear
  // and plum would count; the empty result shows that the practice began anew.
  await choose(all, yesterday);
  await choose(all, now + 1);
  expect(await answered()).toEqual([]);

  await choose(['apple'], now);
  await choose(all, now - 2);
  // now - 1 is later than the choice at now - 2, so all three words are answered in this round.
  for (const key of all) completedQuestions[key] = { accuracyRate: 1, e: now - 1 };
  expect(await answered()).toEqual([]); // all are answered: the next round begins, and goes on like the first
  // Apple and plum keep their answers from now - 1, which belong to the finished round. Only pear
  // is answered in the new one.
  completedQuestions.pear = { accuracyRate: 1, e: Date.now() };
  expect(await answered()).toEqual(['pear']);
});

test('a practice of mistakes goes on over midnight, not in the morning, and asks what was missed again since', async () => {
  // Only `Date` is faked, so real timers still run and awaited work can finish. The clock stands
  // still between the calls of `setSystemTime`.
  vi.useFakeTimers({ toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  const completedQuestions: Record<string, object> = {};
  const loadProgressFromLocal = async () => [
    { ...progressPlace(place.coursePackId, place.courseId, 'dictation'), completedQuestions },
  ];
  useCourseStore.setState({ loadProgressFromLocal } as object);
  const { addMistake, removeMistake } = useMistakeBooksStore.getState();
  const words = ['fig', 'kiwi', 'lime'];
  // Sets the clock, chooses the same words again and loads the answers, as if the learner opened
  // the practice at that time.
  const answeredAt = async (time: string) => {
    vi.setSystemTime(`2026-05-${time}+08:00`);
    await keepChosenMistakes(
      place.courseId,
      words.map((english) => reviewItemOf({ english }, english)),
    );
    return Object.keys(await answersAt({ ...place, isDaily: true }, ...words));
  };
  const answer = (word: string) => (completedQuestions[word] = { accuracyRate: 1, e: Date.now() });

  // The mistakes are stamped 09:00 on the 10th, though the practice begins at 23:50 on the 9th.
  // The answers that follow are therefore older than the mistakes, and must still count.
  vi.setSystemTime('2026-05-10T09:00+08:00'); // the clock is 13 hours ahead
  for (const english of words) await addMistake({ english, chinese: '水果' });
  expect(await answeredAt('09T23:50')).toEqual([]);
  answer('fig');
  answer('kiwi');
  expect(await answeredAt('10T00:10')).toEqual(['fig', 'kiwi']);
  await removeMistake('fig');
  // The clock still shows 00:10, so fig is now missed after its answer at 23:50 and has to be
  // asked again. Kiwi's answer stays.
  await addMistake({ english: 'fig', chinese: '水果' });
  expect(await answeredAt('10T00:20')).toEqual(['kiwi']);
  // The date is the same as at 00:20, yet kiwi is no longer done: the practice ends between the
  // two times, not at midnight.
  expect(await answeredAt('10T07:00')).toEqual([]);
});

test('a lesson that opens with the app knows which words are mastered before it asks the first one', async () => {
  await persistUserInfo(await signIn());
  const mastered = useMasteredElementsStore.getState;
  await mastered().addElement({ english: 'apple', chinese: '苹果' });
  await mastered().forget(); // the app was closed
  const lesson = { mode: modes.dictation, answers: {}, items: [], place } as unknown as Lesson;
  const voice = { say() {}, prepare() {}, async playEffect() {} };
  const { ports } = createPorts({ place: () => place, voice, lesson: () => lesson, onStudying() {} });
  // `isMastered` answers at once and can't wait for a store, so the mastered words have to be
  // loaded by the time this resolves.
  await ports.loadAnswers(lesson);
  // The item itself says that it isn't mastered, so true can only come from what was loaded.
  expect(ports.isMastered({ key: '', id: 'apple', english: 'apple', isMastered: false })).toBe(true);
});

test("the day's clock stops with the lesson, by whatever way the learner leaves it", async () => {
  const onStudying = vi.fn();
  const lesson = { stage: 'working', mode: modes.dictation, answers: {}, items: [], index: 0 } as unknown as Lesson;
  const voice = { say() {}, prepare() {}, async playEffect() {} };
  const { ports, leave } = createPorts({ place: () => place, voice, lesson: () => lesson, onStudying });
  // The clock has to run first, or the call with false would prove nothing about leaving.
  ports.setStudying(true);
  await leave();
  expect(onStudying).toHaveBeenLastCalledWith(false);
});

test('what was studied is kept under the way to practise in which something was answered, not under one only looked at', async () => {
  const setProgressLearnDuration = vi.fn(async () => {});
  const updateCompletedQuestions = async () => {};
  useCourseStore.setState({
    setProgressLearnDuration,
    updateCompletedQuestions,
    loadProgressFromLocal: async () => [],
  });
  // The test moves this clock by hand: speaking lasts from 0 to 8 s, copying to 11 s and choosing
  // to 13 s.
  const passed = vi.spyOn(performance, 'now').mockReturnValue(0);
  const voice = { say() {}, prepare() {}, async playEffect() {} };
  const here = { ...place, courseId: 'Text1', isReview: false };
  // `lesson` is declared on the next line, because the ports and the lesson need each other. This
  // works as long as `createPorts` doesn't call the function while it's being set up.
  const { ports, leave } = createPorts({ place: () => here, voice, lesson: () => lesson.getState(), onStudying() {} });
  const lesson = createLesson({ place: here, mode: modes.speaking, ports });
  // A lesson isn't working at once after its items arrive or its mode changes, so each step waits
  // for that stage before the clock moves on.
  const isWorking = () => vi.waitFor(() => expect(lesson.getState().stage).toBe('working'));
  lesson.send({ type: 'itemsArrived', items: preparedItems([{ id: 'a', english: 'Hi', chinese: '嗨' }], 'Text1') });
  await isWorking();
  // The only answer of the whole test, given while speaking.
  lesson.send({ type: 'judged', rate: 1, isPassed: true });
  passed.mockReturnValue(8000);
  lesson.send({ type: 'modeChosen', mode: modes.copy });
  await isWorking();
  passed.mockReturnValue(11_000);
  lesson.send({ type: 'modeChosen', mode: modes.choose });
  await isWorking();
  passed.mockReturnValue(13_000);
  await leave();
  lesson.close();
  passed.mockRestore();
  // The third value is the total so far, and `durationSeconds` the share of one mode. Copying,
  // where nothing was answered, has no call of its own: its 3 s are counted with the 2 s of
  // choosing, which makes 5, and 8 + 5 = 13.
  expect(setProgressLearnDuration.mock.calls).toMatchObject([
    ['mistake-book', 'Text1', 8, 'speaking', { type: 'speaking', durationSeconds: 8 }],
    ['mistake-book', 'Text1', 13, 'choose', { type: 'choose', durationSeconds: 5 }],
  ]);
});

test('a question that comes under the open settings is said once they close', async () => {
  const say = vi.fn();
  const voice = { say, prepare() {}, async playEffect() {} };
  const { ports, leave } = createPorts({ place: () => place, voice, lesson: () => ({}) as Lesson, onStudying() {} });
  const sound = { token: '2:asking:0' } as DesiredSound;
  openPanel('settings');
  ports.say(sound);
  // While the panel is open, the voice is told to say nothing, but the sound is remembered:
  // closing the panel is enough to have it said, without another call of `ports.say`.
  expect(say).toHaveBeenLastCalledWith(null);
  closePanel();
  expect(say).toHaveBeenLastCalledWith(sound);
  await leave();
});

// Listening alone files a sentence but not a word, and typing files a word. The course ID and the
// mode decide this, as the rest of the setup is the same in all three cases.
test.each([
  ['a word that was only heard', 'unit_airport', 'walkman', false],
  ['a word that was typed', 'unit_airport', 'copy', true],
  ['a sentence that was only heard', 'Text_airport', 'walkman', true],
] as const)('%s is filed as done, and forgotten by a restart: %s %s %s', async (_, courseId, mode, isFiled) => {
  const updateCompletedQuestions = vi.fn(async () => {});
  const resetCourseProgress = vi.fn(async () => {});
  useCourseStore.setState({ updateCompletedQuestions, resetCourseProgress });
  const lesson = { mode: modes[mode] } as Lesson;
  const voice = { say() {}, prepare() {}, async playEffect() {} };
  const here = { ...place, coursePackId: 'pack', courseId };
  const { ports } = createPorts({ place: () => here, voice, lesson: () => lesson, onStudying() {} });
  const record = createRecord({ startedAt: 0, now: 1000, accuracyRate: 1 });
  ports.record(lesson, { type: 'record', item: { key: 'word' } as Item, record });
  // Filing is put off until the app is idle. This callback is queued after that of `record`, so
  // the check below also proves that nothing was filed in the first case.
  await new Promise<void>((resolve) => whenIdle(resolve));
  expect(updateCompletedQuestions).toHaveBeenCalledTimes(isFiled ? 1 : 0);
  ports.resetProgress(lesson);
  // The extra `setTimeout` lets promise steps that begin in the idle callback finish before the
  // calls are counted.
  await new Promise<void>((resolve) => whenIdle(() => setTimeout(resolve)));
  expect(resetCourseProgress).toHaveBeenCalledTimes(isFiled ? 1 : 0);
});

test('a word that the mistake book takes late is named as that of its own question', async () => {
  const missed = { question: { number: 3 } } as Lesson;
  const voice = { say() {}, prepare() {}, async playEffect() {} };
  const next = { question: { number: 4 } } as Lesson;
  // By now the ports' own lesson is at question 4, while the mistake was made at question 3. The
  // port has to use the lesson passed to `mistake`, or the panel would name the wrong question.
  const { ports } = createPorts({ place: () => place, voice, lesson: () => next, onStudying() {} });
  const item = { key: 'pear', id: 'pear', english: 'pear', chinese: '梨', isMastered: false };
  ports.mistake(missed, { type: 'mistake', item, isFirst: true });
  await vi.waitFor(() => expect(useLessonPanels.getState().mistakenQuestion).toBe(3));
});

test('a lesson that was made ready and never opened is neither kept nor uploaded, though it was practised before', async () => {
  const setProgressLearnDuration = vi.fn(async () => {});
  useCourseStore.setState({ setProgressLearnDuration });
  const upload = vi.spyOn(UserDataSyncService, 'syncUpAfterLesson').mockResolvedValue(undefined as never);
  // The lesson has an answer from before, so having answers isn't enough to show that it was
  // practised now.
  const answers = { a: createRecord({ startedAt: 0, now: 1000, accuracyRate: 1 }) };
  const restored = { stage: 'working', mode: modes.copy, answers, items: [], index: 0 } as unknown as Lesson;
  const voice = { say() {}, prepare() {}, async playEffect() {} };
  const here = { ...place, courseId: 'Text1', isReview: false };
  // Each call makes new ports, so the second half of the test starts with nothing studied.
  const open = () => createPorts({ place: () => here, voice, lesson: () => restored, onStudying() {} });

  await open().leave();
  expect(setProgressLearnDuration).not.toHaveBeenCalled();
  expect(upload).not.toHaveBeenCalled();

  const { ports, leave } = open();
  // The only difference from the first half: once studying has begun, leaving keeps the time and
  // uploads, once each.
  ports.setStudying(true);
  await leave();
  expect(setProgressLearnDuration).toHaveBeenCalledOnce();
  expect(upload).toHaveBeenCalledOnce();
});
