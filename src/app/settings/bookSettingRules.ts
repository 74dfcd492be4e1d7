import { type BookSettings, DEFAULT_BOOK_SETTINGS } from './learnSettings';

/** After so many misses the answer is shown. */
export const revealCountOf = ({ autoShowAnswerCount }: Pick<BookSettings, 'autoShowAnswerCount'>): number =>
  Math.max(1, Number(autoShowAnswerCount) || DEFAULT_BOOK_SETTINGS.autoShowAnswerCount);

/** How often a question or its answer is read aloud, by the name that is stored. */
export const READ_COUNTS = [
  { value: 'one', times: 1 },
  { value: 'two', times: 2 },
  { value: 'three', times: 3 },
];

/** Between them, in seconds. */
export const READ_INTERVALS = [1, 2, 3, 4, 5];

/** Of the sliders, and of whatever sounds. */
export const RATE_LIMITS = { min: 0.5, max: 2 };
/** In percent. */
export const VOLUME_LIMITS = { min: 50, max: 200 };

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
