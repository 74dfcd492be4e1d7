/*
 * Holds the learner's book settings for the screens and passes changes on to the learn-settings
 * document. One table pairs the store's fields with the document's keys, and two mappers use it to
 * translate in either direction; two more tables generate the setters and toggles. A change gets a
 * number, is shown at once, and is then saved with the other fields changed since the last save.
 * The same numbers let a load that ends late skip fields changed in the meantime. `loadSettings`
 * has to be called for stored values to replace the defaults.
 */
import { create } from 'zustand';
import { STORAGE_KEYS } from '@/app/config/constants';
import { storage } from '@/app/storage';
import {
  type BookSettings,
  DEFAULT_BOOK_SETTINGS,
  DEFAULT_BOOK_SHORTCUT_KEYS,
  DEFAULT_WALKMAN_SETTINGS,
  type LearnSettings,
} from './learnSettings';
import { readLearnSettings, updateLearnSettings } from './updateLearnSettings';

export const PRONUNCIATION_OPTIONS = [
  { value: 'american', label: '美式发音' },
  { value: 'british', label: '英式发音' },
] as const;

/** The store's fields, each with its name in the learn-settings document. */
const DOCUMENT_KEYS = {
  fullscreenEnabled: 'isFullscreen',
  sidebarCollapsed: 'isSidebarCollapsed',
  keyboardSound: 'keyboardSound',
  effectSound: 'effectSound',
  autoPlaySound: 'autoPlaySound',
  autoPlayEnglish: 'autoPlayEnglish',
  typingSoundType: 'typingSoundType',
  keyboardVolume: 'keyboardVolume',
  correctEffectVolume: 'correctEffectVolume',
  errorEffectVolume: 'errorEffectVolume',
  pronunciationVolume: 'pronunciationVolume',
  pronunciationRate: 'pronunciationRate',
  pronunciation: 'pronunciation',
  useSpaceSubmit: 'useSpaceSubmit',
  autoNextQuestion: 'autoNextQuestion',
  showErrorTip: 'autoShowAnswer',
  chineseFontSize: 'chineseFontSize',
  englishFontSize: 'englishFontSize',
  wordFontFamily: 'wordFontFamily',
  wordColor: 'wordColor',
  wordInputStyle: 'wordInputStyle',
  mobileWordFontSize: 'mobileWordFontSize',
  shortcutKeys: 'shortcutKeys',
} as const satisfies Record<string, keyof BookSettings>;

type DocumentKeys = typeof DOCUMENT_KEYS;

export type Settings = { [Field in keyof DocumentKeys]: BookSettings[DocumentKeys[Field]] } & {
  /** Kept in memory only. */
  showWordsWidth: boolean;
};
type Field = keyof Settings;

const MIRRORED = Object.entries(DOCUMENT_KEYS) as [Field, keyof BookSettings][];

/**
 * Leaves out undefined values, so that a partial document can't blank fields: `{ autoShowAnswer:
 * false }` gives just `{ showErrorTip: false }`.
 */
const mapBookSettingsToStore = (book: Partial<BookSettings>): Partial<Settings> =>
  Object.fromEntries(MIRRORED.flatMap(([field, key]) => (book[key] === undefined ? [] : [[field, book[key]]])));

/**
 * Walks the pairs and not `fields`, so a field without a document key, such as `showWordsWidth`,
 * drops out.
 */
const mapStoreToBookSettings = (settings: Settings, fields: readonly Field[]): Partial<BookSettings> =>
  Object.fromEntries(MIRRORED.flatMap(([field, key]) => (fields.includes(field) ? [[key, settings[field]]] : [])));

/**
 * The cast holds as long as the defaults have a value for each paired key.
 */
const initialSettings = (): Settings =>
  ({ ...mapBookSettingsToStore(DEFAULT_BOOK_SETTINGS), showWordsWidth: true }) as Settings;

/**
 * The defaults step in only if the document has no `bookSettings` at all; keys missing from an
 * existing one leave the store's fields as they are.
 */
const settingsOf = ({ bookSettings = DEFAULT_BOOK_SETTINGS }: LearnSettings): Partial<Settings> =>
  mapBookSettingsToStore(bookSettings);

const SETTERS = {
  setKeyboardVolume: 'keyboardVolume',
  setCorrectEffectVolume: 'correctEffectVolume',
  setErrorEffectVolume: 'errorEffectVolume',
  setPronunciationVolume: 'pronunciationVolume',
  setPronunciationRate: 'pronunciationRate',
  setTypingSoundType: 'typingSoundType',
  setPronunciation: 'pronunciation',
  setChineseFontSize: 'chineseFontSize',
  setEnglishFontSize: 'englishFontSize',
  setWordFontFamily: 'wordFontFamily',
  setWordColor: 'wordColor',
  setWordInputStyle: 'wordInputStyle',
  setMobileWordFontSize: 'mobileWordFontSize',
} as const satisfies Record<string, Field>;

/**
 * The type accepts any field, but `toggleSetting` changes booleans only, so an entry for another
 * kind of field would do nothing.
 */
