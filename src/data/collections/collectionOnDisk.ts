import { AppState } from 'react-native';
import { storage } from '@/app/storage';
import { readAllStored, type Stored, storedKeys } from '@/app/storage/storedValue';
import { asList, asRecord, isRecord } from '@/app/values/values';
import { patch, type RowChanges } from './changes';
import type { Collection } from './collectionCopy';
import type { Row } from './merge';
import { createSaver, jsonText, joinTexts, listText, saveNow, type Writing } from './saving';

// Stores a collection on the disk. An answer is recorded every few seconds, and writing two years of them would freeze a
// cheap phone for 40 ms each time: so each save writes only what has changed.
//
// These are the storage keys, where K stands for the collection's own key:
//
//   K                the whole list: written while it's short, after a download, and when the app goes to the background
//   K_row_<entry>    an entry that was changed since the whole list was written, as `[entry]`; `[null]` if it was removed
//   K_base_<entry>   an entry that was changed since device and cloud were last the same, as it was before
//   K_exchange       how the last upload or download went
//   K_pending_upload true while changes wait for an upload

/** Lists whose JSON text is no longer than this are always written whole. */
const SHORT_LIST_CHARACTERS = 16_000;

/** What is known of the cloud's copy. */
type Exchange = {
  /**
   * The installation of the app that made the last download; null while a download is running. A new installation must
   * download the cloud's copy before its first upload.
   */
  downloadedBy: string | null;
  /** An upload has begun, but no reply has come: the cloud may have it or not. */
  isUploadUnconfirmed: boolean;
  /**
   * Version numbers: of the last copy that device and cloud had in common, and of each upload without a reply since.
   * Empty if the cloud doesn't keep version numbers.
   */
  marks: readonly number[];
  /** False when no common copy of device and cloud is known: before the first download, or after the disk lost data. */
  hasBase: boolean;
  /** The cloud's copy was downloaded to this device at least once. */
  hasMetCloud: boolean;
};

/** How far the collection is synchronised with the cloud; saved in one transaction with the collection itself. */
export type SyncState = Exchange & {
  /** Each entry that was changed since device and cloud were last the same, as it was before. */
  changes: RowChanges;
  hasPendingUpload: boolean;
};

/** Entries with a storage key of their own; null for a removed one. */
type Rows = [entry: string, row: Row | null][];

const newSession = () => ({
  isRead: false,
  /** How often a write of the whole list was requested, and how many of these requests are done. */
  listsAsked: 0,
  listsWritten: 0,
  /** Entries that were changed since the whole list was written. */
  newer: new Map<string, Row | null>(),
  /** The stored values by storage key, without the whole list. The next save writes only values that have changed. */
  written: new Map<string, unknown>(),
});

const textOf = (value: unknown): string => (typeof value === 'string' ? value : `[${jsonText(value)}]`);

