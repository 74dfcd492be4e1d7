import { AppState } from 'react-native';
import { create } from 'zustand';
import { createRetry } from '@/app/values/retry';
import { succeeds } from '@/app/storage/storage';
import { writeTexts } from '@/app/storage/storedValue';
import { forEachInChunks } from '@/app/values/slices';
import { whenIdle } from '@/platform/idle';
import { page } from '@/platform/page';

// Writes collections to the disk. Each record's JSON text is cached, so that a save is quick even for long lists.
//
// Never change a record in place: its cached text would be outdated.

const texts = new WeakMap<object, string>();

const isLarge = (entries: readonly unknown[]) =>
  entries.length > 16 && typeof entries[0] === 'object' && entries[0] !== null;

function makeText(value: object): string {
  if (Array.isArray(value)) return isLarge(value) ? joinTexts(value) : JSON.stringify(value);
  const members = Object.entries(value).filter(([, member]) => member !== undefined);
  const hasLargeMember = members.some(
    ([, member]) => typeof member === 'object' && member !== null && isLarge(Object.values(member)),
  );
  if (!hasLargeMember && !isLarge(members.map(([, member]) => member))) return JSON.stringify(value);
  return `{${members.map(([key, member]) => `${JSON.stringify(key)}:${jsonText(member)}`).join(',')}}`;
}

/** Like JSON.stringify, but cached for each object. */
export function jsonText(value: unknown): string {
  if (typeof value !== 'object' || value === null) return JSON.stringify(value) ?? 'null';
  let text = texts.get(value);
  if (text === undefined) {
    text = makeText(value);
    texts.set(value, text);
  }
  return text;
}

/** Fills the cache of `jsonText` in chunks, so that the app doesn't freeze. */
export const prepareTexts = (records: Iterable<unknown>): Promise<void> => forEachInChunks(records, jsonText);

export function joinTexts(list: readonly unknown[]): string {
  const parts = list.map(jsonText);
  // Adding the brackets after `join` would copy the whole text again.
  parts[0] = `[${parts[0] ?? ''}`;
  parts[parts.length - 1] += ']';
  return parts.join();
}

export async function listTextParts(list: readonly unknown[]): Promise<string[]> {
  await prepareTexts(list);
  return [...list.flatMap((entry, index) => [index ? ',' : '[', jsonText(entry)]), list.length ? ']' : '[]'];
}

export async function listText(list: readonly unknown[]): Promise<string> {
  await prepareTexts(list);
  return joinTexts(list);
}

export type Transaction = {
  texts: readonly (readonly [key: string, text: string])[];
  removedKeys: readonly string[];
  /** Whether the cloud has all of these data too. */
  isInCloud: boolean;
  onSaved(): void;
};

export type Saver = {
  /** Resolves to false if the disk refuses to write. Then the save is retried later. */
  save(): Promise<boolean>;
  forgetRefusal(): void;
};

/** For each collection that the disk refused to write: whether the cloud has all of it. */
const refused = new Map<string, boolean>();

/** Where the learner's latest work is saved. */
export const useKeptPlace = create<{ place: 'device' | 'cloud' | 'nowhere' }>()(() => ({ place: 'device' }));

function noteRefusal(name: string, isInCloud: boolean | null): void {
  if (isInCloud === null) refused.delete(name);
  else refused.set(name, isInCloud);
  const place = !refused.size ? 'device' : [...refused.values()].includes(false) ? 'nowhere' : 'cloud';
  if (place === useKeptPlace.getState().place) return;
  useKeptPlace.setState({ place });
  page.askBeforeLeaving(place === 'nowhere');
}

const waiting = new Set<() => Promise<boolean>>();

/** Several saves in a row cause a single write. */
export function createSaver(name: string, unsavedChanges: () => Transaction | null): Saver {
  let running: Promise<unknown> = Promise.resolve();
  let next: { done: Promise<boolean>; start: () => Promise<boolean> } | undefined;

  const retry = createRetry(() => void save());

  async function write(): Promise<boolean> {
    const transaction = unsavedChanges();
    if (!transaction) return true;
    const { texts, removedKeys, isInCloud, onSaved } = transaction;
    const isSaved =
      texts.length + removedKeys.length === 0 ||
      (await succeeds(`[Storage] Set: ${name}`, () => writeTexts(texts, removedKeys)));
    if (isSaved) onSaved();
    noteRefusal(name, isSaved ? null : isInCloud);
    retry.ended(isSaved);
    return isSaved;
  }

  function schedule() {
    let begin: () => void = () => {};
    const started = new Promise<void>((resolve) => {
      begin = resolve;
    });
    const start = () => {
      begin();
      return done;
    };
    const done = started
      .then(() => running)
      .then(() => {
        next = undefined;
        waiting.delete(start);
        const written = write();
        running = written;
        return written;
      });
    waiting.add(start);
    whenIdle(start);
    return { done, start };
  }

  function save(): Promise<boolean> {
    next ??= schedule();
    return next.done;
  }

  return { save, forgetRefusal: () => noteRefusal(name, null) };
}

/** Writes at once what waits for the app to be idle. */
export const saveNow = (): Promise<unknown> => Promise.all([...waiting].map((start) => start()));

AppState.addEventListener('change', (state) => {
  if (state !== 'active') void saveNow();
});
