/*
 * Plays lessons on the app's stores and state machines without any page, choosing right and wrong
 * answers at random and pausing as a person would. `learnLesson` and `typeWords` send events to a
 * machine, compare its state before and after, and report the differences to a `PracticeListener`.
 * `learnBook` takes its words from the stores and hands them to `learnLesson`, while the teaching
 * and talking functions use no lesson machine. The module variable `leaveLesson` holds the way to
 * end the latest lesson of `learnLesson`, which a new one calls before it begins.
 */
import { practiceTracker } from '@/aitalk/practice/practiceTracker';
import type { ReviewItem } from '@/app/routeTable';
import { DEFAULT_BOOK_SETTINGS } from '@/app/settings/learnSettings';
import {
  favoriteLesson,
  favoriteLessonItems,
  MISTAKE_LESSON,
  mistakeLessonItems,
  reviewLesson,
} from '@/books/bookLesson';
import { wordsToReview } from '@/books/reviewPractice';
import { useFavoriteBooksStore } from '@/data/books/useFavoriteBooksStore';
import { useMistakeBooksStore } from '@/data/books/useMistakeBooksStore';
import { useReviewBooksStore } from '@/data/books/useReviewBooksStore';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { useUserStore } from '@/data/user/useUserStore';
import { createLesson } from '@/lesson/machine/createLesson';
import { keepChosenMistakes } from '@/study/content/chosenMistakes';
import { buildItems, isSentenceCourse, preparedItems } from '@/study/content/items';
import type { Lesson, LessonEvent, LessonPlace } from '@/lesson/engine/lesson';
import { createPorts } from '@/lesson/machine/ports';
import type { PracticeMode } from '@/data/courses/practiceTypes';
import { isCopied } from '@/lesson/engine/mode';
import { modes } from '@/lesson/modes';
import { isOpenWord } from '@/lesson/engine/question';
import { wordsOfCourse } from '@/study/content/wordLesson';
import { setLearning } from '@/study/recorder';
import { createVisit } from '@/study/visit';
import { createPractice } from '@/wordcards/createPractice';
import { lettersToType } from '@/wordcards/letters';
import { createPorts as createTypingPorts } from '@/wordcards/ports';
import { activeTaskMode, currentWord, type CardMode } from '@/wordcards/practice';
import { findStart } from '@/wordcards/useWordLesson';
import { recordTeaching } from '@/wordteaching/recordTeaching';

// Simulated learners practise with the app's own state machines, which also store the answers.

export type PracticeListener = {
  missed(word: string): void;
  learned(word: string): void;
  /**
   * `place` is a text from `placeName`, and `question` is a key of the machine's answers.
   */
  answered(place: string, question: string): void;
  completed(place: string): void;
};

type Learning = {
  pack: string;
  course: string;
  words: readonly string[];
  /** From 0 to 1. */
  wrongShare: number;
  stopsAfter: number; // questions
};

/**
 * expectedFigures.ts spells out such a text for reviews, so a change of the format has to be made
 * there too.
 */
const placeName = (pack: string, course: string, type: string) => `${pack} ${course} ${type}`;

const wait = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

/**
 * Between 1.5 and 13.5 seconds.
 */
const think = () => wait(1500 + Math.random() * 12_000);

const wordEntry = (english: string) => ({ english, chinese: `${english}的意思`, type: 'word' });

const WORDS_PER_SENTENCE = 3;

const MAX_REVIEWED_WORDS = 8;

/**
 * Seven words give three sentences, of 3, 3 and 1 words. The list of an entry holds its words and,
 * last, the sentence itself.
 */
function sentencesOf(words: readonly string[]) {
  const count = Math.ceil(words.length / WORDS_PER_SENTENCE);
  return Array.from({ length: count }, (_, at) => {
    const list = words.slice(at * WORDS_PER_SENTENCE, (at + 1) * WORDS_PER_SENTENCE);
    const sentence = { ...wordEntry(`${list.join(' ')}.`), type: 'sent' };
    return { ...sentence, list: [...list.map(wordEntry), sentence] };
  });
}

// ---- Lessons

type LessonOptions = Learning & {
  mode: PracticeMode;
  /** Only for a review of one of the learner's books. */
  review?: readonly ReviewItem[];
};

/**
 * Does nothing until the first lesson replaces it.
 */
let leaveLesson = async (): Promise<void> => {};

export async function leaveLessons(): Promise<void> {
  const leave = leaveLesson;
  await leave();
  await wait(1); // for a lesson that began while another one was ending
  // Another function in the variable means that another lesson has begun in the meantime, so that
  // one is ended as well.
  if (leave !== leaveLesson) await leaveLessons();
}

/**
 * Runs one lesson from opening to leaving. It resolves when the lesson is complete, when
 * `stopsAfter` questions have been asked, or early when something else ends the lesson.
 */
