/*
 * Holds the defaults, limits and types of the learner's settings and brings any stored value into
 * one normal form. Reading goes through normalizeLearnSettings, which cleans each section with its
 * own function. Changes go through mergeLearnSettingsPatch, which normalises the base, lays the
 * patch over it and normalises the result. Normalising twice gives the same JSON as once, with the
 * sections in a fixed order, and needsRewriting relies on this to tell whether a document has to
 * be saved again. Nothing here touches storage itself.
 */
import { asList, asRecord, clamp, isRecord, type JsonRecord, toText } from '@/app/values/values';
import { normalizeAnswerCompletionEffectStyle, normalizeAnswerCorrectEffectStyle } from './answerEffects';

export const LESSON_SETTINGS_STORAGE_KEY = 'learn_settings';

export const SYNCED_LEARN_SETTINGS_KEY = `${LESSON_SETTINGS_STORAGE_KEY}_synced`;

/** In browsers, a shortcut gets its key before text fields do: so none is an arrow that moves the caret (← →). */
export const DEFAULT_BOOK_SHORTCUT_KEYS = {
  sound: "Ctrl+'",
  answer: 'Ctrl+;',
  mastered: 'Ctrl+M',
  pause: 'Ctrl+P',
  favorite: 'Ctrl+F',
  previous: 'ArrowUp',
  skip: 'ArrowDown',
  sideAnswer: 'Ctrl+=',
};

export type ShortcutAction = keyof typeof DEFAULT_BOOK_SHORTCUT_KEYS;
export type ListedShortcut = Exclude<ShortcutAction, 'sideAnswer'>;
export type ShortcutKeys = Record<ShortcutAction, string> & Record<string, string>;

/** A learner who still has one of these earlier defaults gets the present default. */
const FORMER_SHORTCUT_KEYS: Partial<ShortcutKeys> = {
  sound: 'Ctrl+S',
  answer: 'Ctrl+A',
  previous: 'Ctrl+Left',
  skip: 'Ctrl+Right',
};

// Any other stored value, for example from another version of the app, is replaced by the default.

const WORD_COLORS = ['default', 'brandPurple'] as const;
const WORD_INPUT_STYLES = ['default', 'glass', 'bracket', 'dash', 'dot'] as const;
const RECORDING_WAVE_STYLES = ['default', 'matrix', 'spectrum', 'dots', 'neon', 'waveLine'] as const;

/**
 * The keys listed here are the only ones that sanitizeBookSettings keeps from a stored document,
 * so a setting missing from this list is lost at the next normalisation. Their order also sets the
 * order in the saved JSON.
 */
export const DEFAULT_BOOK_SETTINGS = {
  autoPlaySound: true,
  autoPlayEnglish: true,
  pronunciation: 'american' as 'american' | 'british',
  keyboardSound: true,
  effectSound: true,
  typingSoundType: 'correct',
  keyboardVolume: 100,
  correctEffectVolume: 50,
  errorEffectVolume: 50,
  pronunciationVolume: 200,
  pronunciationRate: 0.9,
  useSpaceSubmit: false,
  autoNextQuestion: false,
  autoShowAnswer: true,
  autoShowAnswerCount: 3,
  allowCopyIncorrectEnterSubmit: false,
  skipInput: true,
  skipBritishName: false,
  skipChineseName: true,
  skipChinesePlaceName: true,
  skipArabicNumeral: true,
  skipBritishPlaceName: false,
  skipChineseCulture: true,
  matchMode: 'ignoreCase' as 'ignoreCase' | 'exact' | 'exactCase',
  loopMode: 'two',
  answerLoopMode: 'two',
  autoPlayIntervalSec: 1,
  answerAutoPlayIntervalSec: 1,
  chineseFontSize: 29,
  englishFontSize: 30,
  wordFontFamily: 'roboto',
  wordColor: 'default' as (typeof WORD_COLORS)[number],
  wordInputStyle: 'default' as (typeof WORD_INPUT_STYLES)[number],
  wordFontSizeLevel: 0,
  wordLearnBlur: 7,
  mobileWordFontSize: 20,
  mobilePosFontSize: 11,
  mobileGrammarFontSize: 12,
  mobileTranslationTitleFontSize: 18,
  adaptiveEnglishFontSize: 22,
  adaptivePosFontSize: 14,
  adaptiveRoleFontSize: 16,
  adaptiveGrammarFontSize: 12,
  adaptiveProgressLabelFontSize: 14,
  adaptivePhoneticFontSize: 14,
  adaptiveTranslationTitleFontSize: 18,
  showAIAssistant: true,
  isFullscreen: false,
  isSidebarCollapsed: false,
  withPhonetic: true,
  withExplanation: true,
  withKeyboard: false,
  answerHintViewMode: 'syntax' as 'syntax' | 'text',
  recordingWaveStyle: 'default' as (typeof RECORDING_WAVE_STYLES)[number],
  answerCorrectEffectEnabled: true,
  answerCorrectEffectStyle: 'default',
  answerCompletionEffectEnabled: true,
  answerCompletionEffectStyle: 'default',
  homeReadingTargetMinutes: 15,
  shortcutKeys: DEFAULT_BOOK_SHORTCUT_KEYS as ShortcutKeys,
};

