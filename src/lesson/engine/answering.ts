import { revealCountOf } from '@/app/settings/bookSettingRules';
import { isWithin } from '@/study/machine';
import { createRecord } from '@/study/records';
import { isSameSentence, isWholeLength } from './answerText';
import { copyAccuracy } from './copyTyping';
import type { Item } from '@/study/content/items';
import type { Lesson, LessonEvent, LessonTurn } from './lesson';
import { practiceModes } from './practiceModes';
import { findEmptyWord, focusWord, isOpenWord, type Question } from './question';
import { findWrongWords, isOneField, typedWord } from './wordTyping';

/** The same answer again so soon is the same press of a key. */
const SAME_ANSWER_MS = 420;

/** An Enter without an answer that comes sooner is the one before it, pressed twice. */
const LEAST_BEFORE_GIVING_UP_MS = 500;

/** After a right answer, before the next question comes by itself. */
const AUTO_NEXT_DELAY_MS = 80;
const AUTO_COMPLETE_DELAY_MS = 220;

/** A burst of taps moves one step. */
const NEXT_COOLDOWN_MS = 220;
export const isTooSoon = ({ movedAt }: Lesson, { now }: LessonTurn): boolean =>
  isWithin(NEXT_COOLDOWN_MS, movedAt, now);

export const currentItem = (lesson: Lesson): Item | undefined => lesson.items[lesson.index];

/** Files an item: in the lesson, and wherever learners' answers are kept. */
export function record(lesson: Lesson, item: Item, accuracyRate: number, turn: LessonTurn, startedAt?: number): Lesson {
  const entry = createRecord({ startedAt: startedAt ?? lesson.question.startedAt, now: turn.now, accuracyRate });
  turn.effects.push({ type: 'record', item, record: entry });
  return { ...lesson, answers: { ...lesson.answers, [item.key]: entry } };
}

/** Whether each word of a dictation is there to be judged. */
export const canSubmit = ({ question, mode }: Lesson): boolean =>
  practiceModes[mode].typing === 'words' && findEmptyWord(question) < 0;

/** A right answer that nobody has submitted yet. */
export function isAnswered(lesson: Lesson, { settings }: LessonTurn): boolean {
  const { question } = lesson;
  if (question.isDone || question.phase === 'answer' || !canSubmit(lesson)) return false;
  const { given, expected } = answerOf(question, settings.matchMode);
  return given !== '' && isSameSentence(given, expected, settings.matchMode);
}

/** `reveals`: copying, a wrong answer counts, and the right one is shown. */
export function submit(lesson: Lesson, reveals: boolean, turn: LessonTurn): Lesson {
  const { question } = lesson;
  const item = currentItem(lesson);
  const { typing } = practiceModes[lesson.mode];
  if (!item || !typing || question.isDone || question.phase === 'answer') return lesson;

  const isTooShort = typing === 'copy' && !isWholeLength(question.texts[0]!, question.words[0]!);
  const empty = typing === 'words' ? findEmptyWord(question) : -1;
  if (isTooShort || empty >= 0) return { ...lesson, question: focusWord(question, empty) };
  return grade(lesson, item, reveals, turn);
}

/** Enter in the empty field of a single word: the learner doesn't know it, and sees the answer after enough of these. */
export function giveUp(lesson: Lesson, turn: LessonTurn): Lesson {
  const { startedAt, lastAnswer } = lesson.question;
  const item = currentItem(lesson);
  const isTooEarly = isWithin(LEAST_BEFORE_GIVING_UP_MS, lastAnswer?.at ?? startedAt, turn.now);
  return item && !isTooEarly ? grade(lesson, item, false, turn) : lesson;
}

function grade(lesson: Lesson, item: Item, reveals: boolean, turn: LessonTurn): Lesson {
  const { question } = lesson;
  const { matchMode } = turn.settings;
  const { given, expected } = answerOf(question, matchMode);
  const text = `${matchMode}:${given}`;
  const { lastAnswer } = question;
  if (lastAnswer?.text === text && isWithin(SAME_ANSWER_MS, lastAnswer.at, turn.now)) return lesson;

  const isRight = isSameSentence(given, expected, matchMode);
  const firstRate = question.firstRate ?? (isRight ? 1 : shareOfRightWords(question, matchMode));
  const rate = lesson.mode === 'copy' ? copyAccuracy(question) : firstRate;
  const judged: Lesson = {
    ...lesson,
    due: null,
    question: { ...question, firstRate, lastAnswer: { text, at: turn.now } },
  };
  return isRight ? takeHit(judged, item, rate, turn) : takeMiss(judged, item, rate, reveals, turn);
}