const TOGGLES = {
  toggleFullscreen: 'fullscreenEnabled',
  toggleKeyboardSound: 'keyboardSound',
  toggleEffectSound: 'effectSound',
  toggleAutoPlaySound: 'autoPlaySound',
  toggleAutoPlayEnglish: 'autoPlayEnglish',
  toggleShowWordsWidth: 'showWordsWidth',
  toggleUseSpaceSubmit: 'useSpaceSubmit',
  toggleAutoNextQuestion: 'autoNextQuestion',
  toggleShowErrorTip: 'showErrorTip',
} as const satisfies Record<string, Field>;

type Setters = {
  [Name in keyof typeof SETTERS]: (value: Settings[(typeof SETTERS)[Name]]) => Promise<void>;
};
type Toggles = Record<keyof typeof TOGGLES, () => Promise<void>>;

/**
 * Names are lost in `Object.fromEntries`, so the cast isn't checked: `Actions` must be the type
 * derived from the same table.
 */
const actionsFor = <Actions>(table: Record<string, Field>, actionOf: (field: Field) => unknown) =>
  Object.fromEntries(Object.entries(table).map(([name, field]) => [name, actionOf(field)])) as Actions;

/** Each action resolves once its change is saved, or kept for a retry. */
type SettingsState = Settings &
  Setters &
  Toggles & {
    /** True once the stored settings have been read, or reading them has failed. */
    isLoaded: boolean;
    loadSettings(): Promise<void>;
    /** Saves the fields that have changed since the last save. */
    saveSettings(): Promise<void>;
    updateSetting<Name extends Field>(field: Name, value: Settings[Name]): Promise<void>;
    toggleSetting(field: Field): Promise<void>;
    updateShortcutKey(action: string, text: string): Promise<void>;
    resetShortcutKeys(): Promise<void>;
    resetToDefaults(): Promise<void>;
    /** Returns to the defaults at sign-out, without saving them. */
    forgetSettings(): void;
  };

const NOT_SAVED = '保存设置失败: 稍后会自动重试';

export const useSettingsStore = create<SettingsState>()((set, get) => {
  // Numbers the changes, so that loading doesn't overwrite fields that have changed meanwhile.
  const changedAt = new Map<Field, number>();
  let latest = 0;
  let saved = 0;
  // With `keyboardVolume` changed at 3 and `effectSound` at 5, `changedSince(3)` gives just
  // `effectSound`.
  const changedSince = (number: number) => [...changedAt].flatMap(([field, at]) => (at > number ? [field] : []));

  function change(values: Partial<Settings>): void {
    latest += 1;
    for (const field of Object.keys(values) as Field[]) changedAt.set(field, latest);
    set(values);
  }
  function changeAndSave(values: Partial<Settings>): Promise<void> {
    change(values);
    return get().saveSettings();
  }

  return {
    ...initialSettings(),
    isLoaded: false,

    async loadSettings() {
      // Taken before the read: a field changed at 8 while a read that began at 7 is under way
      // keeps the learner's value.
      const start = latest;
      const document = await readLearnSettings();
      if (!document) console.error('加载设置失败:', '设备没有给出已保存的设置');
      const loaded = document ? settingsOf(document) : {};
      for (const field of changedSince(start)) delete loaded[field];
      set({ ...loaded, isLoaded: true });
      await storage.remove(STORAGE_KEYS.SETTINGS);
    },

    async saveSettings() {
      const bookSettings = mapStoreToBookSettings(get(), changedSince(saved));
      // Set before the wait, so that a change made during the write has a higher number and is
      // picked up by its own save. It isn't taken back on failure, since the update is kept for a
      // retry.
      saved = latest;
      if (Object.keys(bookSettings).length && !(await updateLearnSettings({ bookSettings }))) {
        console.error(NOT_SAVED);
      }
      await storage.remove(STORAGE_KEYS.SETTINGS);
    },

    updateSetting: (field, value) => changeAndSave({ [field]: value }),

    async toggleSetting(field) {
      const value = get()[field];
      if (typeof value === 'boolean') await changeAndSave({ [field]: !value });
    },

    // The map counts as one field, so the other shortcuts are copied along; without them, the new
    // map would hold just this one.
    updateShortcutKey: (action, text) => changeAndSave({ shortcutKeys: { ...get().shortcutKeys, [action]: text } }),
    resetShortcutKeys: () => changeAndSave({ shortcutKeys: { ...DEFAULT_BOOK_SHORTCUT_KEYS } }),
    async resetToDefaults() {
      change(initialSettings());
      saved = latest;
      // Resetting keeps the reading goal, since learners set it on the home page, not among these settings.
      const { homeReadingTargetMinutes: _goal, ...bookSettings } = DEFAULT_BOOK_SETTINGS;
      const practiceSettings = { walkmanSettings: DEFAULT_WALKMAN_SETTINGS };
      if (!(await updateLearnSettings({ bookSettings, practiceSettings }))) console.error(NOT_SAVED);
    },

    forgetSettings() {
      // Gives each field a new number, so that a read still under way can't bring back the former
      // learner's values.
      change(initialSettings());
      // Keeps the defaults from being written over the learner's stored settings by the next save.
      saved = latest;
      set({ isLoaded: false });
    },

    ...actionsFor<Setters>(SETTERS, (field) => (value: never) => get().updateSetting(field, value)),
    ...actionsFor<Toggles>(TOGGLES, (field) => () => get().toggleSetting(field)),
  };
});
