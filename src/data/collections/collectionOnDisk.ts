import { AppState } from 'react-native';
import { storage } from '@/app/storage';
import { readAllStored, type Stored, storedKeys } from '@/app/storage/storedValue';
import { isRecord } from '@/app/values/values';
import { patch, type RowChanges } from './changes';
import type { Collection } from './collectionCopy';
import type { Row } from './merge';
import { createSaver, jsonText, joinTexts, listText, saveNow, type Transaction } from './saving';

// Stores a collection on the disk. Each save writes only the changed entries: writing years of answers each
// time would freeze a cheap phone.
//
// These are the storage keys, where K stands for the collection's own key:
//
//   K                the whole list
//   K_row_<entry>    an entry changed since the whole list was written, as `[entry]`; `[null]` if removed
//   K_base_<entry>   an entry changed since the last sync, in its old state
//   K_sync_state     the state of the sync
//   K_pending_upload true while changes wait for an upload

const SHORT_LIST_CHARACTERS = 16_000;

type CloudState = {
  /** The installation of the app that made the last download; null during a download. */
  downloadedBy: string | null;
  /** Whether the last upload got no reply: then the cloud may have received it or not. */
  isUploadUnconfirmed: boolean;
  /** The version of the last sync, then those of later uploads that got no reply: the cloud may have any of them. */
  versions: readonly number[];
  /** Whether the last synced copy is known, which is the base of the next merge. */
  hasBase: boolean;
  wasDownloaded: boolean;
};

export type SyncState = CloudState & {
  /** The old state of each entry that has changed since the last sync. */
  changes: RowChanges;
  hasPendingUpload: boolean;
};

type StoredSyncState = CloudState & {
  /** If fewer rows are found at the next start, the disk has lost some. */
  rowCount: number;
};

type Rows = [entry: string, row: Row | null][];

const newSession = () => ({
  isLoaded: false,
  listWritesRequested: 0,
  listWritesDone: 0,
  changedSinceListWrite: new Map<string, Row | null>(),
  /** The values on the disk, so that a save only writes those that have changed. */
  savedValues: new Map<string, unknown>(),
});

const textOf = (value: unknown): string => (typeof value === 'string' ? value : `[${jsonText(value)}]`);

