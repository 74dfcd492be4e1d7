/*
 * Checks how stored settings of many shapes are read, cleaned and patched, through the functions
 * of learnSettings alone. The first two groups feed raw documents or sections to the normalising
 * functions and compare the outcome with the expected form, mostly written as the defaults plus
 * some differences. The last group builds one shared document by a patch onto nothing, then
 * patches it further to show which parts merge by field and which are replaced whole.
 */
import { describe, expect, it } from 'vitest';
import {
  createDefaultLearnSettings,
  DEFAULT_BOOK_SETTINGS,
  DEFAULT_BOOK_SHORTCUT_KEYS,
  DEFAULT_PRACTICE_SETTINGS,
  DEFAULT_WALKMAN_SETTINGS,
  MAX_RECENT_WORDS,
  mergeLearnSettingsPatch,
  normalizeLearnSettings,
  sanitizeBookSettings,
  sanitizePracticeSettings,
  sanitizeWalkmanSettings,
  WALKMAN_LIMITS,
} from './learnSettings';

const LETTERS = 'abcdefghijklmnopqrstuvwxyz';
/**
 * What a document gains as soon as it has the `isNew` key, even with the value false.
 */
const preferences = { isNew: true, bookSettings: DEFAULT_BOOK_SETTINGS, practiceSettings: DEFAULT_PRACTICE_SETTINGS };

describe('a stored document', () => {
  it.each([
    [null, {}],
    [[], {}],
    [{ bookSettings: { keyboardVolume: 80 }, other: 1 }, {}],
    [{ isNew: false }, preferences],
    [
      { userInfoDialogAutoShownMap: 'x', activeCourseMap: { a: 1 } },
      { activeCourseMap: { a: 1 }, userInfoDialogAutoShownMap: {} },
    ],
    [{ wordLookupRecentWords: [' apple', 'apple', '', null, 'March'] }, { wordLookupRecentWords: ['apple', 'March'] }],
    [{ wordLookupRecentWords: [...LETTERS] }, { wordLookupRecentWords: [...LETTERS].slice(0, MAX_RECENT_WORDS) }],
  ])('%o is read as %o', (stored, normal) => {
    const result = normalizeLearnSettings(stored);
    expect(result).toEqual(normal);
    // A second pass must change nothing, not even the order of keys, which toEqual ignores.
    // needsRewriting compares JSON text, so an unstable form would be saved again at each read.
    expect(JSON.stringify(normalizeLearnSettings(result))).toBe(JSON.stringify(result));
  });

  it('always has its sections in one order', () => {
    const { isNew, bookSettings, ...others } = createDefaultLearnSettings();
    // `isNew` and `bookSettings` swap ends here, so the order expected below can come only from
    // the normalising code, not from the input.
    const shuffled = { bookSettings, ...others, isNew };
    expect(Object.keys(normalizeLearnSettings(shuffled))).toEqual([
      'activeCourseMap',
      'wordLookupRecentWords',
      'userInfoDialogAutoShownMap',
      'isNew',
      'bookSettings',
      'practiceSettings',
    ]);
  });
});