export type BookSettings = typeof DEFAULT_BOOK_SETTINGS;

const COMPLETION_BEHAVIORS = ['loop', 'pause', 'nextLesson'] as const;

export const DEFAULT_WALKMAN_SETTINGS = {
  playCount: 3,
  repeatIntervalMs: 1000,
  sentenceIntervalMs: 1500,
  shuffle: false,
  showText: true,
  completionBehavior: 'loop' as (typeof COMPLETION_BEHAVIORS)[number],
};

export type WalkmanSettings = typeof DEFAULT_WALKMAN_SETTINGS;

/** The limits of the walkman's settings (随身听). */
export const WALKMAN_LIMITS = {
  playCount: { min: 1, max: 10 },
  repeatIntervalMs: { min: 200, max: 5000 },
  sentenceIntervalMs: { min: 500, max: 8000 },
} as const;

export const DEFAULT_PRACTICE_SETTINGS = {
  mode: 'dictation',
  sentenceSplitMethod: 'progressive',
  sentenceDifficulty: 'easy' as 'easy' | 'medium' | 'hard',
  fullSentenceOnly: false,
  walkmanSettings: DEFAULT_WALKMAN_SETTINGS,
};

export type PracticeSettings = typeof DEFAULT_PRACTICE_SETTINGS;

/** The course that was last opened in a course pack. */
export type ActiveCourse = { courseId: string; savedAt: number; courseType: 'word' | 'sentence' };

export type LearnSettings = {
  activeCourseMap?: Record<string, ActiveCourse>;
  wordLookupRecentWords?: string[];
  userInfoDialogAutoShownMap?: Record<string, true>;
  /** Stored settings without this mark have an old format: their `bookSettings` and `practiceSettings` are ignored. */
  isNew?: true;
  bookSettings?: BookSettings;
  practiceSettings?: PracticeSettings;
};

export type FullLearnSettings = LearnSettings &
  Required<Pick<LearnSettings, 'isNew' | 'bookSettings' | 'practiceSettings'>>;

export type LearnSettingsPatch = Omit<LearnSettings, 'isNew' | 'bookSettings' | 'practiceSettings'> & {
  bookSettings?: Partial<BookSettings>;
  practiceSettings?: Partial<PracticeSettings>;
};

/**
 * Tells an absent key from one stored as false, 0 or null, which a test of the value would mix up.
 */
const has = (record: JsonRecord, key: string): boolean => Object.hasOwn(record, key);

/** Returns undefined where the default is to be used. */
type Sanitize = (value: unknown) => string | boolean | undefined;

/**
 * Compares the text form but returns the listed spelling: ' brandPurple ' gives 'brandPurple',
 * while 'BrandPurple' gives undefined and so the default.
 */
const oneOf =
  (...allowed: string[]): Sanitize =>
  (value) =>
    allowed.find((known) => known === toText(value));

/** The values of other settings are checked where they are used. */
const CHECKED_BOOK_SETTINGS: Partial<Record<keyof BookSettings, Sanitize>> = {
  wordColor: oneOf(...WORD_COLORS),
  wordInputStyle: oneOf(...WORD_INPUT_STYLES),
  answerHintViewMode: oneOf('text', 'syntax'),
  recordingWaveStyle: oneOf(...RECORDING_WAVE_STYLES),
  answerCorrectEffectStyle: normalizeAnswerCorrectEffectStyle,
  answerCompletionEffectStyle: normalizeAnswerCompletionEffectStyle,
  answerCorrectEffectEnabled: Boolean,
  answerCompletionEffectEnabled: Boolean,
};

