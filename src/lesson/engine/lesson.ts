import type { BookSettings } from '@/app/settings/learnSettings';
import type { CompletedQuestions } from '@/data/courses/progressRecords';
import type { Due, Turn } from '@/study/machine';
import type { QuestionRecord } from '@/study/records';
import { type CourseMode, type Item, sentenceKeyOf } from '@/study/content/items';
import {
  finishSound,
  hasJustMissed,
  isFullyTyped,
  isJustMastered,
  isTooSoon,
  judge,
  recordHeardItem,
  submit,
} from './answering';
import { completeLesson, goToNext, goToPrevious, jumpTo, leaveItem, restart } from './goToItem';
import type { Mode } from './mode';
import { beginQuestion, focusWord, type Question } from './question';
import { takeAnswers, takeItems } from './content';
import { followMatchMode, leaveWord, typeInto } from './typedInput';

// A lesson is a state machine. `stepLesson` only lists side effects; `machine/createLesson.ts` carries them out.

/** The course that a lesson practises, and the course pack (book) that contains the course. */
export type LessonPlace = {
  courseId: string;
  coursePackId: string;
  courseMode: CourseMode;
  courseTitle: string;
  coursePackName: string;
  courseContent: string;
  /** The lesson reviews one of the learner's own books, such as the mistake book. */
  isReview: boolean;
  /** Only answers since the learner chose these items, and only today's, count: all others are asked again. */
  isDaily?: boolean;
};

type Answers = Readonly<Record<string, QuestionRecord>>;

type LessonStage = 'loading' | 'empty' | 'restoring' | 'working' | 'completing' | 'completed';

export type Lesson = {
  place: LessonPlace;
  mode: Mode;
  items: readonly Item[];
  /** The saved answers, by `item.key`. An item that has one is done. */
  answers: Answers;
  /** The first score of each item in this visit, by `item.key`; later scores aren't saved. */
  firstRates: Readonly<Record<string, number>>;
  /** Questions that the learner left half answered, by `item.key`. */
  drafts: Readonly<Partial<Record<string, { question: Question; spentMs: number }>>>;
  index: number;
  question: Question;
  stage: LessonStage;
  isPaused: boolean;
  isFocused: boolean;
  /** Since when the learner has been away: paused, or with another page or app in front. */
  awaySince: number | null;
  startedAt: number;
  /** When the lesson last moved to the next item: quick double taps on "next" are ignored. */
  movedAt: number;
  due: Due<LessonEvent> | null;
};

export type LessonEvent =
  | { type: 'itemsArrived'; items: readonly Item[] }
  | { type: 'answersRestored'; answers: CompletedQuestions }
  /** `isUnaimed`: typed while no field had the focus. */
  | { type: 'typed'; word: number; text: string; isUnaimed?: boolean }
  | { type: 'wordLeft'; word: number; key: 'Space' | 'Enter' | 'Backspace' }
  | { type: 'wordChosen'; word: number }
  /** The learner changed whether upper and lower case matter. */
  | { type: 'matchModeChanged' }
  /** `revealAnswerOnIncorrect`: after a wrong answer, the right one is shown, and the question isn't asked again. */
  | { type: 'submitted'; revealAnswerOnIncorrect?: boolean }
  /** Sent by exercises that score answers themselves (ordering, speaking). */
  | { type: 'judged'; rate: number; isPassed: boolean }
  /** Sent by the ordering exercise while words are moved; `isRight` is null if none is placed. */
  | { type: 'ordered'; order: readonly string[]; isRight: boolean | null }
  /** An item was played in the walkman mode. */
  | { type: 'heard'; item: number }
  /** The "next" button: an answer in the fields is submitted first, and the question stays if it's wrong. */
  | { type: 'left' }
  /** Goes to the next item, by a key or auto-next. */
  | { type: 'next' }
  | { type: 'previous' }
  | { type: 'jumped'; index: number }
  | { type: 'soundAsked' }
  | { type: 'soundStopped' }
  | { type: 'speechBegan' }
  /** Also sent if the lesson was paused meanwhile. */
  | { type: 'speechEnded' }
  | { type: 'meaningToggled' }
  | { type: 'rightSoundEnded'; question: number }
  | { type: 'completionSaved' }
  | { type: 'modeChosen'; mode: Mode }
  | { type: 'paused' }
  | { type: 'resumed' }
  | { type: 'restarted' }
  | { type: 'focusChanged'; isFocused: boolean };

