/*
 * Checks the settings that useLearnSettings holds in memory against the stored document that
 * readLearnSettings returns. The tests load the settings, change them, and then look at one side
 * or both after a save, a second load, the loss of the screen or a sign-out.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { DEFAULT_BOOK_SETTINGS } from './learnSettings';
import { readLearnSettings, updateLearnSettings } from './updateLearnSettings';
import {
  updateBookSettings,
  forgetLearnSettings,
  loadLearnSettings,
  saveLearnSettings,
  updatePracticeSettings,
  useLearnSettings,
} from './useLearnSettings';
import { useSettingsStore } from './useSettingsStore';

const book = () => useLearnSettings.getState().bookSettings;
const storedBook = async () => (await readLearnSettings())?.bookSettings;

afterEach(() => {
  // Drops changes that still wait, so they can't reach the next test.
  forgetLearnSettings();
  vi.useRealTimers();
});

it('a slider that moves is in memory at once, and on the disk with its last value alone', async () => {
  await loadLearnSettings();
  // Counts real writes to IndexedDB: the loop makes eleven changes, from 50 to 150, and a single
  // `put` may follow.
  const put = vi.spyOn(IDBObjectStore.prototype, 'put');
  for (let volume = 50; volume <= 150; volume += 10) updateBookSettings({ keyboardVolume: volume });
  expect(book().keyboardVolume).toBe(150);
  expect(put).not.toHaveBeenCalled();
  await saveLearnSettings();
  expect(put).toHaveBeenCalledTimes(1);
  expect(await storedBook()).toMatchObject({ keyboardVolume: 150 });
});

it('only what changed is written, and what others wrote meanwhile comes along', async () => {
  await loadLearnSettings();
  updatePracticeSettings({ mode: 'copy' });
  // Goes past the store in memory. If saving wrote the whole section instead of `mode` alone, its
  // older 'easy' would overwrite 'hard' here.
  await updateLearnSettings({ bookSettings: { effectSound: false }, practiceSettings: { sentenceDifficulty: 'hard' } });
  await saveLearnSettings();
  await vi.waitFor(() => expect(book().effectSound).toBe(false));
  expect(useLearnSettings.getState().practiceSettings).toMatchObject({ mode: 'copy', sentenceDifficulty: 'hard' });
});

it('the next lesson has what was chosen on the settings page since the last one', async () => {
  await loadLearnSettings();
  await useSettingsStore.getState().setWordColor('brandPurple');
  await loadLearnSettings();
  expect(book().wordColor).toBe('brandPurple');
});

it('a change that waits to be saved is not undone by reading the document again', async () => {
  await loadLearnSettings();
  updateBookSettings({ keyboardVolume: 70 });
  const saving = saveLearnSettings();
  // Made while the save of 70 is under way; the pause below gives a late reading of the document
  // time to arrive.
  updateBookSettings({ keyboardVolume: 80 });
  await saving;
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(book().keyboardVolume).toBe(80);
});

it('a change that waits to be saved is written when the app loses the screen, where timers stand still', async () => {
  await loadLearnSettings();
  // Nothing advances the faked setTimeout, so the change can't be saved by a timer that runs out.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  updateBookSettings({ keyboardVolume: 65 });
  vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden');
  document.dispatchEvent(new Event('visibilitychange'));
  expect(await storedBook()).toMatchObject({ keyboardVolume: 65 });
});

it('what a learner changed just before signing out is not the next one’s', async () => {
  await loadLearnSettings();
  const before = await storedBook();
  updateBookSettings({ keyboardVolume: 55 });
  forgetLearnSettings();
  // Real time passes here, so that a delayed save that is still pending would show.
  await new Promise((resolve) => setTimeout(resolve, 300));
  expect(await storedBook()).toEqual(before);
  expect(book().keyboardVolume).toBe(DEFAULT_BOOK_SETTINGS.keyboardVolume);
});