/** Older documents list the active display settings in `otherMode`. */
function sanitizeDisplaySettings(source: JsonRecord) {
  // A flag of its own wins, then the old list, then the default. With only `otherMode: ['
  // withKeyboard']`, the keyboard is on and the other two are off, though their defaults are on.
  const isOn = (flag: 'withPhonetic' | 'withExplanation' | 'withKeyboard'): boolean => {
    if (has(source, flag)) return Boolean(source[flag]);
    if (Array.isArray(source.otherMode)) return source.otherMode.map((mode) => String(mode).trim()).includes(flag);
    return DEFAULT_BOOK_SETTINGS[flag];
  };
  return {
    withPhonetic: isOn('withPhonetic'),
    withExplanation: isOn('withExplanation'),
    withKeyboard: isOn('withKeyboard'),
  };
}

/**
 * A former default is dropped only when `previous` or `skip` still has its former key too. Ctrl+S
 * for `sound` alone is kept as a choice, but beside Ctrl+Left it gives way to Ctrl+'.
 */
function normalizeShortcutKeys(value: unknown): ShortcutKeys {
  const given = asRecord(value);
  // "Ctrl+Left" is always a former default: a learner's own choice would be stored as "Ctrl+ArrowLeft".
  const isFormer = given.previous === FORMER_SHORTCUT_KEYS.previous || given.skip === FORMER_SHORTCUT_KEYS.skip;
  const chosen = Object.entries(given).filter(([action, text]) => {
    if (typeof text !== 'string' || (isFormer && text === FORMER_SHORTCUT_KEYS[action])) return false;
    // Learners type "=" in answers, so it is no longer a shortcut.
    return action !== 'sideAnswer' || !['', '='].includes(text.trim());
  });
  return { ...DEFAULT_BOOK_SHORTCUT_KEYS, ...Object.fromEntries(chosen) } as ShortcutKeys;
}

/**
 * Works in layers, each overwriting the one before: defaults, known stored keys, older forms, then
 * the checks. The checks come after the copying because they replace raw values in `result`.
 */
export function sanitizeBookSettings(value: unknown = {}): BookSettings {
  const source = asRecord(value);
  const result: JsonRecord = { ...DEFAULT_BOOK_SETTINGS };
  for (const key of Object.keys(DEFAULT_BOOK_SETTINGS)) if (has(source, key)) result[key] = source[key];

  // The older form has one setting for both Chinese and foreign place names.
  for (const key of ['skipChinesePlaceName', 'skipBritishPlaceName']) {
    // Applies only where the newer key is missing: `skipPlaceName: true` beside
    // `skipChinesePlaceName: false` gives false for Chinese names and true for British ones.
    if (!has(source, key) && has(source, 'skipPlaceName')) result[key] = Boolean(source.skipPlaceName);
  }
  Object.assign(result, sanitizeDisplaySettings(source));
  for (const [key, sanitize] of Object.entries(CHECKED_BOOK_SETTINGS)) {
    // `??` rather than `||`, so that false from an effect switch stands and only undefined brings
    // the default.
    result[key] = sanitize(result[key]) ?? DEFAULT_BOOK_SETTINGS[key as keyof BookSettings];
  }
  result.shortcutKeys = normalizeShortcutKeys(source.shortcutKeys);
  return result as BookSettings;
}

export function sanitizeWalkmanSettings(value?: unknown): WalkmanSettings {
  const source = asRecord(value);
  // Missing, non-numeric and zero values take the default before clamping, so a playCount of 0
  // becomes 3 and not 1, while 1000 becomes 10. Fractions pass: 2.5 stays 2.5.
  const number = (key: keyof typeof WALKMAN_LIMITS) =>
    clamp(Number(source[key]) || DEFAULT_WALKMAN_SETTINGS[key], WALKMAN_LIMITS[key].min, WALKMAN_LIMITS[key].max);
  const { shuffle, showText, completionBehavior } = source;
  return {
    playCount: number('playCount'),
    repeatIntervalMs: number('repeatIntervalMs'),
    sentenceIntervalMs: number('sentenceIntervalMs'),
    shuffle: Boolean(shuffle ?? DEFAULT_WALKMAN_SETTINGS.shuffle),
    showText: typeof showText === 'boolean' ? showText : DEFAULT_WALKMAN_SETTINGS.showText,
    completionBehavior:
      COMPLETION_BEHAVIORS.find((known) => known === completionBehavior) ?? DEFAULT_WALKMAN_SETTINGS.completionBehavior,
  };
}

