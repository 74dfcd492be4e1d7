import { isGradable } from './compareAnswers';
import type { Item } from '@/study/content/items';
import type { LessonSettings } from './lesson';
import type { Mode } from './mode';

/** `copyTyping.ts` and `wordTyping.ts` add fields of their own (`declare module`). */
export interface Question {
  /** Different for each question, so that late events of an earlier one can be ignored. */
  number: number;
  /** The `key` of the item that is asked. */
  itemKey: string;
  startedAt: number;
  /** The words of the right answer. */
  words: readonly string[];
  /** Whether the app has filled in the word for the learner. */
  skipWordMask: readonly boolean[];
  /** What the learner has typed for each word. In copy mode, `wordInputs[0]` has the whole text. */
  wordInputs: readonly string[];
  activeWordIndex: number;
  /** Words that were wrong in the last answer, with what had been typed there. */
  wrongWords: readonly { word: number; text: string }[];
  errorCount: number;
  /** In the ordering exercise: the words that the learner has placed so far. */
  order: readonly string[];
  /** In the ordering exercise: whether the placed words are the right sentence; null if none is placed. */
  isOrderRight: boolean | null;
  /** Score of the first attempt, from 0 to 1. */
  firstRate: number | null;
  result: 'right' | 'wrong' | null;
  phase: 'asking' | 'answer';
  showsMeaning: boolean;
  isDone: boolean;
  /** The item was marked as mastered before this question, and not while it was asked. */
  wasMastered: boolean;
  /** How often the learner has pressed the sound button since the question or its answer appeared. */
  timesAsked: number;
  /** The learner has stopped the sound. */
  isSilenced: boolean;
  /** The microphone listens to the learner, so no recording is played. */
  isSpoken: boolean;
  lastAnswer: { text: string; at: number } | null;
  /** Increased each time the active word's field should take the focus. */
  focusAsked: number;
}

export const NOTHING_ASKED = { timesAsked: 0, isSilenced: false };

export const NOTHING_JUDGED = {
  wrongWords: [],
  errorCount: 0,
  firstRate: null,
  result: null,
  showsMeaning: false,
  lastAnswer: null,
};

const NOTHING_TYPED = { words: [], skipWordMask: [] };

type Beginning = {
  item: Item | undefined;
  mode: Mode;
  number: number;
  now: number;
  settings: LessonSettings | undefined;
};

export function beginQuestion({ item, mode, number, now, settings }: Beginning): Question {
  const { words, skipWordMask } = mode.typing?.begin(item, settings) ?? NOTHING_TYPED;
  const question: Question = {
    number,
    itemKey: item?.key ?? '',
    startedAt: now,
    words,
    skipWordMask,
    wordInputs: words.map((word, position) => (skipWordMask[position] ? word : '')),
    activeWordIndex: 0,
    order: [],
    isOrderRight: null,
    phase: 'asking',
    isDone: false,
    wasMastered: false,
    ...NOTHING_JUDGED,
    ...NOTHING_ASKED,
    isSpoken: false,
    focusAsked: 0,
  };
  return { ...question, activeWordIndex: Math.max(0, findNextOpenWord(question, 0)) };
}

/** Whether the learner has typed or placed a word. */
export const isBegun = ({ wordInputs, skipWordMask, order }: Question): boolean =>
  order.length > 0 || wordInputs.some((text, word) => text !== '' && !skipWordMask[word]);

export const isOneField = ({ words }: Question): boolean => words.length < 2;

export function readOneField({ wordInputs, words }: Question) {
  const given = (wordInputs[0] ?? '').trim();
  return { given, expected: words[0] ?? '', wrong: [{ word: 0, text: given }], wordInputs: [''] };
}

/** Whether the learner has to type this word. */
export const isOpenWord = ({ words, skipWordMask }: Question, word: number): boolean =>
  isGradable(words[word]) && !skipWordMask[word];

export const findNextOpenWord = (question: Question, from: number): number =>
  question.words.findIndex((_, word) => word >= from && isOpenWord(question, word));

export const findPreviousOpenWord = (question: Question, before: number): number =>
  question.words.findLastIndex((_, word) => word < before && isOpenWord(question, word));

export const findFirstEmptyOpenWord = (question: Question): number =>
  question.words.findIndex((_, word) => isOpenWord(question, word) && !question.wordInputs[word]?.trim());

export const focusWord = (question: Question, word: number): Question => ({
  ...question,
  activeWordIndex: word < 0 ? question.activeWordIndex : word,
  focusAsked: question.focusAsked + 1,
});

export const replaceAt = <Value>(list: readonly Value[], position: number, value: Value): readonly Value[] =>
  list[position] === value ? list : list.map((old, place) => (place === position ? value : old));
