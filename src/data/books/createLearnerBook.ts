/*
 * Builds the actions of a learner's book store around one `copy` from `keepCopy`, which reads the
 * store's entries and shows new ones through callbacks. Actions that touch the cloud pass through
 * `during`, which maintains the busy flags, and failures are reported under the book's name before
 * they are rethrown or swallowed. Many actions call each other through `get()`, so they use
 * whatever the store holds under that name. `setup` gives the usual order: first the disk, then
 * the daily sync.
 */
import { messageOf } from '@/app/requests/errorWording';
import { DailySyncService, isSkipped } from '@/data/collections/DailySyncService';
import { type Collection, type CopyState, keepCopy, type UploadOptions } from '@/data/collections/collectionCopy';
import { type Failure, LEARNER_BOOKS, type LearnerBookName, report } from './learnerBooks';

// What the stores of mistakes, reviews, favourites and mastered words share: loading, saving and synchronisation.

export type LearnerBookState = CopyState & {
  isLoading: boolean;
  isSyncing: boolean;
  /** The book has been read from the disk. */
  isLoaded: boolean;
};

/**
 * `reset` also returns to these values, so a new field of the state needs its value here to be
 * cleared.
 */
export const FIRST_STATE: LearnerBookState = {
  isLoading: false,
  isSyncing: false,
  isLoaded: false,
  hasPendingUpload: false,
  dataRevision: 0,
  wasDownloaded: false,
};

/** On a new device, items are missing until the first download. */
export const hasAllItems = ({ isLoaded, wasDownloaded }: LearnerBookState): boolean => isLoaded && wasDownloaded;

export type LearnerBookActions = {
  loadFromStorage(): Promise<void>;
  saveToStorage(): Promise<void>;
  /** Skips the download while changes wait for an upload; `force` overwrites these changes. */
  loadFromServer(options?: { force?: boolean }): Promise<{ skipped: true; reason: 'pending-upload' } | void>;
  /** Downloads and merges the cloud's copy, unless that happened less than a minute ago. */
  joinServer(): Promise<void>;
  /** Downloads and merges the cloud's copy, even if that has just happened. */
  refresh(): Promise<void>;
  /** Downloads again if the last download was interrupted. */
  finishDownload(): Promise<void>;
  /**
   * Rejects if the upload fails, so a caller that doesn't wait for it needs its own `catch`.
   */
  syncToServer(options?: UploadOptions): Promise<unknown>;
  /** Removes items without English or Chinese, and resolves to their number. */
  removeIncompleteItems(): Promise<number>;
  /**
   * Resolves to false instead of rejecting when the sync fails.
   */
  performDailySync(force?: boolean): Promise<boolean>;
  manualUpload(): Promise<unknown>;
  manualDownload(): Promise<boolean>;
  /**
   * Resolves to false if the upload was skipped, though the download still takes place.
   */
  manualFullSync(): Promise<boolean>;
  /** Rejects if the cloud doesn't have everything afterwards. */
  uploadBeforeLogout(): Promise<void>;
  clearAll(): Promise<void>;
  /** Empties the store in memory; the disk keeps its data. */
  reset(): void;
  /** Saves pending changes, then empties the store in memory. */
  forget(): Promise<void>;
};

type Work = 'download' | 'upload' | 'setup' | 'sync';

/**
 * `onLoadFailure` is left out because `createLearnerBook` supplies it.
 */
type LearnerBook<Entry extends object> = Omit<Collection<Entry>, 'onLoadFailure'> & { name: LearnerBookName };

export type LearnerBookOptions<Entry extends object, State extends LearnerBookState> = LearnerBook<Entry> & {
  entriesOf(state: State): readonly Entry[];
  stateOf(entries: readonly Entry[]): Partial<State>;
  initialEntries(): Entry[];
  withoutIncomplete(entries: readonly Entry[], now: Date): Entry[];
  /**
   * Replaces the default flags as a whole: if only `setup` is given, downloads and uploads set no
   * flag.
   */
  busyFlags?: Partial<Record<Work, keyof State>>;
  /**
   * Affects `loadFromServer` and `joinServer`, whose failures are then reported but not thrown.
   * `refresh` and the manual actions still reject.
   */
  ignoresFailedDownloads?: boolean;
};