export async function learnLesson(options: LessonOptions, listener: PracticeListener): Promise<void> {
  const { pack, course, words, review, wrongShare, stopsAfter } = options;
  if (review) await keepChosenMistakes(course, review);
  await leaveLessons();
  const courseMode = isSentenceCourse(course) ? 'sentenceMode' : 'wordMode';
  const place: LessonPlace = {
    courseId: course,
    coursePackId: pack,
    courseMode,
    courseTitle: course,
    coursePackName: pack,
    courseContent: '',
    isReview: Boolean(review),
    isDaily: Boolean(review),
  };
  const { ports, leave } = createPorts({
    place: () => place,
    voice: { say() {}, prepare() {}, playEffect: () => wait(300) },
    // Has to stay a function: `machine` is created further down, as it needs these ports, and
    // reading it at this point would throw.
    lesson: () => machine.getState(),
    onStudying: setLearning,
  });
  const machine = createLesson({
    place,
    mode: review ? modes.dictation : modes[options.mode],
    ports,
    settings: () => DEFAULT_BOOK_SETTINGS,
  });
  const { mode } = machine.getState();
  const filedUnder = placeName(pack, course, mode.id);

  function send(event: LessonEvent): void {
    const before = machine.getState();
    machine.send(event);
    const { answers, stage } = machine.getState();
    // Answers are reported before the completion, because the listener in expectedFigures.ts files
    // the answers it has so far with the finished lesson. In the other order the last answer would
    // count towards the next one.
    for (const key in answers) if (answers[key] !== before.answers[key]) listener.answered(filedUnder, key);
    // Looks for the step from one stage to the other, so further events during completion don't
    // report it again.
    if (stage === 'completing' && before.stage === 'working') listener.completed(filedUnder);
  }

  function answer(isRight: boolean): void {
    const { question, items, index } = machine.getState();
    if (mode.playsByItself) return send({ type: 'heard', item: index });
    if (mode.isOnlyRead) return;
    const word = String(items[index]!.english);
    // Stands before the split by kind of mode, so that spoken answers that are judged can also
    // count as mistakes.
    if (!isRight && mode.filesMistakes) listener.missed(word);
    if (!mode.typing) return send({ type: 'judged', rate: isRight ? 1 : 0.4, isPassed: isRight });
    // Judged answers have returned by now, so a word counts as learned only if it was typed
    // correctly outside a review.
    if (isRight && !review) listener.learned(word);
    if (isCopied(mode)) {
      // Here the whole text goes into the first field. A wrong one keeps its length and
      // punctuation: "cat." becomes "xxx.".
      send({ type: 'typed', word: 0, text: isRight ? word : word.replace(/[a-z]/gi, 'x') });
      return send({ type: 'submitted', revealAnswerOnIncorrect: true });
    }
    question.words.forEach((text, at) => {
      // Fields that aren't open are skipped.
      if (isOpenWord(question, at)) send({ type: 'typed', word: at, text: isRight ? text : `${text}x` });
    });
    send({ type: 'submitted' });
  }

  const entries = courseMode === 'sentenceMode' ? sentencesOf(words) : words.map(wordEntry);
  const sentences = { mode: mode.needsWholeSentences ? 'whole' : 'progressive', difficulty: 'easy' };
  send({
    type: 'itemsArrived',
    items: review ? preparedItems(review, course) : buildItems({ entries, courseId: course, courseMode, sentences }),
  });
  let leaving: Promise<void> | undefined;
  function end(): Promise<void> {
    stopWatching();
    machine.close();
    return leave();
  }
  // The next lesson, a sign-out and the lesson's own end may all call this. The first call starts
  // the ending and later ones get the same promise, so the ports are left once.
  leaveLesson = () => (leaving ??= end());
  // Ends the lesson when the learner is signed out, since the app then closes the lesson's page.
  const stopWatching = useUserStore.subscribe(({ user }) => {
    if (!user) void leaveLesson();
  });
  // Is false as soon as the lesson is being left, which stops the loops below whatever stage the
  // machine is in.
  const isAt = (stage: Lesson['stage']) => !leaving && machine.getState().stage === stage;

  while (isAt('restoring')) await wait(50);
  for (let asked = 0; asked < stopsAfter && isAt('working'); asked += 1) {
    await think();
    // The lesson may have been ended during the pause; an answer now would be reported although
    // the machine is closed.
    if (leaving) break;
    answer(Math.random() >= wrongShare);
    await wait(1000);
    const { answers, items, index } = machine.getState();
    const isDone = items[index]!.key in answers;
    // An item without a stored answer stays and is asked again in the next round, which also
    // counts towards `stopsAfter`. Items that are just read are left at once, since `answer` sends
    // nothing for them.
    if (isDone || mode.isOnlyRead) send({ type: 'left' });
  }
  // Leaving earlier could cut off the completion while it is still under way.
  while (isAt('completing')) await wait(50);
  if (!leaving) await leaveLesson();
}