describe('lesson preferences', () => {
  // Each row gives a stored section and only its differences from the defaults. An empty object
  // means that all of the stored values gave way to defaults. `gone` is missing from the first
  // result because unlisted keys aren't copied.
  it.each([
    ['an unknown kind of value', { keyboardVolume: 'loud', gone: 1 }, { keyboardVolume: 'loud' }],
    ['a colour with spaces', { wordColor: ' brandPurple ' }, { wordColor: 'brandPurple' }],
    ['a colour in other letters', { wordColor: 'BrandPurple' }, {}],
    ['a style that is gone', { answerCompletionEffectStyle: 'TrophyCup', answerHintViewMode: 0 }, {}],
    ['an effect switch', { answerCorrectEffectEnabled: 0 }, { answerCorrectEffectEnabled: false }],
    ['the old place-name switch', { skipPlaceName: 1 }, { skipBritishPlaceName: true }],
    [
      'both place-name switches',
      { skipPlaceName: true, skipChinesePlaceName: false },
      { skipChinesePlaceName: false, skipBritishPlaceName: true },
    ],
    [
      'the old list of displays',
      { otherMode: [' withKeyboard'] },
      { withPhonetic: false, withExplanation: false, withKeyboard: true },
    ],
    [
      'a display flag beside the old list',
      { withPhonetic: 0, otherMode: ['withPhonetic'] },
      { withPhonetic: false, withExplanation: false, withKeyboard: false },
    ],
    [
      'shortcuts of any action',
      { shortcutKeys: { sound: 'F1', extra: 'F2' } },
      { shortcutKeys: { ...DEFAULT_BOOK_SHORTCUT_KEYS, sound: 'F1', extra: 'F2' } },
    ],
    [
      'the former default shortcuts',
      { shortcutKeys: { sound: 'Ctrl+S', answer: 'Ctrl+A', pause: 'F8', previous: 'Ctrl+Left', skip: 'Ctrl+Right' } },
      { shortcutKeys: { ...DEFAULT_BOOK_SHORTCUT_KEYS, pause: 'F8' } },
    ],
    [
      'one of these that was chosen since',
      { shortcutKeys: { sound: 'Ctrl+S' } },
      { shortcutKeys: { ...DEFAULT_BOOK_SHORTCUT_KEYS, sound: 'Ctrl+S' } },
    ],
    ['shortcuts that no key stands for', { shortcutKeys: { sound: 5, pause: null, sideAnswer: ' = ' } }, {}],
  ])('from %s', (_from, stored, changes) => {
    expect(sanitizeBookSettings(stored)).toEqual({ ...DEFAULT_BOOK_SETTINGS, ...changes });
  });

  it.each([
    [
      { playCount: 0, repeatIntervalMs: 1, sentenceIntervalMs: 60_000 },
      {
        repeatIntervalMs: WALKMAN_LIMITS.repeatIntervalMs.min,
        sentenceIntervalMs: WALKMAN_LIMITS.sentenceIntervalMs.max,
      },
    ],
    [
      { playCount: '5', shuffle: 1, showText: 'no' },
      { playCount: 5, shuffle: true },
    ],
    [
      { playCount: 1000, showText: false, completionBehavior: 'stop' },
      { playCount: WALKMAN_LIMITS.playCount.max, showText: false },
    ],
    [
      { playCount: 2.5, completionBehavior: 'nextLesson' },
      { playCount: 2.5, completionBehavior: 'nextLesson' },
    ],
  ])('keep the walkman within its limits: %o', (stored, changes) => {
    // A playCount of 0 counts as not set and gives the default 3, while an interval of 1 ms is
    // raised to 200 and one of 60,000 ms lowered to 8000. The text 'no' isn't a boolean, so
    // showText stays true.
    expect(sanitizeWalkmanSettings(stored)).toEqual({ ...DEFAULT_WALKMAN_SETTINGS, ...changes });
  });

  it('keep practice choices that this release does not know', () => {
    // `newer` survives here, though an unlisted key in the book settings would be dropped.
    expect(sanitizePracticeSettings({ newer: 1, mode: 'copy', walkmanSettings: [] })).toEqual({
      ...DEFAULT_PRACTICE_SETTINGS,
      mode: 'copy',
      newer: 1,
    });
  });
});

describe('a change', () => {
  const stored = mergeLearnSettingsPatch(null, {
    activeCourseMap: { pack: { courseId: 'a', savedAt: 1, courseType: 'word' } },
    bookSettings: { keyboardVolume: 10, shortcutKeys: { sound: 'Ctrl+A' } },
    practiceSettings: { mode: 'copy', walkmanSettings: { playCount: 5 } },
  });

  it('creates the whole document when there is none', () => {
    expect(mergeLearnSettingsPatch(null, { activeCourseMap: {} })).toEqual({ activeCourseMap: {}, ...preferences });
    expect(mergeLearnSettingsPatch({ activeCourseMap: {} }, 'nonsense')).toEqual({
      activeCourseMap: {},
      ...preferences,
    });
    // The empty `otherMode` turns no display off: the patch lands on complete settings, whose own
    // flags take precedence over the old list.
    expect(mergeLearnSettingsPatch(null, { bookSettings: { otherMode: [] } })).toEqual(preferences);
  });

  it('leaves alone what it does not name', () => {
    // `skipPlaceName` has no effect, since the stored document already has both newer keys.
    const changed = mergeLearnSettingsPatch(stored, { bookSettings: { effectSound: false, skipPlaceName: true } });
    expect(changed).toEqual({ ...stored, bookSettings: { ...stored.bookSettings, effectSound: false } });
    // The merge must build new objects, because the tests of this group share `stored`.
    expect(stored.bookSettings.effectSound).toBe(true);
  });

  it('replaces maps, shortcuts and the walkman whole', () => {
    const changed = mergeLearnSettingsPatch(stored, {
      activeCourseMap: { other: 1 },
      bookSettings: { shortcutKeys: { pause: 'Ctrl+S' } },
      practiceSettings: { walkmanSettings: { shuffle: true } },
    });
    expect(changed.activeCourseMap).toEqual({ other: 1 });
    // The stored sound key Ctrl+A isn't carried over, so `sound` is back at its default.
    expect(changed.bookSettings.shortcutKeys).toEqual({ ...DEFAULT_BOOK_SHORTCUT_KEYS, pause: 'Ctrl+S' });
    // `mode` survives the field-by-field merge, but playCount returns from 5 to 3.
    expect(changed.practiceSettings).toEqual({
      ...DEFAULT_PRACTICE_SETTINGS,
      mode: 'copy',
      walkmanSettings: { ...DEFAULT_WALKMAN_SETTINGS, shuffle: true },
    });
  });
});