/** Side effects of a step, such as saving an answer or playing a sound. */
export type LessonEffect =
  | { type: 'record'; item: Item; record: QuestionRecord }
  | { type: 'mistake'; item: Item; isFirst: boolean }
  | { type: 'learned'; item: Item }
  | { type: 'sound'; name: 'right' | 'error'; question: number }
  /** The next question, or an answer, has come without the learner. */
  | { type: 'cameByItself'; phase: Question['phase'] }
  | { type: 'complete' }
  | { type: 'resetProgress' };

export type LessonSettings = BookSettings;

export type LessonTurn = Turn<LessonEffect> & { settings: LessonSettings; isMastered(item: Item): boolean };

export type LessonStart = Pick<Lesson, 'place' | 'mode'> & { now: number };

export const startLesson = ({ place, mode, now }: LessonStart): Lesson => ({
  place,
  mode,
  items: [],
  answers: {},
  firstRates: {},
  drafts: {},
  index: 0,
  question: beginQuestion({ item: undefined, mode, number: 0, now, settings: undefined }),
  stage: 'loading',
  isPaused: false,
  isFocused: true,
  awaySince: null,
  startedAt: now,
  movedAt: 0,
  due: null,
});

const ONLY_WHILE_WORKING = new Set<LessonEvent['type']>([
  'typed',
  'wordLeft',
  'wordChosen',
  'submitted',
  'judged',
  'ordered',
  'heard',
  'left',
  'next',
  'previous',
  'jumped',
  'soundAsked',
  'soundStopped',
  'speechBegan',
  'meaningToggled',
]);

export const isAwake = ({ isFocused, isPaused }: Lesson): boolean => isFocused && !isPaused;

export function stepLesson(before: Lesson, event: LessonEvent, turn: LessonTurn): Lesson {
  const lesson = keepTime(takeEvent(before, event, turn), turn);
  const { number, phase } = lesson.question;
  const isOther = number !== before.question.number || phase !== before.question.phase;
  if (isOther && before.due?.event === event) turn.effects.push({ type: 'cameByItself', phase });
  return lesson;
}

/** Time away from the lesson doesn't count as time spent on the question. */
function keepTime(lesson: Lesson, { now }: LessonTurn): Lesson {
  const { awaySince, question } = lesson;
  if (isAwake(lesson) === (awaySince === null)) return lesson;
  if (awaySince === null) return { ...lesson, awaySince: now };
  const startedAt = question.startedAt + now - Math.max(awaySince, question.startedAt);
  return { ...lesson, awaySince: null, question: { ...question, startedAt } };
}

