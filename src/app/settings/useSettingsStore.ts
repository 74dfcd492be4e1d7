import { create } from 'zustand';
import { STORAGE_KEYS } from '@/app/config/constants';
import { storage } from '@/app/storage';
import { type BookSettings, DEFAULT_BOOK_SHORTCUT_KEYS, type ShortcutKeys } from './learnSettings';
import { readLearnSettings, updateLearnSettings } from './updateLearnSettings';

// A flat copy of some lesson preferences for the layout and the settings panel. It has no storage of its own:
// it reads them from the learn-settings document and writes the fields that changed back into it.

export const SOUND_TYPE_OPTIONS = [
  { value: 'correct', label: '默认' },
  { value: 'soft', label: '柔和' },
  { value: 'default', label: '点击音效' },
  { value: 'mechanical', label: '机械键盘' },
  { value: 'click', label: '点击音效' },
  { value: 'typewriter', label: '打字机' },
] as const;

export const PRONUNCIATION_OPTIONS = [
  { value: 'american', label: '美式发音' },
  { value: 'british', label: '英式发音' },
] as const;

export const SHORTCUT_KEY_LIST = [
  { key: 'sound', label: '播放发音' },
  { key: 'answer', label: '显示隐藏/答案预览/再来一次' },
  { key: 'mastered', label: '标记内容已经掌握' },
  { key: 'pause', label: '暂停游戏/继续游戏' },
  { key: 'favorite', label: '将内容加入收藏本' },
  { key: 'previous', label: '返回上个问题（只跳过已掌握的题目，不跳过本次游戏中已完成的题目）' },
  { key: 'skip', label: '跳过当前问题（跳过已掌握的题目和本次游戏中已完成的题目）' },
] as const;

const initialSettings = () => ({
  fullscreenEnabled: false,
  sidebarCollapsed: false,
  keyboardSound: true,
  effectSound: true,
  autoPlaySound: true,
  autoPlayEnglish: true,
  typingSoundType: 'correct',
  keyboardVolume: 100,
  correctEffectVolume: 50,
  errorEffectVolume: 50,
  pronunciationVolume: 200,
  pronunciationRate: 1,
  pronunciation: 'american',
  showWordsWidth: true,
  useSpaceSubmit: false,
  autoNextQuestion: false,
  showErrorTip: true,
  chineseFontSize: 28,
  englishFontSize: 36,
  wordFontFamily: 'roboto',
  wordColor: 'default',
  wordInputStyle: 'default',
  mobileWordFontSize: 20,
  shortcutKeys: { ...DEFAULT_BOOK_SHORTCUT_KEYS } as ShortcutKeys,
});

export type Settings = ReturnType<typeof initialSettings>;
type Field = keyof Settings;

/** Fields that stand under another name in the document; null: not there at all. */
const DOCUMENT_KEYS: Partial<Record<Field, keyof BookSettings | null>> = {
  fullscreenEnabled: 'isFullscreen',
  sidebarCollapsed: 'isSidebarCollapsed',
  showErrorTip: 'autoShowAnswer',
  showWordsWidth: null,
};

const MIRRORED: readonly (readonly [Field, keyof BookSettings])[] = (Object.keys(initialSettings()) as Field[]).flatMap(
  (field) => {
    const key = DOCUMENT_KEYS[field];
    return key === null ? [] : [[field, key ?? (field as keyof BookSettings)] as const];
  },
);

const fromBookSettings = (book: Partial<BookSettings>): Partial<Settings> =>
  Object.fromEntries(MIRRORED.flatMap(([field, key]) => (book[key] === undefined ? [] : [[field, book[key]]])));

const toBookSettings = (settings: Settings, fields: ReadonlySet<Field>): Partial<BookSettings> =>
  Object.fromEntries(MIRRORED.flatMap(([field, key]) => (fields.has(field) ? [[key, settings[field]]] : [])));

/** What the shortcuts were before today's defaults: whoever never changed them follows along. */
const OLD_SHORTCUT_KEYS: Partial<ShortcutKeys> = {
  sound: 'Ctrl+S',
  answer: 'Ctrl+A',
  mastered: 'Ctrl+M',
  pause: 'Ctrl+P',
  favorite: 'Ctrl+F',
  previous: 'Ctrl+Left',
  skip: 'Ctrl+Right',
};

function migrateShortcutKeys(given: Partial<ShortcutKeys> = {}): ShortcutKeys {
  const keys: Record<string, string | undefined> = { ...DEFAULT_BOOK_SHORTCUT_KEYS, ...given };
  for (const [action, current] of Object.entries(DEFAULT_BOOK_SHORTCUT_KEYS)) {
    if (keys[action] === OLD_SHORTCUT_KEYS[action]) keys[action] = current;
  }
  return keys as ShortcutKeys;
}

type Setter = (value: unknown) => Promise<void>;
type Toggle = () => Promise<void>;

