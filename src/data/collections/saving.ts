import { AppState } from 'react-native';
import { create } from 'zustand';
import { createRetry } from '@/app/values/retry';
import { succeeds } from '@/app/storage/storage';
import { writeTexts } from '@/app/storage/storedValue';
import { forEachInChunks } from '@/app/values/slices';
import { whenIdle } from '@/platform/idle';
import { page } from '@/platform/page';

// A learner's collections are saved whole, and grow for years. What a save costs must be what changed, not what is
// there: the JSON text of each record is made once and remembered with it, and a list's text is joined from these.
// So records in a store are never changed in place; a change makes a new record.

const texts = new WeakMap<object, string>();

/** A list or map whose entries are worth remembering one by one. */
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

/** The same text as JSON.stringify gives; of a record met before at no cost. */
export function jsonText(value: unknown): string {
  if (typeof value !== 'object' || value === null) return JSON.stringify(value) ?? 'null';
  let text = texts.get(value);
  if (text === undefined) {
    text = makeText(value);
    texts.set(value, text);
  }
  return text;
}

/** The first texts of thousands of records take a while: made in slices beforehand, they hold nobody up. */
export const prepareTexts = (records: Iterable<unknown>): Promise<void> => forEachInChunks(records, jsonText);

/** In one piece, brackets too: added afterwards, they would have the megabytes copied once more. */
export function joinTexts(list: readonly unknown[]): string {
  const parts = list.map(jsonText);
  parts[0] = `[${parts[0] ?? ''}`;
  parts[parts.length - 1] += ']';
  return parts.join();
}

/** The text of a list in parts, for whoever needs it in no other way than one after the other. */
export async function listTexts(list: readonly unknown[]): Promise<string[]> {
  await prepareTexts(list);
  return [...list.flatMap((entry, index) => [index ? ',' : '[', jsonText(entry)]), list.length ? ']' : '[]'];
}

export async function listText(list: readonly unknown[]): Promise<string> {
  await prepareTexts(list);
  return joinTexts(list);
}

/** What there is to write at one moment, all or nothing. */
export type Writing = {
  texts: readonly (readonly [key: string, text: string])[];
  /** Keys under which nothing stands any more. */
  emptied: readonly string[];
  /** The cloud has all of it too. */
  isInCloud: boolean;
  onSaved(): void;
};

export type Saver = {
  /** Saves what is due in a moment; gives false when the device refused. */
  save(): Promise<boolean>;
  /** The learner leaves: nothing is due any more. */
  leave(): void;
};

/** The lists that the device refused to write, by name: whether the cloud has them. */
const refused = new Map<string, boolean>();

/** Where the learner's work outlasts the app: on a full device perhaps in the cloud alone. */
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
 * Saves asked for in one go are one write, after the interaction; one write follows another. `due` is asked when its turn
 * has come. It gives null while the store doesn't hold what is on the disk: before its first load, and after a sign-out;
 * then nothing is written.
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

/** Writes everything that still waits for a quiet moment; the app is about to lose the screen. */
export const saveNow = (): Promise<unknown> => Promise.all([...waiting].map((start) => start()));

AppState.addEventListener('change', (state) => {
  if (state !== 'active') void saveNow();
});