/**
 * Unlike in the book settings, unknown keys are kept, and fields outside the walkman go unchecked.
 * The walkman comes last, so that its cleaned form replaces the raw one from the spread.
 */
export function sanitizePracticeSettings(value: unknown = {}): PracticeSettings {
  const source = asRecord(value);
  return {
    ...DEFAULT_PRACTICE_SETTINGS,
    ...source,
    walkmanSettings: sanitizeWalkmanSettings(source.walkmanSettings),
  };
}

/** Only this many of the words looked up last are stored. */
export const MAX_RECENT_WORDS = 10;

/**
 * Turns entries into text before removing duplicates and blanks, and cuts last so that these take
 * none of the ten places. The first entries are kept: [' apple', 'apple', '', null, 'March'] gives
 * ['apple', 'March'].
 */
const sanitizeRecentWords = (value: unknown): string[] =>
  [...new Set(asList(value).map(toText))].filter(Boolean).slice(0, MAX_RECENT_WORDS);

/** A patch replaces these parts of the document as a whole. */
const WHOLE_SECTIONS = {
  activeCourseMap: asRecord,
  wordLookupRecentWords: sanitizeRecentWords,
  userInfoDialogAutoShownMap: asRecord,
};

/**
 * Leaves absent sections out instead of filling them with empty ones; otherwise a patch that names
 * one section would erase the others when it is spread over the stored document.
 */
const wholeSections = (source: JsonRecord): JsonRecord =>
  Object.fromEntries(
    Object.entries(WHOLE_SECTIONS).flatMap(([key, sanitize]) =>
      has(source, key) ? [[key, sanitize(source[key])]] : [],
    ),
  );

/**
 * The presence of `isNew` decides, not its value: even false counts as the mark and becomes true.
 * Without it, both preference sections are left out, as spreading false adds nothing. Null or a
 * list is read as an empty document.
 */
export function normalizeLearnSettings(document: unknown): LearnSettings {
  const source = asRecord(document);
  return {
    ...wholeSections(source),
    ...(has(source, 'isNew') && {
      isNew: true,
      bookSettings: sanitizeBookSettings(source.bookSettings),
      practiceSettings: sanitizePracticeSettings(source.practiceSettings),
    }),
  };
}

/** Merges preferences field by field, and replaces other parts as a whole. */
export function mergeLearnSettingsPatch(base: unknown, patch: unknown = {}): FullLearnSettings {
  const stored = normalizeLearnSettings(base);
  // A document without preferences starts from the defaults, so the patch is laid over complete
  // settings. Older keys in a patch, such as `skipPlaceName`, therefore change nothing.
  const { bookSettings = sanitizeBookSettings(), practiceSettings = sanitizePracticeSettings() } = stored;
  const change = asRecord(patch);
  // Normalised again because the patch is unchecked. The spread goes one level deep, so a patch
  // with `shortcutKeys` or `walkmanSettings` replaces that whole object, and its missing entries
  // return to the defaults rather than to the stored values.
  return normalizeLearnSettings({
    ...stored,
    ...wholeSections(change),
    isNew: true,
    bookSettings: { ...bookSettings, ...asRecord(change.bookSettings) },
    practiceSettings: { ...practiceSettings, ...asRecord(change.practiceSettings) },
  }) as FullLearnSettings;
}

/**
 * Calls the sanitizers instead of handing out the shared default objects, so each caller gets new
 * ones.
 */
export const createDefaultLearnSettings = (): Required<LearnSettings> => ({
  isNew: true,
  activeCourseMap: {},
  wordLookupRecentWords: [],
  userInfoDialogAutoShownMap: {},
  bookSettings: sanitizeBookSettings(),
  practiceSettings: sanitizePracticeSettings(),
});

/** Whether the stored settings have to be saved again in their normal form. */
export const needsRewriting = (stored: unknown, normal: LearnSettings): boolean =>
  JSON.stringify(isRecord(stored) ? stored : {}) !== JSON.stringify(normal);
