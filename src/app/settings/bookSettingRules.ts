import type { BookSettings } from './learnSettings';

const DEFAULT_REVEAL_COUNT = 3;

/** After so many misses the answer is shown. */
export const revealCountOf = ({ autoShowAnswerCount }: Pick<BookSettings, 'autoShowAnswerCount'>): number =>
  Math.max(1, Number(autoShowAnswerCount) || DEFAULT_REVEAL_COUNT);

/** The switches for words that need no typing, in the order in which the settings show them. */
export const SKIP_CATEGORIES = [
  'skipArabicNumeral',
  'skipBritishName',
  'skipChineseName',
  'skipChinesePlaceName',
  'skipBritishPlaceName',
  'skipChineseCulture',
] as const satisfies readonly (keyof BookSettings)[];
