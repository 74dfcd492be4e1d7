import { type BookSettings, DEFAULT_BOOK_SETTINGS } from './learnSettings';

/** After how many wrong answers the right one is shown. */
export const revealCountOf = ({ autoShowAnswerCount }: Pick<BookSettings, 'autoShowAnswerCount'>): number =>
  Math.max(1, Number(autoShowAnswerCount) || DEFAULT_BOOK_SETTINGS.autoShowAnswerCount);

/**
 * The choices for how often a question or its answer is read aloud. The learner's choice is stored as `value`, such as
 * "two".
 */
export const READ_COUNTS = [
  { value: 'one', times: 1 },
  { value: 'two', times: 2 },
  { value: 'three', times: 3 },
];

/** The choices for the pause between two readings, in seconds. */
export const READ_INTERVALS = [1, 2, 3, 4, 5];

/** The limits of the speech rate, for the sliders and for the player. */
export const RATE_LIMITS = { min: 0.5, max: 2 };
/** The limits of volumes, in percent. */
export const VOLUME_LIMITS = { min: 50, max: 200 };

/** The upper limit of the setting that blurs words which are typed from memory. */
export const STRONGEST_BLUR = 14;

/** The settings that let learners skip certain words, such as names, in the order in which they are shown. */
export const SKIP_CATEGORIES = [
  'skipArabicNumeral',
  'skipBritishName',
  'skipChineseName',
  'skipChinesePlaceName',
  'skipBritishPlaceName',
  'skipChineseCulture',
] as const satisfies readonly (keyof BookSettings)[];
