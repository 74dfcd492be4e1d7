import { revealCountOf } from '@/app/settings/bookSettingRules';
import { isMistake } from '@/data/courses/practiceTypes';
import { isWithin } from '@/study/machine';
import { createRecord } from '@/study/records';
import { isSameCopy, isSameSentence } from './compareAnswers';
import type { Item } from '@/study/content/items';
import type { Lesson, LessonEvent, LessonSettings, LessonTurn } from './lesson';
import type { Reading, Typing } from './mode';
import { focusWord, NOTHING_ASKED, type Question } from './question';

/** The same answer within this time is a single key press that was reported twice. */
const SAME_ANSWER_MS = 420;

/** Enter in an empty field, or a tap on "next", this soon after the last answer is an accidental double press. */
const SAME_PRESS_MS = 500;

/** With auto-next: pause between the sound of a right answer and the next question. */
export const AUTO_NEXT_DELAY_MS = 80;
const AUTO_COMPLETE_DELAY_MS = 220;

/** Further taps on "next" within this time are ignored. */
const NEXT_COOLDOWN_MS = 220;
export const isTooSoon = ({ movedAt }: Lesson, { now }: LessonTurn): boolean =>
  isWithin(NEXT_COOLDOWN_MS, movedAt, now);

/** Whether the learner has only just missed: a second tap on "next" would skip the question before they see why. */
export const hasJustMissed = ({ question }: Lesson, { now }: LessonTurn): boolean =>
  question.result === 'wrong' && !question.isDone && isWithin(SAME_PRESS_MS, question.lastAnswer?.at ?? 0, now);

export const currentItem = (lesson: Lesson): Item | undefined => lesson.items[lesson.index];

/** The learner has marked the item as mastered while it was asked: a wrong answer to it is no mistake any more. */
export function isJustMastered(lesson: Lesson, { isMastered }: LessonTurn): boolean {
  const item = currentItem(lesson);
  return item !== undefined && !lesson.question.wasMastered && isMastered(item);
}

/** Saves the answer to an item: in the lesson's state and in the learner's progress. */
export function record(lesson: Lesson, item: Item, accuracyRate: number, turn: LessonTurn, startedAt?: number): Lesson {
  const entry = createRecord({ startedAt: startedAt ?? lesson.question.startedAt, now: turn.now, accuracyRate });
  turn.effects.push({ type: 'record', item, record: entry });
  return { ...lesson, answers: { ...lesson.answers, [item.key]: entry } };
}

/** Whether every word of a dictated answer is filled in, so that the learner can submit it. */
export const canSubmit = ({ question, mode: { typing } }: Lesson): boolean =>
  typing !== null && typing.isFromMemory && typing.findGap(question) < 0;

/** Whether the learner has typed all words, but hasn't submitted them yet. */
export function isFullyTyped(lesson: Lesson, { settings }: LessonTurn): boolean {
  const { question, mode } = lesson;
  if (!mode.typing || question.isDone || question.phase === 'answer' || !canSubmit(lesson)) return false;
  return mode.typing.read(question, settings.matchMode).given !== '';
}

/** Submits the answer. After a wrong one, `revealAnswerOnIncorrect` shows the right answer instead of asking again. */
export function submit(lesson: Lesson, reveals: boolean, turn: LessonTurn): Lesson {
  const { question } = lesson;
  const item = currentItem(lesson);
  const { typing } = lesson.mode;
  if (!item || !typing || question.isDone || question.phase === 'answer') return lesson;
  const gap = typing.findGap(question);
  if (gap >= 0) return { ...lesson, question: focusWord(question, gap) };
  return grade(lesson, { item, typing, reveals }, turn);
}

/** Whether the learner has missed so often that the answer is shown. */
const isAnswerDue = ({ errorCount }: Question, settings: LessonSettings): boolean =>
  settings.autoShowAnswer && errorCount >= revealCountOf(settings);

export const hasHandedInNothing = ({ lastAnswer }: Question): boolean => lastAnswer?.text === '';

export function handInNothing(lesson: Lesson, { now, settings }: LessonTurn): Lesson {
  const { question } = lesson;
  const { startedAt, lastAnswer, showsMeaning } = question;
  const isSamePress = isWithin(SAME_PRESS_MS, lastAnswer?.at ?? startedAt, now);
  if (isSamePress && !showsMeaning) return lesson;
  const isAsked = showsMeaning || hasHandedInNothing(question) || isAnswerDue(question, settings);
  const asked = { ...question, showsMeaning: isAsked, lastAnswer: { text: '', at: now } };
  return { ...lesson, question: focusWord(asked, 0) };
}

type Handed = { item: Item; typing: Typing; reveals: boolean };