export function keepOnDisk<Entry extends object>(
  { key, rule, read, onLoadFailure }: Collection<Entry>,
  entries: () => readonly Entry[],
  syncState: () => SyncState,
) {
  const [rowPrefix, basePrefix] = [`${key}_row_`, `${key}_base_`];
  const [exchangeKey, flagKey] = [`${key}_exchange`, `${key}_pending_upload`];
  let session = newSession();

  const isListDue = (): boolean => session.listsAsked > session.listsWritten;

  function writeWholeListNext(): void {
    session.listsAsked += 1;
  }

  /** The JSON texts of whole lists, made before a list is written: doing both at once would freeze the app. */
  const joined = new WeakMap<readonly Entry[], string>();

  function wholeText(list: readonly Entry[]): string {
    const text = joined.get(list) ?? joinTexts(list);
    joined.delete(list);
    return text;
  }

  function rowsByKey(newer: RowChanges, changes: RowChanges): Map<string, unknown> {
    const rows = new Map<string, unknown>();
    for (const [entry, row] of newer) rows.set(rowPrefix + entry, row);
    for (const [entry, row] of changes) rows.set(basePrefix + entry, row);
    return rows;
  }

  function textsBeside(newer: RowChanges): Map<string, unknown> {
    const { changes, hasPendingUpload, downloadedBy, isUploadUnconfirmed, marks, hasBase, hasMetCloud } = syncState();
    const wanted = rowsByKey(newer, changes);
    const exchange: Exchange = { downloadedBy, isUploadUnconfirmed, marks, hasBase, hasMetCloud };
    // `rowCount` shows whether the disk has lost a row, which would otherwise count as removed by the learner.
    wanted.set(exchangeKey, JSON.stringify({ ...exchange, rowCount: wanted.size }));
    return hasPendingUpload ? wanted.set(flagKey, 'true') : wanted;
  }

  function due(): Writing | null {
    const here = session;
    if (!here.isRead) return null;
    const { listsAsked, newer, written } = here;
    const isWhole = isListDue();
    const rows = new Map(newer);
    const wanted = textsBeside(isWhole ? new Map() : rows);
    const changed = [...wanted].filter(([name, value]) => !written.has(name) || written.get(name) !== value);
    const emptied = [...written.keys()].filter((name) => !wanted.has(name));
    return {
      texts: [
        ...(isWhole ? [[key, wholeText(entries())] as const] : []),
        ...changed.map(([name, value]) => [name, textOf(value)] as const),
      ],
      emptied,
      isInCloud: !wanted.has(flagKey),
      onSaved() {
        if (here !== session) return;
        here.written = wanted;
        if (!isWhole) return;
        here.listsWritten = listsAsked;
        for (const [entry, row] of rows) if (newer.get(entry) === row) newer.delete(entry);
      },
    };
  }

  const saver = createSaver(key, due);

  function isShort(list: readonly Entry[]): boolean {
    let room = SHORT_LIST_CHARACTERS;
    for (const { items } of rule.booksOf(list))
      for (const item of items) {
        room -= jsonText(item).length;
        if (room < 0) return false;
      }
    return true;
  }

  /** Resolves to false when the disk refused to write, for example because it's full. The save is retried later. */
  async function save(): Promise<boolean> {
    const list = entries();
    if (session.newer.size && isShort(list)) writeWholeListNext();
    if (isListDue()) joined.set(list, await listText(list));
    return saver.save();
  }

  AppState.addEventListener('change', (state) => {
    if (state === 'active' || !session.newer.size) return;
    writeWholeListNext();
    void saver.save();
    void saveNow();
  });

  function readable(stored: Stored | undefined): unknown {
    if (stored?.state === 'failed') throw stored.error;
    if (stored?.state === 'damaged') onLoadFailure(stored.error);
    return stored?.state === 'value' ? stored.value : null;
  }

  /** All storage keys of this collection; the first one is that of the whole list. */
  const keysHere = async () => [key, ...(await storedKeys()).filter((name) => name.startsWith(`${key}_`))];

  /** Reads the collection in the format of this or any earlier version. */
  async function readAll() {
    const keys = await keysHere();
    const stored = await readAllStored(keys);
    const byKey = new Map(keys.map((name, index) => [name, stored[index]]));
    const valueOf = (name: string) => readable(byKey.get(name));
    const rowsUnder = (prefix: string): Rows =>
      keys.flatMap((name) => {
        const row = name.startsWith(prefix) ? valueOf(name) : null;
        return Array.isArray(row) ? [[name.slice(prefix.length), row[0]]] : [];
      });
    return {
      list: valueOf(key),
      isFlagged: Boolean(valueOf(flagKey)),
      isDamaged: stored.some(({ state }) => state === 'damaged'),
      keysBeside: keys.slice(1),
      ...(readFormer(key, valueOf) ?? {
        newer: rowsUnder(rowPrefix),
        base: rowsUnder(basePrefix),
        exchange: valueOf(exchangeKey),
      }),
    };
  }

  return {
    /** Rejects when the disk can't be read. */
    async load(): Promise<{ entries: readonly Entry[]; syncState: SyncState }> {
      const here = session;
      const { list, exchange, isFlagged, isDamaged, keysBeside, ...rows } = await readAll();
      const newer = new Map(rows.newer);
      const all = patch(rule, await read(list, isRecord(exchange)), newer);

      // If the disk has lost rows, the app forgets what it last exchanged with the cloud: else these rows would count
      // as removed by the learner.
      const rowCount = rows.newer.length + rows.base.length;
      const hasAllRows = isRecord(exchange) && (exchange.rowCount ?? rowCount) === rowCount;
      const isWhole = Array.isArray(list) && hasAllRows && !isDamaged;
      const changes: RowChanges = new Map(isWhole ? rows.base : []);
      const {
        downloadedBy = null,
        isUploadUnconfirmed = false,
        marks = [],
        hasBase = !all.length,
        // Earlier versions didn't store `hasMetCloud`.
        hasMetCloud = downloadedBy !== null || (Array.isArray(list) && list.length > 0),
      }: Partial<Exchange> = isWhole ? exchange : {};

      here.newer = newer;
      if (!Array.isArray(list)) here.listsAsked = 1;
      // Of the rows on the disk, those in today's format needn't be written again; the next save replaces all others.
      const asRead = rowsByKey(newer, changes);
      here.written = new Map(keysBeside.map((name) => [name, asRead.get(name)]));

      const hasPendingUpload = isFlagged || changes.size > 0;
      const known = { downloadedBy, isUploadUnconfirmed, marks, hasBase, hasMetCloud };
      return { entries: all, syncState: { ...known, changes, hasPendingUpload } };
    },
    /** Call this once memory has the loaded data: an earlier save would overwrite the stored list with an empty one. */
    allowSaving: () => {
      session.isRead = true;
    },
    note(rows: RowChanges): void {
      for (const [entry, row] of rows) session.newer.set(entry, row);
    },
    writeWholeListNext,
    save,
    leave: () => {
      session = newSession();
      saver.leave();
    },
    erase: async () => storage.multiRemove(await keysHere()),
  };
}

/** Earlier versions stored all changed rows under one key, and the state of the cloud's copy under another. */
function readFormer(key: string, valueOf: (name: string) => unknown) {
  const [newer, changes] = [valueOf(`${key}_newer`), valueOf(`${key}_changes`)];
  if (!Array.isArray(newer)) return null;
  const { known, rows } = asRecord(changes);
  const { holder = null, isUnanswered = false, hasMet = false } = asRecord(known);
  return {
    newer: newer as Rows,
    base: asList(rows) as Rows,
    exchange: known ? { downloadedBy: holder, isUploadUnconfirmed: isUnanswered, hasBase: hasMet } : null,
  };
}