function takeEvent(before: Lesson, event: LessonEvent, turn: LessonTurn): Lesson {
  // The timer's event has arrived: clear the timer.
  const lesson = before.due && before.due.event === event ? { ...before, due: null } : before;
  if (ONLY_WHILE_WORKING.has(event.type) && (lesson.stage !== 'working' || lesson.isPaused)) return lesson;
  switch (event.type) {
    case 'itemsArrived':
      return takeItems(lesson, event.items, turn);
    case 'answersRestored':
      return takeAnswers(lesson, event.answers, turn);
    case 'typed':
      if (event.isUnaimed)
        return typeInto({ ...lesson, question: focusWord(lesson.question, event.word) }, event, turn);
      return typeInto(lesson, event, turn);
    case 'wordLeft':
      return leaveWord(lesson, event, turn);
    case 'wordChosen':
      return { ...lesson, question: focusWord(lesson.question, event.word) };
    case 'matchModeChanged':
      return followMatchMode(lesson, turn);
    case 'submitted':
      return submit(lesson, event.revealAnswerOnIncorrect === true, turn);
    case 'judged':
      return judge(lesson, event, turn);
    case 'ordered':
      return { ...lesson, question: { ...lesson.question, order: event.order, isOrderRight: event.isRight } };
    case 'heard':
      return recordHeardItem(lesson, lesson.items[event.item], turn);
    case 'left':
      if (hasJustMissed(lesson, turn)) return lesson;
      return isFullyTyped(lesson, turn) && !isDismissed(lesson, turn)
        ? submitAndLeave(lesson, turn)
        : leaveItem(judgeUnsubmitted(lesson, turn), turn);
    case 'next':
      return lesson.mode.isOnlyRead ? leaveItem(lesson, turn) : goToNext(submitDue(lesson, turn), turn);
    case 'previous':
      return goToPrevious(submitDue(lesson, turn), turn);
    case 'jumped':
      return jumpTo(submitDue(lesson, turn), event.index, turn);
    case 'soundAsked': {
      if (lesson.question.isSpoken) return lesson;
      const timesAsked = lesson.question.timesAsked + 1;
      return { ...lesson, question: { ...lesson.question, timesAsked, isSilenced: false } };
    }
    case 'soundStopped':
      return { ...lesson, question: { ...lesson.question, isSilenced: true } };
    case 'speechBegan':
    case 'speechEnded':
      return { ...lesson, question: { ...lesson.question, isSpoken: event.type === 'speechBegan' } };
    case 'meaningToggled':
      return { ...lesson, question: { ...lesson.question, showsMeaning: !lesson.question.showsMeaning } };
    case 'rightSoundEnded':
      return finishSound(lesson, event.question, turn);
    case 'completionSaved':
      return completeLesson(lesson);
    case 'modeChosen':
      return selectPracticeMode(lesson, event.mode, turn);
    case 'paused':
    case 'resumed':
      return { ...lesson, isPaused: event.type === 'paused' };
    case 'restarted':
      return restart(lesson, turn);
    case 'focusChanged':
      return { ...lesson, isFocused: event.isFocused };
  }
}

/** Many learners take the "next" button for the one that submits: they have to see what is wrong. */
function submitAndLeave(lesson: Lesson, turn: LessonTurn): Lesson {
  if (isTooSoon(lesson, turn)) return lesson;
  const submitted = submit(lesson, false, turn);
  return submitted.question.isDone ? leaveItem(submitted, turn) : submitted;
}

/** Whoever marks a word as mastered and goes on needn't see what is wrong. A right answer still counts. */
const isDismissed = (lesson: Lesson, turn: LessonTurn): boolean =>
  isJustMastered(lesson, turn) && !submit(lesson, false, { ...turn, effects: [] }).question.isDone;

function judgeUnsubmitted(lesson: Lesson, turn: LessonTurn): Lesson {
  const { isOrderRight } = lesson.question;
  if (isOrderRight !== null)
    return judge(lesson, { type: 'judged', rate: Number(isOrderRight), isPassed: isOrderRight }, turn);
  return submitDue(lesson, turn);
}

/** In copy mode, a finished text is submitted after a short delay, or at once if the learner goes on. */
const submitDue = (lesson: Lesson, turn: LessonTurn): Lesson =>
  lesson.due?.event.type === 'submitted' ? submit(lesson, false, turn) : lesson;

/** Answers are saved per practice mode, so those of the new mode are loaded first. */
function selectPracticeMode(lesson: Lesson, mode: Mode, { now, settings }: LessonTurn): Lesson {
  if (lesson.mode === mode || lesson.place.isReview || lesson.stage === 'completing') return lesson;
  const number = lesson.question.number + 1;
  // The learner stays at the same sentence if the mode changes between whole and split sentences.
  const isInOtherForm = mode.needsWholeSentences !== lesson.mode.needsWholeSentences;
  const index = isInOtherForm && sentenceKeyOf(lesson.items[lesson.index]) ? lesson.index : 0;
  return {
    ...lesson,
    mode,
    index,
    answers: {},
    firstRates: {},
    drafts: {},
    due: null,
    stage: lesson.items.length ? 'restoring' : lesson.stage,
    question: beginQuestion({ item: lesson.items[index], mode, number, now, settings }),
  };
}
