import type { PracticeMode } from '@/data/courses/practiceTypes';

// The ways to practise a lesson: all that differs between them.

type PracticeModeRow = {
  /** Text lessons are asked in whole sentences, whatever else was chosen. */
  needsWholeSentences: boolean;
  /** Where the answer is typed: a field for each word, or over the reference text. */
  typing: 'words' | 'copy' | null;
  /** Names and numbers stand there filled in, and items of nothing else are left out. */
  skipsWords: boolean;
  /** An item that is left without a verdict is filed with this rate; null: it stays open. */
  rateWhenLeft: number | null;
};

export const practiceModes = {
  dictation: { needsWholeSentences: false, typing: 'words', skipsWords: true, rateWhenLeft: null },
  copy: { needsWholeSentences: true, typing: 'copy', skipsWords: false, rateWhenLeft: null },
  // Passing on an untouched sentence may mean "I know this".
  choose: { needsWholeSentences: true, typing: null, skipsWords: false, rateWhenLeft: 1 },
  speaking: { needsWholeSentences: true, typing: null, skipsWords: false, rateWhenLeft: 0 },
  // Read and gone through: without this such a lesson would go round for ever.
  learn: { needsWholeSentences: true, typing: null, skipsWords: false, rateWhenLeft: 1 },
  walkman: { needsWholeSentences: true, typing: null, skipsWords: false, rateWhenLeft: null },
} as const satisfies Record<PracticeMode, PracticeModeRow>;