/** Only what has to be typed is compared. */
function answerOf(question: Question, matchMode: string): { given: string; expected: string } {
  const { words, texts } = question;
  if (isOneField(question)) return { given: (texts[0] ?? '').trim(), expected: words[0] ?? '' };
  const open = words.flatMap((_, word) => (isOpenWord(question, word) ? [word] : []));
  const given = open.map((word) => typedWord(question, word, matchMode)).join(' ');
  return { given: given.trim(), expected: open.map((word) => words[word]).join(' ') };
}

function shareOfRightWords(question: Question, matchMode: string): number {
  const open = question.words.filter((_, word) => isOpenWord(question, word)).length;
  if (isOneField(question) || !open) return 0;
  return Math.round((1 - findWrongWords(question, matchMode).length / open) * 1000) / 1000;
}

function takeHit(lesson: Lesson, item: Item, rate: number, turn: LessonTurn): Lesson {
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
      misses: 0,
      wrongWords: [],
      showsMeaning: false,
      // While the question stays on the screen, what was asked for or silenced stays so: it isn't said once more.
      ...(!turn.settings.autoNextQuestion && { phase: 'answer', asked: 0 }),
    },
  };
}

function takeMiss(lesson: Lesson, item: Item, rate: number, reveals: boolean, turn: LessonTurn): Lesson {
  const { question } = lesson;
  const { settings } = turn;
  turn.effects.push({ type: 'sound', name: 'error', question: question.number });
  turn.effects.push({ type: 'mistake', item, isFirst: question.misses === 0 });
  const missed: Question = { ...question, misses: question.misses + 1, result: 'wrong' };

  if (reveals && lesson.mode === 'copy') {
    const filed = record(lesson, item, rate, turn);
    const shown = { phase: 'answer', isDone: true, wrongWords: [], asked: 0 } as const;
    return { ...filed, question: { ...missed, ...shown } };
  }

  const isShown = settings.autoShowAnswer && missed.misses >= revealCountOf(settings);
  const wrong = isOneField(question) ? [0] : findWrongWords(question, settings.matchMode);
  const wrongWords = wrong.map((word) => ({ word, text: question.texts[word]?.trim() || textBefore(question, word) }));
  return {
    ...lesson,
    question: focusWord(
      {
        ...missed,
        wrongWords,
        // Once the answer is shown, the learner compares it with what was typed.
        texts: isShown ? question.texts : question.texts.map((text, word) => (wrong.includes(word) ? '' : text)),
        showsMeaning: isShown || question.showsMeaning,
      },
      wrong[0] ?? -1,
    ),
  };
}

const textBefore = ({ wrongWords }: Question, word: number): string =>
  wrongWords.find((wrong) => wrong.word === word)?.text ?? '';

type Judged = Extract<LessonEvent, { type: 'judged' }>;

/** The first verdict on an item counts, whatever follows. */
export function judge(lesson: Lesson, { rate, counts }: Judged, turn: LessonTurn): Lesson {
  const item = currentItem(lesson);
  if (!item) return lesson;
  const first = lesson.firstRates[item.key];
  const judged = first === undefined ? { ...lesson, firstRates: { ...lesson.firstRates, [item.key]: rate } } : lesson;
  // A sentence that was put in order on an earlier visit is judged anew; one that was read aloud stays passed.
  const isFiled = lesson.mode === 'choose' ? first !== undefined : item.key in lesson.answers;
  return counts && !isFiled ? record(judged, item, first ?? rate, turn) : judged;
}

/** Heard to its end by the walkman: in its own order, not in the lesson's. */
export const remember = (lesson: Lesson, item: Item | undefined, turn: LessonTurn): Lesson =>
  item ? record(lesson, item, 1, turn, turn.now) : lesson;

/** With automatic next, the sound of a right answer is heard to its end first. */
export function finishSound(lesson: Lesson, number: number, turn: LessonTurn): Lesson {
  const { question } = lesson;
  const isOvertaken = lesson.stage !== 'working' || question.number !== number || question.result !== 'right';
  if (isOvertaken || question.phase === 'answer') return lesson;
  // Automatic next was switched off meanwhile: nothing else would lead on from here.
  if (!turn.settings.autoNextQuestion) return { ...lesson, question: { ...question, phase: 'answer' } };
  const delay = lesson.index >= lesson.items.length - 1 ? AUTO_COMPLETE_DELAY_MS : AUTO_NEXT_DELAY_MS;
  const wait = isTooSoon(lesson, turn) ? NEXT_COOLDOWN_MS : delay;
  return { ...lesson, due: { at: turn.now + wait, event: { type: 'next' } } };
}
