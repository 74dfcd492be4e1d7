import { type BookSettings, DEFAULT_BOOK_SETTINGS } from './learnSettings';

/** After so many misses the answer is shown. */
export const revealCountOf = ({ autoShowAnswerCount }: Pick<BookSettings, 'autoShowAnswerCount'>): number =>
  Math.max(1, Number(autoShowAnswerCount) || DEFAULT_BOOK_SETTINGS.autoShowAnswerCount);

/** Of letters that are typed from memory. */
export const STRONGEST_BLUR = 14;

/** The switches for words that need no typing, in the order in which the settings show them. */
export const SKIP_CATEGORIES = [
  'skipArabicNumeral',
  'skipBritishName',
  'skipChineseName',
  'skipChinesePlaceName',
  'skipBritishPlaceName',
  'skipChineseCulture',
] as const satisfies readonly (keyof BookSettings)[];
