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

/** Fields to merge into the stored document, or a function that makes the new document. */
export type LearnSettingsChange = LearnSettingsPatch | ((current: LearnSettings) => LearnSettings);

/** A queue, so that no change of the settings overwrites another. */
const turns = createQueue();

let unsavedChanges: LearnSettingsChange[] = [];

/** The cloud's settings at the last synchronisation, until they are saved on the device. */
let unsavedCloudCopy: object | undefined;

const retry = createRetry(() => void turns.run(writeUnsaved));

function apply(current: LearnSettings, change: LearnSettingsChange): LearnSettings {
  if (typeof change !== 'function') return mergeLearnSettingsPatch(current, change);
  try {
    return change(current);
  } catch (error) {
    console.error('[LearnSettings] Change error:', error); // a failed change must not block other changes
    return current;
  }
}

/** Returns "failed" if the device can't read the settings. */
async function readDocument(): Promise<unknown> {
  const stored = await readStored(KEY);
  if (stored.state === 'damaged') {
    // Replaces damaged settings with those that the device last sent to the cloud or got from it.
    const synced = unsavedCloudCopy ?? (await storage.get(SYNCED_LEARN_SETTINGS_KEY));
    const { unconfirmedUpload, document } = asRecord(synced);
    return unconfirmedUpload ?? document;
  }
  return stored.state === 'value' ? stored.value : stored.state === 'failed' ? 'failed' : null;
}

/** Saves the settings on the device, with a copy of the cloud's: the next synchronisation compares the two. */
async function writeUnsaved(): Promise<boolean> {
  if (!unsavedChanges.length && !unsavedCloudCopy) return true;
  const stored = await readDocument();
  const [changes, synced] = [unsavedChanges, unsavedCloudCopy];
  const isWritten =
    stored !== 'failed' &&
    (await storage.multiSet([
      [KEY, changes.reduce(apply, normalizeLearnSettings(stored))],
      ...(synced ? [[SYNCED_LEARN_SETTINGS_KEY, synced] as const] : []),
    ]));

  if (isWritten) unsavedChanges = unsavedChanges.slice(changes.length); // keep changes that were added meanwhile
  if (isWritten && unsavedCloudCopy === synced) unsavedCloudCopy = undefined;
  retry.ended(isWritten);
  return isWritten;
}

/** Resolves to false if saving has failed and will be retried. */
export function updateLearnSettings(change: LearnSettingsChange): Promise<boolean> {
  unsavedChanges = [...unsavedChanges, change];
  return turns.run(writeUnsaved);
}

/** `synced` records what the cloud has, and `change` merges downloaded settings into the learner's. */
export function saveSyncedSettings(synced: object, change?: LearnSettingsChange): Promise<boolean> {
  unsavedCloudCopy = synced;
  if (change) unsavedChanges = [...unsavedChanges, change];
  return turns.run(writeUnsaved);
}

/** Returns null if the settings can't be read. */
export const readLearnSettings = (): Promise<LearnSettings | null> =>
  turns.run(async () => {
    const stored = await readDocument();
    if (stored === 'failed') return null;
    const normal = normalizeLearnSettings(stored);
    if (needsRewriting(stored, normal)) await storage.set(KEY, normal);
    return unsavedChanges.reduce(apply, normal);
  });

/** Unsaved changes must not reach the next learner's settings. */
export const forgetLearnSettingsChanges = (): Promise<void> =>
  turns.run(async () => {
    retry.giveUp();
    unsavedChanges = [];
    unsavedCloudCopy = undefined;
  });

/** Lets `work` delete the settings while no change is being saved, since a saved change would bring them back. */
export const betweenLearnSettingsChanges = (work: () => Promise<void>): Promise<void> => turns.run(work);

declare global {
  // Stores with a copy of the settings read them again after each change.
  var __learnSettingsUpdateCallbacks: (() => void)[] | undefined;
}

function listeners(): (() => void)[] {
  if (!Array.isArray(globalThis.__learnSettingsUpdateCallbacks)) globalThis.__learnSettingsUpdateCallbacks = [];
  return globalThis.__learnSettingsUpdateCallbacks;
}

export function onLearnSettingsUpdate(listener: () => void): () => void {
  listeners().push(listener);
  return () => {
    const index = listeners().indexOf(listener);
    if (index >= 0) listeners().splice(index, 1);
  };
}

export function announceLearnSettings(): void {
  // A copy of the list, since a listener can remove itself.
  for (const listener of listeners().slice()) {
    try {
      listener();
    } catch (error) {
      console.error('[LearnSettings] Listener error:', error); // a thrown error could make a sign-in fail
    }
  }
}