export function keepOnDisk<Entry extends object>(
  { key, rule, read, onLoadFailure }: Collection<Entry>,
  entries: () => readonly Entry[],
  syncState: () => SyncState,
) {
  const [rowPrefix, basePrefix] = [`${key}_row_`, `${key}_base_`];
  const [syncStateKey, flagKey] = [`${key}_sync_state`, `${key}_pending_upload`];
  let session = newSession();

  const isListDue = (): boolean => session.listWritesRequested > session.listWritesDone;

  function writeWholeListNext(): void {
    session.listWritesRequested += 1;
  }

  /** Made before the list is written, as doing both at once would freeze the app. */
  const preparedTexts = new WeakMap<readonly Entry[], string>();

  function wholeText(list: readonly Entry[]): string {
    const text = preparedTexts.get(list) ?? joinTexts(list);
    preparedTexts.delete(list);
    return text;
  }

  function rowsByKey(newer: RowChanges, changes: RowChanges): Map<string, unknown> {
    const rows = new Map<string, unknown>();
    for (const [entry, row] of newer) rows.set(rowPrefix + entry, row);
    for (const [entry, row] of changes) rows.set(basePrefix + entry, row);
    return rows;
  }

  function valuesBesideList(newer: RowChanges): Map<string, unknown> {
    const { changes, hasPendingUpload, downloadedBy, isUploadUnconfirmed, versions, hasBase, wasDownloaded } =
      syncState();
    const values = rowsByKey(newer, changes);
    const stored: StoredSyncState = {
      downloadedBy,
      isUploadUnconfirmed,
      versions,
      hasBase,
      wasDownloaded,
      rowCount: values.size,
    };
    values.set(syncStateKey, JSON.stringify(stored));
    return hasPendingUpload ? values.set(flagKey, 'true') : values;
  }

  function unsavedChanges(): Transaction | null {
    const here = session;
    if (!here.isLoaded) return null;
    const { listWritesRequested, changedSinceListWrite, savedValues } = here;
    const isWhole = isListDue();
    const rows = new Map(changedSinceListWrite);
    const values = valuesBesideList(isWhole ? new Map() : rows);
    const changed = [...values].filter(([name, value]) => !savedValues.has(name) || savedValues.get(name) !== value);
    return {
      texts: [
        ...(isWhole ? [[key, wholeText(entries())] as const] : []),
        ...changed.map(([name, value]) => [name, textOf(value)] as const),
      ],
      removedKeys: [...savedValues.keys()].filter((name) => !values.has(name)),
      isInCloud: !values.has(flagKey),
      onSaved() {
        if (here !== session) return;
        here.savedValues = values;
        if (!isWhole) return;
        here.listWritesDone = listWritesRequested;
        for (const [entry, row] of rows)
          if (changedSinceListWrite.get(entry) === row) changedSinceListWrite.delete(entry);
      },
    };
  }

  const saver = createSaver(key, unsavedChanges);

  function isShort(list: readonly Entry[]): boolean {
    let room = SHORT_LIST_CHARACTERS;
    for (const { items } of rule.booksOf(list))
      for (const item of items) {
        room -= jsonText(item).length;
        if (room < 0) return false;
      }
    return true;
  }

  async function save(): Promise<boolean> {
    const list = entries();
    if (session.changedSinceListWrite.size && isShort(list)) writeWholeListNext();
    if (isListDue()) preparedTexts.set(list, await listText(list));
    return saver.save();
  }

  AppState.addEventListener('change', (state) => {
    if (state === 'active' || !session.changedSinceListWrite.size) return;
    writeWholeListNext();
    void saver.save();
    void saveNow();
  });

  function readable(stored: Stored | undefined): unknown {
    if (stored?.state === 'failed') throw stored.error;
    if (stored?.state === 'damaged') onLoadFailure(stored.error);
    return stored?.state === 'value' ? stored.value : null;
  }

  const keysBesideList = async () => (await storedKeys()).filter((name) => name.startsWith(`${key}_`));

  async function readAll() {
    const keysBeside = await keysBesideList();
    const keys = [key, ...keysBeside];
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
      keysBeside,
      newer: rowsUnder(rowPrefix),
      base: rowsUnder(basePrefix),
      storedState: valueOf(syncStateKey),
    };
  }

  return {
    async load(): Promise<{ entries: readonly Entry[]; syncState: SyncState }> {
      const here = session;
      const { list, storedState, isFlagged, isDamaged, keysBeside, ...rows } = await readAll();
      const newer = new Map(rows.newer);
      const all = patch(rule, await read(list, isRecord(storedState)), newer);

      const rowCount = rows.newer.length + rows.base.length;
      const hasAllRows = isRecord(storedState) && storedState.rowCount === rowCount;
      const isWhole = Array.isArray(list) && hasAllRows && !isDamaged;
      const changes: RowChanges = new Map(isWhole ? rows.base : []);
      const {
        downloadedBy = null,
        isUploadUnconfirmed = false,
        versions = [],
        hasBase = !all.length,
        // Without a readable state, a sign-out has to make sure that the cloud has this list.
        wasDownloaded = Array.isArray(list) && list.length > 0,
      }: Partial<StoredSyncState> = isWhole ? storedState : {};

      here.changedSinceListWrite = newer;
      if (!Array.isArray(list)) here.listWritesRequested = 1;
      const asRead = rowsByKey(newer, changes);
      // Includes keys whose values can't be used, so that the next save removes them.
      here.savedValues = new Map(keysBeside.map((name) => [name, asRead.get(name)]));

      const hasPendingUpload = isFlagged || changes.size > 0;
      const known = { downloadedBy, isUploadUnconfirmed, versions, hasBase, wasDownloaded };
      return { entries: all, syncState: { ...known, changes, hasPendingUpload } };
    },
    /** Call this after loading: an earlier save would replace the stored list by an empty one. */
    allowSaving: () => {
      session.isLoaded = true;
    },
    note(rows: RowChanges): void {
      for (const [entry, row] of rows) session.changedSinceListWrite.set(entry, row);
    },
    writeWholeListNext,
    save,
    leave: () => {
      session = newSession();
      saver.forgetRefusal();
    },
    erase: async () => storage.multiRemove([key, ...(await keysBesideList())]),
  };
}
