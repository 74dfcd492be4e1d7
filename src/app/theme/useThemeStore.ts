/*
 * Keeps the chosen theme mode in memory and in storage. Until `initTheme` has read the stored
 * mode, the mode is "system" and `isHydrated` is false.
 */
import { create } from 'zustand';
import { STORAGE_KEYS } from '@/app/config/constants';
import { storage } from '@/app/storage';

const THEME_MODES = ['system', 'light', 'dark'] as const;
export type ThemeMode = (typeof THEME_MODES)[number];

const FIRST_MODE: ThemeMode = 'system';

type ThemeState = {
  themeMode: ThemeMode;
  isHydrated: boolean;
  initTheme(): Promise<void>;
  setThemeMode(mode: unknown): Promise<void>;
  toggleTheme(): Promise<void>;
};

/**
 * Anything unknown, such as a missing or outdated stored value, becomes "system".
 */
const toThemeMode = (mode: unknown): ThemeMode => THEME_MODES.find((known) => known === mode) ?? FIRST_MODE;

/** Light if the device reports no mode. */
export const resolveThemeMode = (mode: ThemeMode, deviceScheme: string | null | undefined): 'light' | 'dark' =>
  (mode === 'system' ? deviceScheme : mode) === 'dark' ? 'dark' : 'light';

export const useThemeStore = create<ThemeState>()((set, get) => ({
  themeMode: FIRST_MODE,
  isHydrated: false,

  async initTheme() {
    // Remembered before the wait, to tell afterwards whether the mode has changed meanwhile.
    const { themeMode } = get();
    const stored = toThemeMode(await storage.get(STORAGE_KEYS.THEME));
    // Keep a mode that the learner chose while the stored mode was being read.
    set({ themeMode: get().themeMode === themeMode ? stored : get().themeMode, isHydrated: true });
  },

  async setThemeMode(mode) {
    const themeMode = toThemeMode(mode);
    // Set before the write, so that the screen doesn't wait for storage.
    set({ themeMode });
    await storage.set(STORAGE_KEYS.THEME, themeMode);
  },

  // From "system" this goes to "dark", whatever the device shows.
  toggleTheme: () => get().setThemeMode(get().themeMode === 'dark' ? 'light' : 'dark'),
}));
