/*
 * Checks what a practice leaves behind in the learner's stores when it goes through `createPorts`.
 * The tests use the real stores and recorder, while speech is silent and the practice is a fixed
 * state rather than a running one. Each test builds its state by spreading `practice` and
 * `lesson`, calls a port or `leave`, and then reads the stores. The stores live on from test to
 * test, so several tests set or pick out their own entries.
 */
import { expect, test, vi } from 'vitest';
import { useMasteredElementsStore } from '@/data/books/useMasteredElementsStore';
import { useMistakeBooksStore } from '@/data/books/useMistakeBooksStore';
import { useReviewBooksStore } from '@/data/books/useReviewBooksStore';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { persistUserInfo } from '@/data/learner/learner';
import { useLearningStore } from '@/data/time/useLearningStore';
import { extractWordsFromStatements } from '@/study/content/wordLesson';
import { signIn } from '@/testing/learner';
import { createPorts } from './ports';
import { startPractice } from './practice';

const speech = { playWordPronunciation() {}, say() {}, prepare() {}, release() {} };
/**
 * A practice without words, whose fields the tests override as they need.
 */
const practice = startPractice({ words: [], initialWordIndex: 0, answers: {}, now: 0 });
const lesson = { coursePackId: 'p', courseId: 'c', courseTitle: '', coursePackName: '', courseContent: '' };

test("the day's clock stops with the practice, by whatever way the learner leaves it", async () => {
  const { ports, leave } = createPorts({ place: () => lesson, practice: () => practice, speech });
  ports.setStudying({ isLearning: true, isVisiting: true });
  // Waits for the clock to run first. Otherwise the last check could pass without anything having
  // been stopped.
  await vi.waitFor(() => expect(useLearningStore.getState().isLearning).toBe(true));
  await leave();
  expect(useLearningStore.getState().isLearning).toBe(false);
});

test('a word of a lesson that a link opened without its book comes back for review', async () => {
  await persistUserInfo(await signIn());
  const { ports } = createPorts({ place: () => ({ ...lesson, coursePackId: '' }), practice: () => practice, speech });
  // `word` and `display` differ on purpose: the book must get the spelling that is shown, with its
  // apostrophe.
  const word = { word: 'dont', display: "don't", wid: null, chinese: '不要', us: '', uk: '' };
  // Settles when the port calls `onWritten`, so the book is read only after the writing.
  await new Promise<void>((goOn) => ports.record(word, { s: 1, e: 1, time: 0, accuracyRate: 1 }, goOn));
  expect(useReviewBooksStore.getState().reviewBooks).toMatchObject([{ items: [{ english: "don't" }] }]);
});

test('a word that was mastered before the practice can be missed, one that was marked in it cannot', async () => {
  await persistUserInfo(await signIn());
  // The dividing line of this test: dog is marked at 2000, after the session began at 1000, and
  // cat at 500, before it. Only cat may reach the mistakes.
  const began = { ...practice, sessionStartedAt: 1000 };
  const { ports } = createPorts({ place: () => lesson, practice: () => began, speech });
  const [cat, dog] = extractWordsFromStatements(['cat', 'dog'].map((english) => ({ english, chinese: '动物' })));
  const markedAt = (ms: number, english: string) => ({
    id: english,
    content: { english, meaning: '动物' },
    masteredAt: new Date(ms).toISOString(),
  });
  useMasteredElementsStore.setState({ masteredElements: [markedAt(2000, 'dog'), markedAt(500, 'cat')] });
  for (const word of [dog!, cat!]) ports.mistake(word);
  // Arrays must match in length as well, so an entry for dog would fail this.
  await vi.waitFor(() => expect(useMistakeBooksStore.getState().mistakeList).toMatchObject([{ english: 'cat' }]));
});

test('the session tells of the word that was answered last, not of the one that is still open', async () => {
  const words = extractWordsFromStatements(['cat', 'dog'].map((english) => ({ english, chinese: '动物' })));
  const answers = { 'word:cat:cat': { s: 2, e: 2, time: 0, accuracyRate: 1 } };
  // The practice stands at dog, while only cat has an answer. That answer starts at 2, after the
  // session's start at 1, which makes the visit worth keeping even if no second has passed.
  const open = { ...practice, words, answers, index: 1, sessionStartedAt: 1 };
  await createPorts({ place: () => lesson, practice: () => open, speech }).leave();
  const [session] = useCourseStore.getState().progress[0]!.sessions;
  // One answer gives index 0, although the practice itself is at index 1.
  expect(session).toMatchObject({ lastQuestionKey: 'word:cat:cat', lastQuestionText: 'cat', toQuestionIndex: 0 });
});

test.each([
  ['counts among the mistakes', [], 1],
  ['does not, once it is marked as mastered', [{ id: 'cat', content: { english: 'cat', meaning: '猫' } }], 0],
])('a word that was missed and is still open %s', async (_, marked, mistakeCount) => {
  await persistUserInfo(await signIn());
  // 2000 lies after the session's start at 1000, so the mark counts as made during the practice.
  const masteredElements = marked.map((element) => ({ ...element, masteredAt: new Date(2000).toISOString() }));
  useMasteredElementsStore.setState({ masteredElements });
  const words = extractWordsFromStatements([{ english: 'cat', chinese: '猫' }]);
  // An answer to another word, begun in this session, so that the session is kept while cat stays
  // unanswered.
  const answers = { 'word:dog:dog': { s: 1000, e: 1000, time: 0, accuracyRate: 1 } };
  // `isFirstTry` being false is what tells that the open word was missed.
  const missed = { ...practice, words, answers, sessionStartedAt: 1000, isFirstTry: false };
  // A course of its own for each row, as the progress store still holds the sessions of the tests
  // before.
  const courseId = `missed-${mistakeCount}`;
  await createPorts({ place: () => ({ ...lesson, courseId }), practice: () => missed, speech }).leave();
  const saved = useCourseStore.getState().progress.find((course) => course.courseId === courseId);
  expect(saved?.sessions).toMatchObject([{ mistakeCount }]);
});
