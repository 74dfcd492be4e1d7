import { AppState } from 'react-native';
import { readAllStored, type Stored } from '@/app/storage/storedValue';
import { createSaver, joinTexts, listText, saveNow } from '@/data/collections/saving';
import { patch, type RowChanges } from './changes';
import type { Collection } from './collectionCopy';
import type { Row } from './merge';

// On the disk a collection stands whole under its key. Writing two years of it holds a cheap phone up for 40 ms, and an
// answer is recorded every few seconds: so what is newer than the list stands beside it, row by row, and the whole list
// is written when the app leaves the screen.

type NewerRow = readonly [key: string, row: Row | null];

export type OnDisk<Entry> = {
  entries: Entry[];
  /** False when there is nothing, or something that can't be read. */
  isWhole: boolean;
  beside: unknown[];
};

const newLife = () => ({
  isRead: false,
  /** How often the whole list was asked for, and up to which of these it has been written. */
  listsAsked: 0,
  listsWritten: 0,
  newer: new Map<string, NewerRow>(),
});

export function keepOnDisk<Entry extends object>(
  { key, rule, read, count, short, onLoadFailure }: Collection<Entry>,
  entries: () => readonly Entry[],
  /** Texts that must stand or fall with the collection. */
  beside: () => readonly (readonly [string, string])[],
) {
  const newerKey = `${key}_newer`;
  let life = newLife();

  const isListDue = (): boolean => life.listsAsked > life.listsWritten;

  function askForList(): void {
    life.listsAsked += 1;
  }

  /** What a whole list on its way to the disk has in it, by the list that was written in place of these rows. */
  const covered = new WeakMap<readonly unknown[], { here: typeof life; rows: NewerRow[]; listsAsked: number }>();

  /** Joining two years takes as long as writing them: it is done a moment before, unless the list changes meanwhile. */
  const joined = new WeakMap<readonly Entry[], string>();

  function wholeText(list: readonly Entry[]): string {
    const text = joined.get(list) ?? joinTexts(list);
    joined.delete(list);
    return text;
  }

  const saver = createSaver(
    newerKey,
    () => {
      if (!life.isRead) return null;
      const rows = [...life.newer.values()];
      if (!isListDue()) return rows;
      const none: NewerRow[] = [];
      covered.set(none, { here: life, rows, listsAsked: life.listsAsked });
      return none;
    },
    () => [...(isListDue() ? [[key, wholeText(entries())] as const] : []), ...beside()],
    (list) => {
      const written = covered.get(list);
      if (written?.here !== life) return;
      life.listsWritten = written.listsAsked;
      for (const row of written.rows) if (life.newer.get(row[0]) === row) life.newer.delete(row[0]);
    },
  );

  /** Gives false when the device refused; it's tried again later. */
  async function save(): Promise<boolean> {
    const list = entries();
    const length = count(list);
    if (length <= short || life.newer.size * 2 > length) askForList();
    if (isListDue()) joined.set(list, await listText(list));
    return saver.save();
  }

  AppState.addEventListener('change', (state) => {
    if (state === 'active' || !life.newer.size) return;
    askForList();
    void saver.save();
    void saveNow();
  });

  function readable(stored: Stored): unknown {
    if (stored.state === 'failed') throw stored.error;
    if (stored.state === 'damaged') onLoadFailure(stored.error);
    return stored.state === 'value' ? stored.value : null;
  }

  return {
    /** Rejects when the device gives no answer. Nothing is written before `take`. */
    async load(keysBeside: readonly string[]): Promise<OnDisk<Entry>> {
      const [list, newer, ...others] = (await readAllStored([key, newerKey, ...keysBeside])).map(readable);
      const entries = await read(list, Array.isArray(newer));
      const rows = Array.isArray(newer) ? (newer as NewerRow[]) : [];
      life.newer = new Map(rows.map((row) => [row[0], row]));
      return {
        entries: rows.length ? [...patch(rule, entries, new Map(rows))] : entries,
        isWhole: Array.isArray(list) && Array.isArray(newer),
        beside: others,
      };
    },
    /** From here on memory is ahead of the disk. */
    take: () => {
      life.isRead = true;
    },
    note(rows: RowChanges): void {
      for (const [rowKey, row] of rows) life.newer.set(rowKey, [rowKey, row]);
    },
    /** All entries are new. */
    noteAll: askForList,
    save,
    leave: () => {
      life = newLife();
    },
    keys: [key, newerKey],
  };
}
