/*
 * Opens lessons in a browser and checks that what is set in the settings dialog takes effect in
 * the lesson. The dialog is opened over a running lesson, changed by click or key, closed with
 * Escape, and the lesson behind it is then looked at. One test also follows a change into the
 * stored `learn_settings` and through a reload. The others start from settings given at sign-in,
 * so that they know the values they change or rely on.
 */
import type { Locator, Page } from '@playwright/test';
import { SHORTCUT_NAMES } from '../src/app/keys/shortcutNames.ts';
import { DEFAULT_BOOK_SHORTCUT_KEYS, DEFAULT_PRACTICE_SETTINGS } from '../src/app/settings/learnSettings.ts';
import { historySettled } from './journey.ts';
import { expect, storedText, test } from './session.ts';

async function openSettings(page: Page): Promise<Locator> {
  await page.getByRole('button', { name: '学习设置' }).dblclick(); // a double click must not close the dialog again
  const panel = page.getByRole('dialog', { name: '学习设置' });
  await expect(panel.getByRole('tab', { selected: true })).toBeVisible();
  return panel;
}

/**
 * Reads the storage anew at each call, so it can be polled. Without stored book settings it gives
 * an empty object, and a field of it is then undefined instead of an error.
 */
const stored = async (page: Page) => JSON.parse(await storedText(page, 'learn_settings')).bookSettings ?? {};

test('a change in the settings is seen in the lesson behind them, and stays', async ({ page, openSignedIn }) => {
  await openSignedIn('/lesson/unit_airport?coursePackId=lexivo_book1012');
  const field = page.getByRole('textbox', { name: '输入英文' });
  await expect(field).toBeVisible();
  const sizeNow = () => field.evaluate((input) => parseFloat(getComputedStyle(input).fontSize));
  const before = await sizeNow();

  const panel = await openSettings(page);
  await panel.getByRole('tab', { name: '外观与显示' }).click();
  await panel.getByRole('button', { name: '极大' }).click();
  // The new size may reach the field a moment after the click, so it is measured until it has
  // grown.
  await expect.poll(sizeNow).toBeGreaterThan(before);

  await panel.getByRole('tab', { name: '答题设置' }).click();
  await panel.getByRole('switch', { name: '自动下一题' }).click();
  await page.keyboard.press('Escape');
  await expect(panel).toHaveCount(0);
  await expect(field).toBeFocused();

  // The change has to be in the storage before the reload, or the reload could outrun it and bring
  // back the old value.
  await expect.poll(async () => (await stored(page)).autoNextQuestion).toBe(true);
  await historySettled(page, 1);
  await page.reload();
  await openSettings(page);
  // A locator is looked up again at each use, so `panel` also finds the dialog of the reloaded
  // page.
  await panel.getByRole('tab', { name: '答题设置' }).click();
  await expect(panel.getByRole('switch', { name: '自动下一题' })).toBeChecked();
});

test('a voice is heard as it was set, and a shortcut is any key', async ({ page, openSignedIn }) => {
  const bookSettings = { pronunciationRate: 1, shortcutKeys: { ...DEFAULT_BOOK_SHORTCUT_KEYS, pause: 'Ctrl+P' } };
  await openSignedIn('/lesson/unit_airport?coursePackId=lexivo_book1012', { settings: { bookSettings } });
  const panel = await openSettings(page);
  // The wait starts before the key press, since a quick response could otherwise be missed. The
  // space in the address is encoded twice: first to %20, then its percent sign to %25, which makes
  // %2520.
  const sample = page.waitForResponse(/nice%2520to%2520meet/);
  await panel.getByRole('slider', { name: '语速' }).press('ArrowRight');
  expect((await sample).headers()['content-type']).toContain('audio');
  await expect(panel.getByText('1.25x')).toBeVisible();

  await panel.getByRole('tab', { name: '快捷键' }).click();
  await panel.getByRole('button', { name: SHORTCUT_NAMES.pause }).click();
  // This Escape ends the wait for a new key and nothing more: the next line still finds the dialog
  // open and the shortcut at Ctrl+P.
  await page.keyboard.press('Escape');
  await panel.getByRole('button', { name: `${SHORTCUT_NAMES.pause} Ctrl+P` }).click();
  await page.keyboard.press('Control+k');
  await expect(panel.getByRole('button', { name: `${SHORTCUT_NAMES.pause} Ctrl+K` })).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(panel).toHaveCount(0);
  // The new shortcut must work at once, without a reload.
  await page.keyboard.press('Control+k');
  await expect(page.getByRole('dialog', { name: '学习已暂停' })).toBeVisible();
});

test('the pictured keyboard shows who copies the next key, and the finger for it', async ({ page, openSignedIn }) => {
  await page.setViewportSize({ width: 820, height: 1180 });
  await openSignedIn('/lesson/unit_airport?coursePackId=lexivo_book1012', {
    settings: { practiceSettings: { ...DEFAULT_PRACTICE_SETTINGS, mode: 'copy' } },
  });
  await expect(page.locator('#pathA_2')).toBeVisible(); // "airport"
  // The next letter of "airport" is then "i", so the picture for A must give way to the one for I.
  await page.keyboard.type('a');
  await expect(page.locator('#pathI_3')).toBeVisible();
  await expect(page.locator('#pathA_2')).toHaveCount(0);
});
