import type { PracticeMode } from '@/data/courses/practiceTypes';
import type { SettingGroup } from '@/practice/settingsPanel/tabs';
import type { Item } from '@/study/content/items';
import type { LessonSettings } from './lesson';
import type { Question } from './question';

/**
 * A way to practise a lesson: all that the lesson has to know of it. Each column names a reason, and whatever follows from
 * that reason asks for the column. The rows stand in `lesson/modes`.
 */
export type Mode = {
  /** What answers are filed under, and nothing else. */
  id: PracticeMode;
  /** Text lessons are asked in whole sentences, whatever else was chosen. */
  needsWholeSentences: boolean;
  /** Null: the exercise judges by itself, or nothing is asked. */
  typing: Typing | null;
  /** An item that is left without a verdict is filed with this rate; null: it stays open. */
  rateWhenLeft: number | null;
  /** What was answered wrong comes into the mistake book. */
  filesMistakes: boolean;
  /** What was filed on an earlier visit doesn't count. */
  isJudgedAnew: boolean;
  /** Enter goes on, and there is no progress to show. */
  isOnlyRead: boolean;
  /** It sounds and moves on by itself. */
  playsByItself: boolean;
  /** What the settings beside the lesson have for it alone. */
  settings: readonly SettingGroup[];
};

/** How an answer is typed: in fields of its own, or over the text. */
export type Typing = {
  /** The answer can be looked at and is handed in by a button; names and numbers stand there filled in. */
  isFromMemory: boolean;
  begin(item: Item | undefined, settings: LessonSettings | undefined): Pick<Question, 'words' | 'skipped'>;
  type(question: Question, typed: Typed): TypingStep;
  /** A key that leads out of a field. */
  leave?(question: Question, left: Left): TypingStep;
  /** Capitals count from now on, or no longer do: that may complete the text. */
  followMatchMode?(question: Question, matchMode: string): TypingStep;
  /** The field that keeps the answer from being judged; below 0 when it is whole. */
  findGap(question: Question): number;
  /** Only what has to be typed is compared. */
  read(question: Question, matchMode: string): Reading;
  rate(question: Question, isRight: boolean, matchMode: string): number;
  /** The character that is due, or 'Backspace'. None where it would give the answer away. */
  dueKey?(question: Question, matchMode: string): string;
  /** How much of a text the learner typed: a letter sounds when this changes. */
  typedLength(text: string): number;
};

type Moment = { now: number; settings: Pick<LessonSettings, 'matchMode' | 'useSpaceSubmit'> };
export type Typed = Moment & { word: number; text: string };
export type Left = Moment & { word: number; key: 'Space' | 'Enter' | 'Backspace' };

/** `submitsIn`: the answer is judged after so many milliseconds, 0 at once; null: not yet. */
export type TypingStep = { question: Question; submitsIn: number | null };

export type Reading = {
  given: string;
  expected: string;
  /** What was typed for the words that are at fault when it isn't right. */
  wrong: Question['wrongWords'];
  /** What the fields hold while those are typed anew. */
  texts: Question['texts'];
};

/** The text is seen while it's typed. */
export const isCopied = ({ typing }: Mode): boolean => typing !== null && !typing.isFromMemory;
