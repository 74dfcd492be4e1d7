import { AppState } from 'react-native';
import { create } from 'zustand';
import { createRetry } from '@/app/values/retry';
import { succeeds } from '@/app/storage/storage';
import { writeTexts } from '@/app/storage/storedValue';
import { forEachInChunks } from '@/app/values/slices';
import { whenIdle } from '@/platform/idle';
import { page } from '@/platform/page';

// A learner's collections grow for years, but a save should only take as long as what has changed. So each record's
// JSON text is made once and cached with the object, and a list's text is joined from these. That's why records in a
// store are never changed in place: a change makes a new record.

const texts = new WeakMap<object, string>();

/** Whether a list or map is so long that the texts of its entries are cached one by one. */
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

/** Fills the cache of `jsonText` in chunks: making the texts of thousands of records at once would freeze the app. */
export const prepareTexts = (records: Iterable<unknown>): Promise<void> => forEachInChunks(records, jsonText);

/** The JSON text of a list, with brackets from the start: adding them afterwards would copy megabytes once more. */
export function joinTexts(list: readonly unknown[]): string {
  const parts = list.map(jsonText);
  parts[0] = `[${parts[0] ?? ''}`;
  parts[parts.length - 1] += ']';
  return parts.join();
}

/** The JSON text of a list in parts, for an upload that sends them one after the other. */
export async function listTexts(list: readonly unknown[]): Promise<string[]> {
  await prepareTexts(list);
  return [...list.flatMap((entry, index) => [index ? ',' : '[', jsonText(entry)]), list.length ? ']' : '[]'];
}

export async function listText(list: readonly unknown[]): Promise<string> {
  await prepareTexts(list);
  return joinTexts(list);
}

/** What one save writes, in a single transaction. */
export type Writing = {
  texts: readonly (readonly [key: string, text: string])[];
  /** Keys to delete. */
  emptied: readonly string[];
  /** Whether the cloud has all of these data too. */
  isInCloud: boolean;
  onSaved(): void;
};

export type Saver = {
  /** Saves soon, once the app is idle; resolves to false when the disk refused to write. */
  save(): Promise<boolean>;
  /** At a sign-out: forgets whether the disk refused to write the learner's data. */
  leave(): void;
};

/** The lists that the disk refused to write, and whether the cloud has them. */
const refused = new Map<string, boolean>();

/** Where the learner's work is saved: on a full disk perhaps only in the cloud, or nowhere. */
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

/**
 * Makes a saver that writes only once for several saves in a row. `due` returns what to write, or null if nothing may
 * be written because the learner's data aren't loaded.
 */
export function createSaver(name: string, due: () => Writing | null): Saver {
  let running: Promise<unknown> = Promise.resolve();
  let next: { done: Promise<boolean>; start: () => Promise<boolean> } | undefined;

  const retry = createRetry(() => void save());

  async function write(): Promise<boolean> {
    const writing = due();
    if (!writing) return true;
    const { texts, emptied, isInCloud, onSaved } = writing;
    const isSaved =
      texts.length + emptied.length === 0 ||
      (await succeeds(`[Storage] Set: ${name}`, () => writeTexts(texts, emptied)));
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

  return { save, leave: () => noteRefusal(name, null) };
}

/** Writes at once what still waits for the app to be idle. Called when the app goes to the background. */
export const saveNow = (): Promise<unknown> => Promise.all([...waiting].map((start) => start()));

AppState.addEventListener('change', (state) => {
  if (state !== 'active') void saveNow();
});
