import { storage } from '@/app/storage';
import { readStored } from '@/app/storage/storedValue';
import {
  LESSON_SETTINGS_STORAGE_KEY as KEY,
  type LearnSettings,
  type LearnSettingsPatch,
  mergeLearnSettingsPatch,
  needsRewriting,
  normalizeLearnSettings,
} from './learnSettings';

// Every writer of the document comes through here: one after the other, each on what the one before it wrote.

/** A patch, or a function from the stored document to the new one. */
export type LearnSettingsChange = LearnSettingsPatch | ((current: LearnSettings) => LearnSettings);

const RETRY_DELAYS = [1000, 4000, 15_000, 60_000];

/** Changes that have not reached the disk, the oldest first. */
let waiting: LearnSettingsChange[] = [];
let turn: Promise<unknown> = Promise.resolve();
let retries = 0;
let retryTimer: ReturnType<typeof setTimeout> | undefined;

/** Takes the next turn; whatever the one before it came to is its own affair. */
function inTurn<Result>(work: () => Promise<Result>): Promise<Result> {
  const result = turn.then(work);
  turn = result.catch(() => {});
  return result;
}

const apply = (current: LearnSettings, change: LearnSettingsChange): LearnSettings =>
  typeof change === 'function' ? change(current) : mergeLearnSettingsPatch(current, change);

/** Lays all waiting changes over the stored document. A document that can't be read is not written over. */
async function writeWaiting(): Promise<boolean> {
  if (!waiting.length) return true;
  const stored = await readStored(KEY);
  if (stored.state !== 'failed') {
    const changes = waiting;
    const current = normalizeLearnSettings(stored.state === 'value' ? stored.value : null);
    if (await storage.set(KEY, changes.reduce(apply, current))) {
      waiting = waiting.slice(changes.length);
      retries = 0;
      return true;
    }
  }
  clearTimeout(retryTimer);
  retryTimer = setTimeout(() => void inTurn(writeWaiting), RETRY_DELAYS[retries] ?? RETRY_DELAYS.at(-1));
  retries += 1;
  return false;
}

/** Gives true once the change is stored; false when the device refused for now: it is kept and tried again. */
export function updateLearnSettings(change: LearnSettingsChange): Promise<boolean> {
  waiting = [...waiting, change];
  return inTurn(writeWaiting);
}

/**
 * The document as it stands after all changes so far, in its normal form; null when it can't be read.
 * A stored text in an older form is rewritten on the way.
 */
export function readLearnSettings(): Promise<LearnSettings | null> {
  return inTurn(async () => {
    await writeWaiting();
    const stored = await readStored(KEY);
    if (stored.state === 'failed') return null;
    if (stored.state !== 'value') return waiting.reduce(apply, {});
    const normal = normalizeLearnSettings(stored.value);
    if (needsRewriting(stored.value, normal)) await storage.set(KEY, normal);
    return waiting.reduce(apply, normal);
  });
}

/** Changes of a learner who has signed out must not reach the next one's document. */
export const forgetLearnSettingsChanges = (): Promise<void> =>
  inTurn(async () => {
    clearTimeout(retryTimer);
    waiting = [];
    retries = 0;
  });

declare global {
  // Whoever holds a copy of the settings adds a function here that reads them again.
  var __learnSettingsUpdateCallbacks: (() => void)[] | undefined;
}

/** Joins those who are told of a new document; gives the way out. */
export function onLearnSettingsUpdate(listener: () => void): () => void {
  if (!Array.isArray(globalThis.__learnSettingsUpdateCallbacks)) globalThis.__learnSettingsUpdateCallbacks = [];
  globalThis.__learnSettingsUpdateCallbacks.push(listener);
  return () => {
    const listeners = globalThis.__learnSettingsUpdateCallbacks;
    const index = listeners?.indexOf(listener) ?? -1;
    if (index >= 0) listeners?.splice(index, 1);
  };
}

export function announceLearnSettings(): void {
  // A listener may leave the list while it is being called.
  const listeners = globalThis.__learnSettingsUpdateCallbacks?.slice() ?? [];
  for (const listener of listeners) listener();
}
