/*
 * Checks how the theme is chosen, stored and restored, and that both themes and the waiting page
 * agree on their colours. The store tests go through the real `storage` and start each time from
 * an empty one. The colour tests compare the finished themes with each other and with the text of
 * `public/index.html`.
 */
import { readFileSync } from 'node:fs';
import { beforeEach, describe, expect, it } from 'vitest';
import { storage } from '@/app/storage';
import { keyValueStore } from '@/platform/keyValueStore';
import { darkTheme, lightTheme } from './themes';
import { resolveThemeMode, useThemeStore } from './useThemeStore';

const mode = () => useThemeStore.getState();
// The store lives as long as the module, so both it and the storage must be reset, or one test's
// choice would reach the next.
beforeEach(async () => {
  await storage.clear();
  // `true` replaces the whole state instead of merging into it.
  useThemeStore.setState(useThemeStore.getInitialState(), true);
});

describe('the theme', () => {
  it.each([
    ['system', 'dark', 'dark'],
    ['system', 'light', 'light'],
    ['system', null, 'light'],
    ['dark', 'light', 'dark'],
    ['light', 'dark', 'light'],
  ] as const)('chosen as %s on a device that is %s is %s', (chosen, device, expected) => {
    expect(resolveThemeMode(chosen, device)).toBe(expected);
  });

  it('chosen once is there at the next start', async () => {
    await mode().toggleTheme();
    expect(mode().themeMode).toBe('dark');
    // Stands for a restart: the memory is back at its initial state, while the stored choice
    // remains for `initTheme` to find.
    useThemeStore.setState(useThemeStore.getInitialState(), true);
    await mode().initTheme();
    expect(mode()).toMatchObject({ themeMode: 'dark', isHydrated: true });
    await mode().toggleTheme();
    expect(await storage.get('@app_theme')).toBe('light');
  });

  // Both texts are valid JSON, so they pass the parser and must be turned down as theme modes.
  it.each(['"sepia"', '5'])('is as for somebody new when the stored choice is %s', async (text) => {
    // Written past `storage`, which would encode the text as JSON once more.
    await keyValueStore.set('@app_theme', text);
    await mode().initTheme();
    expect(mode().themeMode).toBe(useThemeStore.getInitialState().themeMode);
  });

  it('takes no unknown choice, and keeps one made while the old one was being read', async () => {
    await mode().setThemeMode('sepia');
    expect(await storage.get('@app_theme')).toBe(useThemeStore.getInitialState().themeMode);
    // The read isn't awaited yet, so 'light' is chosen while it is under way, and its late result
    // must not replace that choice.
    const reading = mode().initTheme();
    void mode().setThemeMode('light');
    await reading;
    expect(mode().themeMode).toBe('light');
  });
});

it('the page that waits for the app has its colours', () => {
  // Capitals make the comparison independent of how the page writes its hex digits, so the
  // patterns below are in capitals too.
  const page = readFileSync('public/index.html', 'utf8').toUpperCase();
  const [light, dark] = [lightTheme.custom.roles, darkTheme.custom.roles];
  // The whole list is compared, so order counts and an extra colour variable fails. `main` is
  // expected once, since both themes share it.
  expect(page.match(/--[A-Z-]+: #\w+/g)).toEqual([
    `--START: ${light.start}`,
    `--MAIN: ${light.main}`,
    `--MAIN-TEXT: ${light.mainText}`,
    `--START: ${dark.start}`,
    `--MAIN-TEXT: ${dark.mainText}`,
  ]);
  // The lookbehind drops the attribute from the match and leaves the colour alone, light before
  // dark.
  expect(page.match(/(?<="THEME-COLOR" CONTENT=")#\w+/g)).toEqual([light.page, dark.page]);
});

/** The paths of all values in the theme, such as "custom.homeLegacy.tips.title". */
const paths = (node: object, path = ''): string[] =>
  Object.entries(node).flatMap(([key, value]) =>
    typeof value === 'object' && !Array.isArray(value) ? paths(value, `${path}${key}.`) : [path + key],
  );

it('both themes have the same colours, save those that belong to one', () => {
  const [light = [], dark = []] = [lightTheme, darkTheme].map(({ colors, custom }) => paths({ colors, custom }));
  const without = (list: string[], other: string[]) => list.filter((path) => !other.includes(path));
  // The light theme also holds the dark contact colours under names that begin with `dark`; these
  // are left out here.
  expect(without(light, dark).filter((path) => !path.startsWith('custom.contactLegacy.dark'))).toEqual([
    'custom.homeLegacy.stats.primary',
    'custom.homeLegacy.stats.warning',
    'custom.homeLegacy.stats.success',
  ]);
  // A colour added to the dark theme alone must be listed here, in the order in which the theme
  // holds it.
  expect(without(dark, light)).toEqual([
    'custom.homeLegacy.goals.completedBg',
    'custom.homeLegacy.goals.pendingBg',
    'custom.contactLegacy.page.bgMid',
    'custom.contactLegacy.card.border',
    'custom.contactLegacy.card.copyBg',
    'custom.contactLegacy.qr.border',
  ]);
  expect(lightTheme.custom.contactLegacy.darkCard.copyBg).toBe(darkTheme.custom.contactLegacy.card.copyBg);
  // In the dark theme these two greens differ on purpose of the test: one can't stand in for the
  // other.
  expect([darkTheme.colors.success, darkTheme.custom.semantic.success]).toEqual(['#4ADE80', '#15803D']);
});
