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

// Every writer of the document comes through here: one after the other, each on what the one before it wrote.

/** A patch, or a function from the stored document to the new one. */
export type LearnSettingsChange = LearnSettingsPatch | ((current: LearnSettings) => LearnSettings);

const turns = createQueue();

/** Changes that have not reached the disk, the oldest first. */
let waiting: LearnSettingsChange[] = [];

/** What is known of the cloud's copy, until that is on the disk. */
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

/** The stored document, or what is left of a damaged one; "failed" when the device gives no answer. */
async function readDocument(): Promise<unknown> {
  const stored = await readStored(KEY);
  if (stored.state === 'damaged') {
    // The newest copy that the cloud may have: what an older one lacks would count as removed, and be deleted there.
    const synced = waitingSynced ?? (await storage.get(SYNCED_LEARN_SETTINGS_KEY));
    const { unconfirmedUpload, unanswered, document } = asRecord(synced);
    return unconfirmedUpload ?? unanswered ?? document; // earlier versions called it `unanswered`
  }
  return stored.state === 'value' ? stored.value : stored.state === 'failed' ? 'failed' : null;
}

/**
 * Lays all waiting changes over the stored document. A document that can't be read is not written over. What is known of
 * the cloud's copy goes in the same write: a disk that has the one without the other takes an older choice for a newer.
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

  if (isWritten) waiting = waiting.slice(changes.length); // more may have come meanwhile
  if (isWritten && waitingSynced === synced) waitingSynced = undefined;
  retry.ended(isWritten);
  return isWritten;
}

/** Gives true once the change is stored; false when the device refused for now: it is kept and tried again. */
export function updateLearnSettings(change: LearnSettingsChange): Promise<boolean> {
  waiting = [...waiting, change];
  return turns.run(writeWaiting);
}

/** The same for what is known of the cloud's copy, with the change that has come from there. */
export function saveSyncedSettings(synced: object, change?: LearnSettingsChange): Promise<boolean> {
  waitingSynced = synced;
  if (change) waiting = [...waiting, change];
  return turns.run(writeWaiting);
}

/**
 * The document as it stands after all changes so far, in its normal form; null when it can't be read.
 * A stored text in an older form is rewritten on the way.
 */
export const readLearnSettings = (): Promise<LearnSettings | null> =>
  turns.run(async () => {
    const stored = await readDocument();
    if (stored === 'failed') return null;
    const normal = normalizeLearnSettings(stored);
    if (needsRewriting(stored, normal)) await storage.set(KEY, normal);
    return waiting.reduce(apply, normal);
  });

/** Changes of a learner who has signed out must not reach the next one's document. */
export const forgetLearnSettingsChanges = (): Promise<void> =>
  turns.run(async () => {
    retry.giveUp();
    waiting = [];
    waitingSynced = undefined;
  });

/** For whoever takes the document off the disk: a change that had read it before would write it there again. */
export const betweenLearnSettingsChanges = (work: () => Promise<void>): Promise<void> => turns.run(work);

declare global {
  // Whoever holds a copy of the settings adds a function here that reads them again.
  var __learnSettingsUpdateCallbacks: (() => void)[] | undefined;
}

function listeners(): (() => void)[] {
  if (!Array.isArray(globalThis.__learnSettingsUpdateCallbacks)) globalThis.__learnSettingsUpdateCallbacks = [];
  return globalThis.__learnSettingsUpdateCallbacks;
}

/** Joins those who are told of a new document; gives the way out. */
export function onLearnSettingsUpdate(listener: () => void): () => void {
  listeners().push(listener);
  return () => {
    const index = listeners().indexOf(listener);
    if (index >= 0) listeners().splice(index, 1);
  };
}

export function announceLearnSettings(): void {
  // A listener may leave the list while it is being called.
  for (const listener of listeners().slice()) {
    try {
      listener();
    } catch (error) {
      console.error('[LearnSettings] Listener error:', error); // thrown, it would end a sign-in
    }
  }
}