export function createLearnerBook<Entry extends object, State extends LearnerBookState & LearnerBookActions>(
  options: LearnerBookOptions<Entry, State>,
  set: (state: Partial<State>) => void,
  get: () => State,
) {
  const { name, entriesOf, stateOf, initialEntries, count, withoutIncomplete } = options;
  const flags: Partial<Record<Work, keyof State>> = options.busyFlags ?? { download: 'isLoading', upload: 'isSyncing' };
  const { name: title, nameInSyncLogs } = LEARNER_BOOKS[name];
  const copy = keepCopy(
    { ...options, name: nameInSyncLogs, onLoadFailure: (error) => report(name, 'load', error) },
    {
      entries: () => entriesOf(get()),
      state: get,
      // `state` is spread last, so it wins over fields of the same name from `stateOf`.
      show: (entries, state) => set({ ...stateOf(entries), ...state }),
    },
  );

  // Work without a flag never counts as busy.
  const isBusy = (work: Work): boolean => flags[work] !== undefined && Boolean(get()[flags[work]]);

  // Tasks of one kind can overlap, so a flag alone isn't enough. With two downloads the count goes
  // 1, 2, 1, 0, and the flag stays true until the second one ends.
  const taskCounts: Partial<Record<Work, number>> = {};

  async function during<Result>(work: Work, task: () => Promise<Result>): Promise<Result> {
    const flag = flags[work];
    function count(more: 1 | -1): void {
      taskCounts[work] = (taskCounts[work] ?? 0) + more;
      if (flag) set({ [flag]: taskCounts[work] > 0 } as Partial<State>);
    }
    count(1);
    try {
      return await task();
    } finally {
      // In `finally`, so that a failed task doesn't leave its flag set.
      count(-1);
    }
  }

  async function reported<Result>(failure: Failure, task: () => Promise<Result>): Promise<Result> {
    try {
      return await task();
    } catch (error) {
      report(name, failure, error);
      // Thrown again so that the caller still learns of the failure.
      throw error;
    }
  }

  const manually = <Result>(failure: Failure, task: () => Promise<Result>): Promise<Result> =>
    reported(failure, () => during('sync', task));

  // These are names of methods of `copy`. `bringDown` hands over the bare method, so it mustn't
  // depend on `this`.
  type Download = 'refresh' | 'join' | 'replace';
  const bringDown = (how: Download): Promise<void> => during('download', copy[how]);

  async function downloadAutomatically(how: Download): Promise<void> {
    try {
      await reported('download', () => bringDown(how));
    } catch (error) {
      if (!options.ignoresFailedDownloads) throw error;
    }
  }

  const actions: LearnerBookActions = {
    async loadFromStorage() {
      await copy.load();
      // Entries and `isLoaded` change in one update, so no subscriber sees the flag without the
      // fields derived by `stateOf`.
      set({ ...stateOf(entriesOf(get())), isLoaded: true });
    },

    async saveToStorage() {
      await copy.save();
    },

    async loadFromServer({ force = false } = {}) {
      if (!force && isBusy('download')) return;
      // Must come before the check for pending changes: until the disk is read, `hasPendingUpload`
      // may still be the false of `FIRST_STATE`.
      await copy.load();
      if (!force && get().hasPendingUpload) {
        console.warn(`${title}存在待上传的本地修改，跳过自动下载`);
        return { skipped: true, reason: 'pending-upload' };
      }
      await downloadAutomatically(force ? 'replace' : 'refresh');
    },

    joinServer: () => downloadAutomatically('join'),
    refresh: () => bringDown('refresh'),

    async finishDownload() {
      try {
        await during('download', copy.finishDownload);
      } catch (error) {
        // Swallowed after the report, unlike a failure in `refresh`.
        report(name, 'download', error);
      }
    },

    async syncToServer(upload = {}) {
      const result = await reported('upload', () => during('upload', () => copy.upload(upload)));
      if (isSkipped(result)) console.info(`${title}为空，已跳过云端上传`);
      return result;
    },

    async removeIncompleteItems() {
      await copy.load();
      const entries = entriesOf(get());
      const complete = withoutIncomplete(entries, new Date());
      // Counts items, not entries: two books with 3 and 2 words, one of them incomplete, give 5 -
      // 4 = 1.
      const removed = count(entries) - count(complete);
      if (!removed) return 0;
      await copy.change(complete);
      // Not awaited, so the caller gets the number as soon as the change is made locally.
      // `allowEmpty` is passed because the removal may have left nothing.
      get()
        .syncToServer({ allowEmpty: true })
        .catch((error) => console.warn(`${title}清理后同步失败，将稍后重试:`, messageOf(error)));
      return removed;
    },

    async performDailySync(force = false) {
      if (isBusy('sync')) return false;
      // A forced sync merges the cloud's copy even if changes are pending, while the other way
      // leaves the download out in that case.
      const download = () => (force ? get().joinServer() : get().loadFromServer());
      try {
        const { lastSyncDate } = await DailySyncService.ensureSyncStatusReady();
        // On a new device, downloads only this book, without `DailySyncService`, which would mark all books as
        // downloaded.
        const hasDownloaded = await during('sync', () =>
          lastSyncDate
            ? DailySyncService.performDailySync(() => get().syncToServer(), download, force)
            : download().then(() => true),
        );
        // A book that is still empty after a sync without a download gets an attempt of its own.
        if (!hasDownloaded && !entriesOf(get()).length) await get().loadFromServer();
        return hasDownloaded;
      } catch (error) {
        report(name, 'dailySync', error);
        return false;
      }
    },

    manualUpload: () =>
      manually('manualUpload', async () => {
        const result = await get().syncToServer();
        // Passes a skipped result on, so the caller can tell an empty book from a real upload.
        return isSkipped(result) ? result : true;
      }),

    manualDownload: () =>
      manually('manualDownload', async () => {
        // Takes the cloud's copy in place of the local one, without the check for pending changes
        // in `loadFromServer`.
        await bringDown('replace');
        return true;
      }),

    manualFullSync: () =>
      manually('manualFullSync', async () => {
        const result = await get().syncToServer();
        await get().refresh(); // keeps changes that were made during the upload
        return !isSkipped(result);
      }),

    async uploadBeforeLogout() {
      await copy.settled();
      try {
        await get().syncToServer({ onlyChanges: true, checksCloud: true });
      } catch (error) {
        report(name, 'uploadBeforeLogout', error);
        throw error;
      }
    },

    async clearAll() {
      // Memory is emptied first, then the disk. The sync status is cleared last, and stays as it
      // is if erasing fails.
      get().reset();
      await copy.erase();
      await DailySyncService.clearSyncStatus();
    },

    async forget() {
      // Has to come before `reset`, which empties the entries. If saving rejects, the reset
      // doesn't happen and the changes stay in memory.
      await copy.save();
      get().reset();
    },

    reset() {
      copy.leave();
      // `isLoaded` becomes false again, so `hasAllItems` is false until the book is loaded anew.
      set({ ...stateOf(initialEntries()), ...FIRST_STATE });
    },
  };

  return {
    actions,
    change: copy.change,
    async setup(force = false, { skipDailySync = false } = {}): Promise<void> {
      if (isBusy('setup')) return;
      await during('setup', async () => {
        // The sync looks at the entries and at pending changes, so the disk must be read first.
        // Since a failed sync resolves to false, `setup` rejects only if this step does.
        await get().loadFromStorage();
        if (!skipDailySync) await get().performDailySync(force);
      });
    },
    refuse: () => console.warn(`${LEARNER_BOOKS[name].item}缺少英文或中文释义，已取消添加`),
  };
}
