import { storage } from '@/app/storage';
import { createRetry } from '@/app/values/retry';
import { readStored } from '@/app/storage/storedValue';
import { createQueue } from '@/app/values/queue';
import { asRecord } from '@/app/values/values';
import {
  LESSON_SETTINGS_STORAGE_KEY as KEY,
  type LearnSettings,
  type LearnSettingsPatch,
  mergeLearnSettingsPatch,
  needsRewriting,
  normalizeLearnSettings,
  SYNCED_LEARN_SETTINGS_KEY,
} from './learnSettings';

/** Fields to merge into the stored document, or a function that makes the new document from it. */
export type LearnSettingsChange = LearnSettingsPatch | ((current: LearnSettings) => LearnSettings);

/** Every change of the settings document goes through this queue, so that none overwrites another. */
const turns = createQueue();

/** Changes that aren't saved yet, the oldest first. */
let waiting: LearnSettingsChange[] = [];

/** The record of the last synchronisation (`SYNCED_LEARN_SETTINGS_KEY`), until it is saved. */
let waitingSynced: object | undefined;

const retry = createRetry(() => void turns.run(writeWaiting));

function apply(current: LearnSettings, change: LearnSettingsChange): LearnSettings {
  if (typeof change !== 'function') return mergeLearnSettingsPatch(current, change);
  try {
    return change(current);
  } catch (error) {
    console.error('[LearnSettings] Change error:', error); // a change that fails must not hold up the others
    return current;
  }
}

/**
 * Reads the stored settings. Returns the device's copy of the last synchronised settings if the stored ones are
 * damaged, and "failed" if the device can't read.
 */
async function readDocument(): Promise<unknown> {
  const stored = await readStored(KEY);
  if (stored.state === 'damaged') {
    // Restore the last upload, even if the cloud hasn't confirmed the upload. The older `document` would look as if the
    // learner had undone the uploaded changes, and the next synchronisation would undo them in the cloud, too.
    const synced = waitingSynced ?? (await storage.get(SYNCED_LEARN_SETTINGS_KEY));
    const { unconfirmedUpload, unanswered, document } = asRecord(synced);
    return unconfirmedUpload ?? unanswered ?? document; // `unanswered` is the name from earlier versions
  }
  return stored.state === 'value' ? stored.value : stored.state === 'failed' ? 'failed' : null;
}

/**
 * Saves the waiting changes and the record of the last synchronisation in one step. The next synchronisation compares
 * the two, and could undo a change if only one of them were saved.
 */
async function writeWaiting(): Promise<boolean> {
  if (!waiting.length && !waitingSynced) return true;
  const stored = await readDocument();
  const [changes, synced] = [waiting, waitingSynced];
  const isWritten =
    stored !== 'failed' &&
    (await storage.multiSet([
      [KEY, changes.reduce(apply, normalizeLearnSettings(stored))],
      ...(synced ? [[SYNCED_LEARN_SETTINGS_KEY, synced] as const] : []),
    ]));

  if (isWritten) waiting = waiting.slice(changes.length); // keep changes that were added meanwhile
  if (isWritten && waitingSynced === synced) waitingSynced = undefined;
  retry.ended(isWritten);
  return isWritten;
}

/** Resolves to true once the change is saved, or to false when saving has failed: the change is then retried later. */
export function updateLearnSettings(change: LearnSettingsChange): Promise<boolean> {
  waiting = [...waiting, change];
  return turns.run(writeWaiting);
}

/** Saves the record of a synchronisation, together with the settings that were downloaded. */
export function saveSyncedSettings(synced: object, change?: LearnSettingsChange): Promise<boolean> {
  waitingSynced = synced;
  if (change) waiting = [...waiting, change];
  return turns.run(writeWaiting);
}

/**
 * The document in its normal form, with all changes so far; null when it can't be read. A document in an older form is
 * saved again.
 */
export const readLearnSettings = (): Promise<LearnSettings | null> =>
  turns.run(async () => {
    const stored = await readDocument();
    if (stored === 'failed') return null;
    const normal = normalizeLearnSettings(stored);
    if (needsRewriting(stored, normal)) await storage.set(KEY, normal);
    return waiting.reduce(apply, normal);
  });

/** Called at sign-out, so that unsaved changes don't reach the next learner's document. */
export const forgetLearnSettingsChanges = (): Promise<void> =>
  turns.run(async () => {
    retry.giveUp();
    waiting = [];
    waitingSynced = undefined;
  });

/**
 * Runs `work`, which deletes the stored settings, while no change of the settings is being saved: saving a change would
 * bring the settings back.
 */
export const betweenLearnSettingsChanges = (work: () => Promise<void>): Promise<void> => turns.run(work);

declare global {
  // Called after a change of the settings, so that each store with a copy of the settings reads them again.
  var __learnSettingsUpdateCallbacks: (() => void)[] | undefined;
}

function listeners(): (() => void)[] {
  if (!Array.isArray(globalThis.__learnSettingsUpdateCallbacks)) globalThis.__learnSettingsUpdateCallbacks = [];
  return globalThis.__learnSettingsUpdateCallbacks;
}

/** Calls the listener after a change of the settings. Returns the function that removes the listener. */
export function onLearnSettingsUpdate(listener: () => void): () => void {
  listeners().push(listener);
  return () => {
    const index = listeners().indexOf(listener);
    if (index >= 0) listeners().splice(index, 1);
  };
}

export function announceLearnSettings(): void {
  // Goes through a copy of the list, since a listener may remove itself while it is called.
  for (const listener of listeners().slice()) {
    try {
      listener();
    } catch (error) {
      console.error('[LearnSettings] Listener error:', error); // if it were thrown, a sign-in could fail
    }
  }
}