type SettingsState = Settings & {
  isLoaded: boolean;
  loadSettings(): Promise<void>;
  saveSettings(): Promise<void>;
  updateSetting(field: string, value: unknown): Promise<void>;
  toggleSetting(field: string): Promise<void>;
  updateShortcutKey(action: string, text: string): Promise<void>;
  resetShortcutKeys(): Promise<void>;
  resetToDefaults(): Promise<void>;
  /** Back to the first moment, without a word to the document: the learner has signed out. */
  forgetSettings(): void;
  setKeyboardVolume: Setter;
  setCorrectEffectVolume: Setter;
  setErrorEffectVolume: Setter;
  setPronunciationVolume: Setter;
  setPronunciationRate: Setter;
  setTypingSoundType: Setter;
  setPronunciation: Setter;
  setChineseFontSize: Setter;
  setEnglishFontSize: Setter;
  setWordFontFamily: Setter;
  setWordColor: Setter;
  setWordInputStyle: Setter;
  setMobileWordFontSize: Setter;
  toggleFullscreen: Toggle;
  toggleKeyboardSound: Toggle;
  toggleEffectSound: Toggle;
  toggleAutoPlaySound: Toggle;
  toggleAutoPlayEnglish: Toggle;
  toggleShowWordsWidth: Toggle;
  toggleUseSpaceSubmit: Toggle;
  toggleAutoNextQuestion: Toggle;
  toggleShowErrorTip: Toggle;
};

/** Fields changed here that the document doesn't hold yet. */
const unsaved = new Set<Field>();

export const useSettingsStore = create<SettingsState>()((set, get) => {
  async function change(changes: Partial<Settings>): Promise<void> {
    for (const field of Object.keys(changes) as Field[]) unsaved.add(field);
    set(changes);
    await get().saveSettings();
  }
  const setter =
    (field: Field): Setter =>
    (value) =>
      get().updateSetting(field, value);
  const toggle =
    (field: Field): Toggle =>
    () =>
      get().toggleSetting(field);

  return {
    ...initialSettings(),
    isLoaded: false,

    async loadSettings() {
      const document = await readLearnSettings();
      if (!document) console.error('加载设置失败:', '无法读取设置');
      const loaded = fromBookSettings(document?.bookSettings ?? {});
      if (document) loaded.shortcutKeys = migrateShortcutKeys(loaded.shortcutKeys);
      // What the learner changed while the document was being read is newer than the document.
      for (const field of unsaved) delete loaded[field];
      set({ ...loaded, isLoaded: true });
      await storage.remove(STORAGE_KEYS.SETTINGS);
    },

    async saveSettings() {
      const fields = new Set(unsaved);
      const bookSettings = toBookSettings(get(), fields);
      if (Object.keys(bookSettings).length) await updateLearnSettings({ bookSettings });
      for (const field of fields) unsaved.delete(field);
      await storage.remove(STORAGE_KEYS.SETTINGS);
    },

    updateSetting: (field, value) => change({ [field]: value }),

    async toggleSetting(field) {
      const value = get()[field as Field];
      if (typeof value === 'boolean') await change({ [field]: !value });
    },

    updateShortcutKey: (action, text) => change({ shortcutKeys: { ...get().shortcutKeys, [action]: text } }),
    resetShortcutKeys: () => change({ shortcutKeys: { ...DEFAULT_BOOK_SHORTCUT_KEYS } }),
    resetToDefaults: () => change(initialSettings()),

    forgetSettings() {
      unsaved.clear();
      set({ ...initialSettings(), isLoaded: false });
    },

    setKeyboardVolume: setter('keyboardVolume'),
    setCorrectEffectVolume: setter('correctEffectVolume'),
    setErrorEffectVolume: setter('errorEffectVolume'),
    setPronunciationVolume: setter('pronunciationVolume'),
    setPronunciationRate: setter('pronunciationRate'),
    setTypingSoundType: setter('typingSoundType'),
    setPronunciation: setter('pronunciation'),
    setChineseFontSize: setter('chineseFontSize'),
    setEnglishFontSize: setter('englishFontSize'),
    setWordFontFamily: setter('wordFontFamily'),
    setWordColor: setter('wordColor'),
    setWordInputStyle: setter('wordInputStyle'),
    setMobileWordFontSize: setter('mobileWordFontSize'),
    toggleFullscreen: toggle('fullscreenEnabled'),
    toggleKeyboardSound: toggle('keyboardSound'),
    toggleEffectSound: toggle('effectSound'),
    toggleAutoPlaySound: toggle('autoPlaySound'),
    toggleAutoPlayEnglish: toggle('autoPlayEnglish'),
    toggleShowWordsWidth: toggle('showWordsWidth'),
    toggleUseSpaceSubmit: toggle('useSpaceSubmit'),
    toggleAutoNextQuestion: toggle('autoNextQuestion'),
    toggleShowErrorTip: toggle('showErrorTip'),
  };
});
