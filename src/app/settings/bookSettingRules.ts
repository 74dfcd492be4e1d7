import { type BookSettings, DEFAULT_BOOK_SETTINGS } from './learnSettings';

/** After how many wrong answers the right one is shown. */
export const revealCountOf = ({ autoShowAnswerCount }: Pick<BookSettings, 'autoShowAnswerCount'>): number =>
  Math.max(1, Number(autoShowAnswerCount) || DEFAULT_BOOK_SETTINGS.autoShowAnswerCount);

export const READ_COUNTS = [
  { value: 'one', times: 1 },
  { value: 'two', times: 2 },
  { value: 'three', times: 3 },
];

/** Learners choose how many seconds pass before a recording is played again. */
export const READ_INTERVALS = [1, 2, 3, 4, 5];

export const RATE_LIMITS = { min: 0.5, max: 2 };
/** In percent. */
export const VOLUME_LIMITS = { min: 50, max: 200 };

/** The strongest blur of words that are typed from memory. */
export const STRONGEST_BLUR = 14;

/** Categories of words that learners can skip, such as names. */
export const SKIP_CATEGORIES = [
  'skipArabicNumeral',
  'skipBritishName',
  'skipChineseName',
  'skipChinesePlaceName',
  'skipBritishPlaceName',
  'skipChineseCulture',
] as const satisfies readonly (keyof BookSettings)[];
