/*
 * Checks the settings store and the learn-settings document beneath it against the storage layer,
 * with device faults made by replacing methods of IndexedDB. The first group calls the functions
 * that update, read and announce the document, and covers writes that overlap, fail or come after
 * a sign-out. The second group acts through the store and then compares its fields with the stored
 * document, since the two use different names and can be out of step while a read is under way.
 * Store, waiting changes and disk outlive a single test, so they are reset before each one.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { storage } from '@/app/storage';
import {
  DEFAULT_BOOK_SETTINGS,
  DEFAULT_BOOK_SHORTCUT_KEYS,
  DEFAULT_WALKMAN_SETTINGS,
  type LearnSettings,
} from './learnSettings';
import {
  announceLearnSettings,
  forgetLearnSettingsChanges,
  onLearnSettingsUpdate,
  readLearnSettings,
  updateLearnSettings,
} from './updateLearnSettings';
import { useSettingsStore } from './useSettingsStore';

const settings = () => useSettingsStore.getState();
const stored = () => storage.get<LearnSettings>('learn_settings');

const log = vi.spyOn(console, 'error').mockImplementation(() => {});
beforeEach(async () => {
  settings().forgetSettings();
  // Drops changes that wait for a retry before the storage is emptied; otherwise one could be
  // written into the next test's empty storage.
  await forgetLearnSettingsChanges();
  await storage.clear();
  log.mockClear();
});
afterEach(() => void vi.useRealTimers());

/** The disk fails until the returned function is called. */
function refuse(operation: 'get' | 'put'): () => void {
  const refusal = vi.spyOn(IDBObjectStore.prototype, operation).mockImplementation(() => {
    throw new Error('no answer');
  });
  return () => refusal.mockRestore();
}

describe('the settings document', () => {
  it('loses nothing when many write at once', async () => {
    // Each updater adds its own key to the map it is given. If two of them got the same document,
    // the later write would erase the earlier key and fewer than 20 would remain.
    await Promise.all([
      ...Array.from({ length: 20 }, (_, index) =>
        updateLearnSettings((current) => ({
          ...current,
          userInfoDialogAutoShownMap: { ...current.userInfoDialogAutoShownMap, [index]: true },
        })),
      ),
      updateLearnSettings({ bookSettings: { keyboardVolume: 10 } }),
      updateLearnSettings({ bookSettings: { effectSound: false } }),
      updateLearnSettings({ wordLookupRecentWords: ['cat'] }),
    ]);
    const document = await stored();
    expect(Object.keys(document?.userInfoDialogAutoShownMap ?? {})).toHaveLength(20);
    expect(document).toMatchObject({
      wordLookupRecentWords: ['cat'],
      bookSettings: { keyboardVolume: 10, effectSound: false },
    });
  });

  it('loses no change that comes while another is being written', async () => {
    const { put } = IDBObjectStore.prototype;
    let late: Promise<boolean> | undefined;
    const writing = vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(function (
      this: IDBObjectStore,
      ...given
    ) {
      // Starts the second update from inside the first write. `??=` keeps it to one, since the
      // second update's own write passes through here too.
      late ??= updateLearnSettings({ wordLookupRecentWords: ['late'] });
      return put.apply(this, given);
    });
    await updateLearnSettings({ bookSettings: { keyboardVolume: 10 } });
    await late;
    writing.mockRestore();
    expect(await stored()).toMatchObject({ wordLookupRecentWords: ['late'], bookSettings: { keyboardVolume: 10 } });
  });

  it.each(['get', 'put'] as const)(
    'outlasts a device that refuses to %s, and takes the change later',
    async (operation) => {
      await updateLearnSettings({ bookSettings: { keyboardVolume: 10 } });
      // Only these two are faked, so that the retry waits for the test while other timers run on.
      vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
      const accept = refuse(operation);
      expect(await updateLearnSettings({ bookSettings: { effectSound: false } })).toBe(false);
      // Without a readable document there is nothing to add the change to, hence null. If just
      // writing fails, the read already includes the waiting change.
      expect(await readLearnSettings()).toEqual(
        operation === 'get'
          ? null
          : expect.objectContaining({ bookSettings: expect.objectContaining({ effectSound: false }) }),
      );
      accept();
      // The disk works again, but no retry has run yet: `effectSound` still has its default, true.
      expect(await stored()).toMatchObject({ bookSettings: { keyboardVolume: 10, effectSound: true } });
      vi.advanceTimersByTime(1000);
      await readLearnSettings();
      expect(await stored()).toMatchObject({ bookSettings: { keyboardVolume: 10, effectSound: false } });
    },
  );

  it('is not held up by a change that fails', async () => {
    const broken = updateLearnSettings(() => {
      throw new Error('a bug');
    });
    // `Promise.all` would reject if the failing update did, so this also shows that its promise
    // resolves.
    await Promise.all([broken, updateLearnSettings({ wordLookupRecentWords: ['cat'] })]);
    expect(await stored()).toMatchObject({ wordLookupRecentWords: ['cat'] });
  });

  it('of a learner who signed out takes no late change', async () => {
    const accept = refuse('put');
    await updateLearnSettings({ wordLookupRecentWords: ['mine'] });
    await forgetLearnSettingsChanges();
    accept();
    // An empty document means that nothing is stored; null would mean that the device gave no
    // answer.
    expect(await readLearnSettings()).toEqual({});
  });

  it('is announced to everybody who follows it, also after one who fails', () => {
    vi.spyOn(console, 'error').mockReturnValue();
    const calls: string[] = [];
    globalThis.__learnSettingsUpdateCallbacks = 'not a list' as never;
    const leave = onLearnSettingsUpdate(() => {
      calls.push('first');
      // Leaves during its own call, which must not make the announcement skip the next follower.
      leave();
      throw new Error('broken');
    });
    onLearnSettingsUpdate(() => calls.push('second'));
    announceLearnSettings();
    announceLearnSettings();
    expect(calls).toEqual(['first', 'second', 'second']);
  });
});