function grade(lesson: Lesson, { item, typing, reveals }: Handed, turn: LessonTurn): Lesson {
  const { question } = lesson;
  const { matchMode } = turn.settings;
  const reading = typing.read(question, matchMode);
  const { given, expected } = reading;
  const text = `${matchMode}:${given}`;
  const { lastAnswer } = question;
  if (lastAnswer?.text === text && isWithin(SAME_ANSWER_MS, lastAnswer.at, turn.now)) return lesson;

  const isRight = (typing.isFromMemory ? isSameSentence : isSameCopy)(expected, given, matchMode);
  const rate = question.firstRate ?? typing.rate(question, isRight, matchMode);
  const isIgnored = !isRight && isJustMastered(lesson, turn);
  const judged: Lesson = {
    ...lesson,
    due: null,
    firstRates: isIgnored ? lesson.firstRates : { [item.key]: rate, ...lesson.firstRates },
    question: { ...question, firstRate: rate, lastAnswer: { text, at: turn.now } },
  };
  if (isRight) return acceptAnswer(judged, item, rate, turn);
  const rejected = rejectAnswer(judged, item, turn);
  return reveals ? revealAnswer(rejected, item, rate, turn) : askAgain(rejected, reading, turn);
}

function acceptAnswer(lesson: Lesson, item: Item, rate: number, turn: LessonTurn): Lesson {
  const { question } = lesson;
  const filed = record(lesson, item, rate, turn);
  if (!lesson.place.isReview) turn.effects.push({ type: 'learned', item });
  turn.effects.push({ type: 'sound', name: 'right', question: question.number });
  return {
    ...filed,
    question: {
      ...question,
      result: 'right',
      isDone: true,
      errorCount: 0,
      wrongWords: [],
      showsMeaning: false,
      // With auto-next the answer isn't shown: the next question follows.
      ...(!turn.settings.autoNextQuestion && { phase: 'answer', ...NOTHING_ASKED }),
    },
  };
}

function countMiss(lesson: Lesson, item: Item, turn: LessonTurn): Lesson {
  const { question, mode } = lesson;
  if (mode.filesMistakes && !isJustMastered(lesson, turn))
    turn.effects.push({ type: 'mistake', item, isFirst: question.errorCount === 0 });
  return { ...lesson, question: { ...question, errorCount: question.errorCount + 1 } };
}

function rejectAnswer(lesson: Lesson, item: Item, turn: LessonTurn): Lesson {
  turn.effects.push({ type: 'sound', name: 'error', question: lesson.question.number });
  const missed = countMiss(lesson, item, turn);
  return { ...missed, question: { ...missed.question, result: 'wrong' } };
}

function revealAnswer(lesson: Lesson, item: Item, rate: number, turn: LessonTurn): Lesson {
  const shown = { phase: 'answer', isDone: true, wrongWords: [], ...NOTHING_ASKED } as const;
  return { ...record(lesson, item, rate, turn), question: { ...lesson.question, ...shown } };
}

/** Empties the fields of wrong words, and shows below them what was typed. */
function askAgain(lesson: Lesson, { wrong, wordInputs }: Reading, { settings }: LessonTurn): Lesson {
  const { question } = lesson;
  const wrongWords = wrong.map(({ word, text }) => ({ word, text: text || textBefore(question, word) }));
  return {
    ...lesson,
    question: focusWord(
      {
        ...question,
        wrongWords,
        wordInputs,
        showsMeaning: question.showsMeaning || isAnswerDue(question, settings),
      },
      wrong[0]?.word ?? -1,
    ),
  };
}

const textBefore = ({ wrongWords }: Question, word: number): string =>
  wrongWords.find((wrong) => wrong.word === word)?.text ?? '';

type Judged = Extract<LessonEvent, { type: 'judged' }>;

/** Saves an item's score in exercises without typing: always the first one, even if a later one is better. */
export function judge(lesson: Lesson, { rate, isPassed }: Judged, turn: LessonTurn): Lesson {
  const item = currentItem(lesson);
  if (!item) return lesson;
  const counted = isMistake(lesson.mode.id, rate) ? countMiss(lesson, item, turn) : lesson;
  const first = lesson.firstRates[item.key] ?? rate;
  const judged = { ...counted, firstRates: { ...lesson.firstRates, [item.key]: first } };
  const filed = lesson.answers[item.key];
  const isFiled = filed !== undefined && !(lesson.mode.replacesOldAnswers && filed.s < lesson.startedAt);
  return isPassed && !isFiled ? record(judged, item, first, turn) : judged;
}

export const recordHeardItem = (lesson: Lesson, item: Item | undefined, turn: LessonTurn): Lesson =>
  item ? record(lesson, item, 1, turn, turn.now) : lesson;

/** The sound of a right answer has ended: with auto-next, the next question comes shortly after. */
export function finishSound(lesson: Lesson, number: number, turn: LessonTurn): Lesson {
  const { question } = lesson;
  const isOvertaken = lesson.stage !== 'working' || question.number !== number || question.result !== 'right';
  if (isOvertaken || question.phase === 'answer') return lesson;
  // Auto-next was switched off while the sound played.
  if (!turn.settings.autoNextQuestion) return { ...lesson, question: { ...question, phase: 'answer' } };
  const delay = lesson.index >= lesson.items.length - 1 ? AUTO_COMPLETE_DELAY_MS : AUTO_NEXT_DELAY_MS;
  const wait = isTooSoon(lesson, turn) ? NEXT_COOLDOWN_MS : delay;
  return { ...lesson, due: { at: turn.now + wait, event: { type: 'next' } } };
}