const BOOKS = {
  review() {
    const { reviewBooksToShow } = useReviewBooksStore.getState();
    const { progress } = useCourseStore.getState();
    return reviewBooksToShow.map((book) => ({ ...reviewLesson(book), items: wordsToReview(book, progress) }));
  },
  mistakes: () => [{ ...MISTAKE_LESSON, items: mistakeLessonItems(useMistakeBooksStore.getState().mistakeList) }],
  favourites() {
    const { favoriteBooks } = useFavoriteBooksStore.getState();
    return favoriteBooks.map((book) => ({ ...favoriteLesson(book), items: favoriteLessonItems(book.items) }));
  },
};

export type BookName = keyof typeof BOOKS;

/**
 * Practises the first lesson of the book that has chosen words, then returns. If none has any, it
 * ends without a lesson.
 */
export async function learnBook(
  name: BookName,
  isChosen: (course: string, word: string) => boolean,
  options: Pick<Learning, 'wrongShare' | 'stopsAfter'>,
  listener: PracticeListener,
): Promise<void> {
  for (const { courseId, coursePackId, items } of BOOKS[name]()) {
    const review = items.filter(({ english }) => isChosen(courseId, english)).slice(0, MAX_REVIEWED_WORDS);
    if (!review.length) continue;
    // The items come from `review`, so `words` can be empty.
    const lesson = { ...options, pack: coursePackId, course: courseId, words: [], mode: 'dictation', review } as const;
    return learnLesson(lesson, listener);
  }
}

// ---- Words, typed letter by letter

export async function typeWords(options: Learning & { mode: CardMode }, listener: PracticeListener): Promise<void> {
  const { pack, course, words, mode, wrongShare, stopsAfter } = options;
  const params = { courseId: course, coursePackId: pack };
  const filedUnder = placeName(pack, course, 'word');
  const start = await findStart(wordsOfCourse(words.map(wordEntry)), params);
  const { ports, leave } = createTypingPorts({
    place: () => ({ ...params, courseTitle: course, coursePackName: pack, courseContent: '' }),
    practice: () => machine.getState(),
    speech: { playWordPronunciation() {}, say() {}, prepare() {}, release() {} },
  });
  const machine = createPractice({ ...start, mode, ports });
  machine.subscribe(({ answers, phase, words: all }, before) => {
    for (const key in answers) {
      if (answers[key] === before.answers[key]) continue;
      listener.answered(filedUnder, key);
      // Uses the index from before the change, since the machine may already have moved on to the
      // next word.
      listener.learned(all[before.index]!.display);
    }
    if (phase === 'finishing' && before.phase !== phase) listener.completed(filedUnder);
  });
  machine.send({ type: 'focusChanged', isFocused: true });

  // Has no step of its own: `asked` grows only when a word is about to be typed, so waiting for
  // the intro or the next word uses up no question.
  for (let asked = 0; asked < stopsAfter && machine.getState().phase !== 'finished';) {
    const { introPhase, phase } = machine.getState();
    // The state above was read before this event, so this round still waits and the next one sees
    // the effect.
    if (introPhase === 'waiting') machine.send({ type: 'started' });
    if (introPhase !== 'done' || phase !== 'typing') {
      await wait(100);
      continue;
    }
    asked += 1;
    await think();
    // Read again after the pause, because the state may have changed during it.
    const practice = machine.getState();
    const word = currentWord(practice)!.display;
    const isWrong = Math.random() < wrongShare;
    // Must come before the event is sent, which may change whether it's the first try. Later tries
    // and tasks other than dictation aren't reported as mistakes.
    if (isWrong && practice.isFirstTry && activeTaskMode(practice) === 'dictation') listener.missed(word);
    const letters = lettersToType(word);
    // A wrong answer has the right length but ends in 0: "cat" is sent as "ca0".
    machine.send({ type: 'typed', text: isWrong ? `${letters.slice(0, -1)}0` : letters });
  }
  await wait(1000); // until the last word is stored
  machine.close();
  await leave();
}

// ---- Practices that don't store answers

/** Simulates a learner who does a lesson of the word library. */
export async function teachWords({ pack, course, words }: Learning, listener: PracticeListener): Promise<void> {
  // Measures the time between the two calls of `setStudying`. `wrongShare` and `stopsAfter` play
  // no part here: the learner goes through all the words.
  const visit = createVisit({ save() {} });
  visit.setStudying(true);
  for (const _word of words) await think();
  visit.setStudying(false);
  const params = { courseId: course, coursePackId: pack };
  listener.completed(placeName(pack, course, 'word'));
  await recordTeaching({ params, startedAt: visit.startedAt, seconds: visit.seconds(), totalCount: words.length });
}

/** Opens the page of all conversations, which loads the talking time. */
export async function openTalks(): Promise<void> {
  // Needs a learner who is signed in; without one, reading the id throws.
  const { id, phone } = useUserStore.getState().user!;
  await practiceTracker.setLearner({ userId: String(id), phone: String(phone) });
  await practiceTracker.refresh();
}

export async function talk(seconds: number): Promise<void> {
  // Sets the learner before the tracking starts, so that the tracker knows whose time it is.
  await openTalks();
  practiceTracker.setTracking(true);
  await wait(seconds * 1000);
  practiceTracker.setTracking(false);
}
