import { AppState } from 'react-native';
import { storage } from '@/app/storage';
import { readAllStored, type Stored, storedKeys } from '@/app/storage/storedValue';
import { asList, asRecord, isRecord } from '@/app/values/values';
import { patch, type RowChanges } from './changes';
import type { Collection } from './collectionCopy';
import type { Row } from './merge';
import { createSaver, jsonText, joinTexts, listText, saveNow, type Writing } from './saving';

// How a collection stands on the disk. An answer is recorded every few seconds, and writing two years of them holds a
// cheap phone up for 40 ms: so each save writes only what differs from what is there.
//
//   K                the whole list; written while it's short, after a download with news, and off the screen
//   K_row_<entry>    one entry that is newer than the list, in a list of its own; [null] when it was removed
//   K_base_<entry>   the same of an entry that was changed since cloud and device last agreed, as it was then
//   K_exchange       how the last exchange with the cloud went
//   K_pending_upload true while changes wait for an upload

/** A list with a text up to so long is always written whole. */
const SHORT_LIST_CHARACTERS = 16_000;

/** What is known of the copy in the cloud. */
type Exchange = {
  /**
   * The installation that has the copy which came down last, null while it's on its way. A browser that was cleared is
   * another installation to the cloud, even when a learner's data come back there, and so is a phone with an old
   * backup.
   */
  downloadedBy: string | null;
  /** An upload has begun, and nobody knows whether it came through. */
  isUploadUnconfirmed: boolean;
  /**
   * The time of the exchange after which device and cloud had the same, and of each unconfirmed upload since. None when the
   * services keep no marks.
   */
  marks: readonly number[];
  /** False when nobody knows what the two have in common: they have never met, or the disk has lost something. */
  hasBase: boolean;
  /** What the cloud had has come to this device, however long ago. */
  hasMetCloud: boolean;
};

/** What is written together with the list, all or nothing. */
export type SyncState = Exchange & {
  /** What each entry that was changed here was like when cloud and device last had the same. */
  changes: RowChanges;
  hasPendingUpload: boolean;
};

/** Each entry that stands by itself, null for one that was removed. */
type Rows = [entry: string, row: Row | null][];

const newSession = () => ({
  isRead: false,
  /** How often the whole list was to be written, and how many of these requests are done. */
  listsAsked: 0,
  listsWritten: 0,
  /** The entries that are newer than the list. */
  newer: new Map<string, Row | null>(),
  /** What stands beside the list, by its key. */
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

  function askForList(): void {
    session.listsAsked += 1;
  }

  /** Texts of whole lists, joined a moment before they are written: with two years of data each step takes long. */
  const joined = new WeakMap<readonly Entry[], string>();

  function wholeText(list: readonly Entry[]): string {
    const text = joined.get(list) ?? joinTexts(list);
    joined.delete(list);
    return text;
  }

  /** The entries that stand beside the list, by their keys. */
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
    // `rowCount` tells when the disk has lost a row: without it, that would count as removed by the learner.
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

  /** Gives false when the device refused; it's tried again later. */
  async function save(): Promise<boolean> {
    const list = entries();
    if (session.newer.size && isShort(list)) askForList();
    if (isListDue()) joined.set(list, await listText(list));
    return saver.save();
  }

  AppState.addEventListener('change', (state) => {
    if (state === 'active' || !session.newer.size) return;
    askForList();
    void saver.save();
    void saveNow();
  });

  function readable(stored: Stored | undefined): unknown {
    if (stored?.state === 'failed') throw stored.error;
    if (stored?.state === 'damaged') onLoadFailure(stored.error);
    return stored?.state === 'value' ? stored.value : null;
  }

  /** The key of the list, then those beside it. */
  const keysHere = async () => [key, ...(await storedKeys()).filter((name) => name.startsWith(`${key}_`))];

  /** What stands there, whichever version has written it. */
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
    /** Rejects when the device gives no answer. Nothing is written before `take`. */
    async load(): Promise<{ entries: readonly Entry[]; syncState: SyncState }> {
      const here = session;
      const { list, exchange, isFlagged, isDamaged, keysBeside, ...rows } = await readAll();
      const newer = new Map(rows.newer);
      const all = patch(rule, await read(list, isRecord(exchange)), newer);

      // A row that the disk has lost may still be in the cloud: then nobody knows what the two have in common.
      const rowCount = rows.newer.length + rows.base.length;
      const hasAllRows = isRecord(exchange) && (exchange.rowCount ?? rowCount) === rowCount;
      const isWhole = Array.isArray(list) && hasAllRows && !isDamaged;
      const changes: RowChanges = new Map(isWhole ? rows.base : []);
      const {
        downloadedBy = null,
        isUploadUnconfirmed = false,
        marks = [],
        hasBase = !all.length,
        // Earlier versions didn't say.
        hasMetCloud = downloadedBy !== null || (Array.isArray(list) && list.length > 0),
      }: Partial<Exchange> = isWhole ? exchange : {};

      here.newer = newer;
      if (!Array.isArray(list)) here.listsAsked = 1;
      // Rows that were read in today's form needn't be written again; the next save writes or removes all other keys.
      const asRead = rowsByKey(newer, changes);
      here.written = new Map(keysBeside.map((name) => [name, asRead.get(name)]));

      const hasPendingUpload = isFlagged || changes.size > 0;
      const known = { downloadedBy, isUploadUnconfirmed, marks, hasBase, hasMetCloud };
      return { entries: all, syncState: { ...known, changes, hasPendingUpload } };
    },
    /** From here on memory is ahead of the disk. */
    take: () => {
      session.isRead = true;
    },
    note(rows: RowChanges): void {
      for (const [entry, row] of rows) session.newer.set(entry, row);
    },
    /** All entries are new. */
    noteAll: askForList,
    save,
    leave: () => {
      session = newSession();
      saver.leave();
    },
    erase: async () => storage.multiRemove(await keysHere()),
  };
}

/** Earlier versions kept all newer rows in one text, and all changes in another, with what was known of the cloud. */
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