describe('the settings', () => {
  it('of a new learner are the initial ones, also after another one, and nothing is stored for them', async () => {
    await updateLearnSettings({ bookSettings: { pronunciationRate: 2 } });
    await settings().loadSettings();
    await storage.clear(); // the other one's settings were put away
    await storage.set('@app_settings', { former: true });
    await settings().loadSettings();
    expect(settings()).toMatchObject({
      isLoaded: true,
      showErrorTip: DEFAULT_BOOK_SETTINGS.autoShowAnswer,
      pronunciationRate: DEFAULT_BOOK_SETTINGS.pronunciationRate,
      shortcutKeys: DEFAULT_BOOK_SHORTCUT_KEYS,
    });
    // Loading removes the value under the former key and writes no defaults, so no key remains.
    expect(await storage.getAllKeys()).toEqual([]);
  });

  it('store just what was tapped', async () => {
    await settings().loadSettings();
    await settings().toggleFullscreen();
    await settings().updateSetting('sidebarCollapsed', true);
    await settings().setWordColor('chartreuse' as never);
    expect((await stored())?.bookSettings).toEqual({
      ...DEFAULT_BOOK_SETTINGS,
      isFullscreen: true,
      isSidebarCollapsed: true,
      wordColor: 'default',
    });
  });

  it('keep to themselves what has no place in the document', async () => {
    await settings().toggleShowWordsWidth();
    await settings().toggleSetting('typingSoundType');
    expect(settings()).toMatchObject({ showWordsWidth: false, typingSoundType: 'correct' });
    // `showWordsWidth` has no document key and `typingSoundType` is no boolean, so neither call
    // leads to a write.
    expect(await stored()).toBeNull();
  });

  it('go back to what a new learner has', async () => {
    await updateLearnSettings({
      bookSettings: { keyboardVolume: 10, autoShowAnswer: false, matchMode: 'exactCase' },
      practiceSettings: { walkmanSettings: { ...DEFAULT_WALKMAN_SETTINGS, playCount: 9 } },
    });
    await settings().loadSettings();
    expect(settings()).toMatchObject({ keyboardVolume: 10, showErrorTip: false });
    await settings().resetToDefaults();
    // `matchMode` isn't a field of the store, so this holds only because the reset sends the
    // document's defaults and not just the store's fields.
    expect((await stored())?.bookSettings).toEqual(DEFAULT_BOOK_SETTINGS);
    expect((await stored())?.practiceSettings?.walkmanSettings).toEqual(DEFAULT_WALKMAN_SETTINGS);
  });

  it('show the shortcuts that lessons listen to', async () => {
    await settings().updateShortcutKey('sound', 'Ctrl+S');
    await settings().loadSettings();
    await settings().updateShortcutKey('pause', 'F8');
    const chosen = { ...DEFAULT_BOOK_SHORTCUT_KEYS, sound: 'Ctrl+S', pause: 'F8' };
    expect(settings().shortcutKeys).toEqual(chosen);
    expect((await stored())?.bookSettings?.shortcutKeys).toEqual(chosen);
    await settings().resetShortcutKeys();
    expect((await stored())?.bookSettings?.shortcutKeys).toEqual(DEFAULT_BOOK_SHORTCUT_KEYS);
  });

  it('changed while the document is being read stay as the learner wants them', async () => {
    await updateLearnSettings({ bookSettings: { keyboardVolume: 10, effectSound: false } });
    const loading = settings().loadSettings();
    // Runs before the read has ended: the 10 from the disk must not replace 70, while
    // `effectSound` must still come from the disk.
    const saving = settings().setKeyboardVolume(70);
    await Promise.all([loading, saving]);
    expect(settings()).toMatchObject({ keyboardVolume: 70, effectSound: false });
    expect((await stored())?.bookSettings).toMatchObject({ keyboardVolume: 70, effectSound: false });
  });

  it('stay as they are when the device gives no answer', async () => {
    await settings().setKeyboardVolume(70);
    const accept = refuse('get');
    await settings().loadSettings();
    accept();
    expect(settings()).toMatchObject({ isLoaded: true, keyboardVolume: 70 });
  });

  it('of a learner who signed out are gone, even if they were just being read', async () => {
    await settings().setKeyboardVolume(70);
    const loading = settings().loadSettings();
    // Marks the fields as changed after the read began, so the 70 it brings is dropped.
    settings().forgetSettings();
    await loading;
    expect(settings().keyboardVolume).toBe(DEFAULT_BOOK_SETTINGS.keyboardVolume);
    await settings().toggleEffectSound();
    // Just the toggled field is saved. Had the sign-out counted as an unsaved change, the default
    // volume would have replaced 70 here.
    expect((await stored())?.bookSettings).toMatchObject({ keyboardVolume: 70, effectSound: false });
  });
});
