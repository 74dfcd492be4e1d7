import type { PracticeMode } from '@/data/courses/practiceTypes';
import type { SettingGroup } from '@/practice/settingsPanel/tabs';
import type { Item } from '@/study/content/items';
import type { LessonSettings } from './lesson';
import type { Question } from './question';

/** What a lesson has to know of a practice mode; `lesson/modes/index.ts` has the values. */
export type Mode = {
  /** The name under which answers are saved. Don't check it to treat a mode differently: add a property here. */
  id: PracticeMode;
  /** Sentences are never split into parts, even if the learner has chosen that. */
  needsWholeSentences: boolean;
  /** How answers are typed; null if the learner doesn't type (ordering, speaking, reading, listening). */
  typing: Typing | null;
  /** Score (0 to 1) of an item that is left unanswered; null: the item is asked again. */
  rateWhenLeft: number | null;
  /** Wrong answers are added to the mistake book. */
  filesMistakes: boolean;
  replacesOldAnswers: boolean;
  /** The learner only reads: Enter goes on, and there is no progress bar. */
  isOnlyRead: boolean;
  /** Plays one item after the other without the learner (the walkman). */
  playsByItself: boolean;
  /** The groups of settings that the settings panel shows in this mode, besides those for all modes. */
  settings: readonly SettingGroup[];
};

/** How an answer is typed: in one field per word (dictation), or over the visible text (copying). */
export type Typing = {
  /** The learner doesn't see the text while typing. */
  isFromMemory: boolean;
  begin(item: Item | undefined, settings: LessonSettings | undefined): Pick<Question, 'words' | 'skipWordMask'>;
  type(question: Question, typed: Typed): TypingStep;
  /** Called when Space, Enter or Backspace is pressed to leave a word's field. */
  leave?(question: Question, left: Left): TypingStep;
  /** Called when the learner changes whether upper and lower case matter. */
  followMatchMode?(question: Question, matchMode: string): TypingStep;
  /** The first field that is still to be filled in before the answer can be submitted, or -1. */
  findGap(question: Question): number;
  /** The typed and the expected answer, without the words that the app has filled in. */
  read(question: Question, matchMode: string): Reading;
  rate(question: Question, isRight: boolean, matchMode: string): number;
  /** The next key, for the pictured keyboard. Dictation has none: it would give the answer away. */
  dueKey?(question: Question, matchMode: string): string;
  /** Leaves out punctuation that the app has added. */
  typedLength(text: string): number;
};

type Moment = { now: number; settings: Pick<LessonSettings, 'matchMode' | 'useSpaceSubmit'> };
export type Typed = Moment & { word: number; text: string };
export type Left = Moment & { word: number; key: 'Space' | 'Enter' | 'Backspace' };

/** `submitsIn`: milliseconds until the answer is submitted, 0 for at once; null: it isn't submitted. */
export type TypingStep = { question: Question; submitsIn: number | null };

export type Reading = {
  given: string;
  expected: string;
  /** If the answer is wrong: the wrong words, with what was typed for them. */
  wrong: Question['wrongWords'];
  /** If the answer is wrong: the new texts of all fields. Those of wrong words are empty. */
  wordInputs: Question['wordInputs'];
};

/** Whether the learner types over a visible text. */
export const isCopied = ({ typing }: Mode): boolean => typing !== null && !typing.isFromMemory;
