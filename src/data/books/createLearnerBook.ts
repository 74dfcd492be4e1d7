import { messageOf } from '@/app/requests/errorWording';
import { DailySyncService, isSkipped } from '@/data/collections/DailySyncService';
import { type Collection, type CopyState, keepCopy, type UploadOptions } from '@/data/collections/collectionCopy';
import { type Failure, LEARNER_BOOKS, type LearnerBookName, report } from './learnerBooks';

// What the stores of mistakes, reviews, favourites and mastered words share: loading, saving, download, upload. Each
// store adds its collection and what the learner can do with it.

export type LearnerBookState = CopyState & {
  isLoading: boolean;
  isSyncing: boolean;
  /** The book has been read from the disk. */
  isLoaded: boolean;
};

export const FIRST_STATE: LearnerBookState = {
  isLoading: false,
  isSyncing: false,
  isLoaded: false,
  hasPendingUpload: false,
  dataRevision: 0,
  hasMetCloud: false,
};

/**
 * Whether a page may show how many words a book has. On a new device it's empty until the first download, and a 0 would
 * look as if the learner's work were lost.
 */
export const isKnown = ({ isLoaded, hasMetCloud }: LearnerBookState): boolean => isLoaded && hasMetCloud;

export type LearnerBookActions = {
  loadFromStorage(): Promise<void>;
  saveToStorage(): Promise<void>;
  /** Downloads the book, unless changes of this device wait for an upload. With `force` these changes are lost. */
  loadFromServer(options?: { force?: boolean }): Promise<{ skipped: true; reason: 'pending-upload' } | void>;
  /** Downloads the cloud's copy and merges it with changes of this device. */
  joinServer(): Promise<void>;
  /** Downloads the cloud's copy and merges it with changes of this device. Rejects if that fails. */
  refresh(): Promise<void>;
  /** Downloads again if the last download was interrupted. Never rejects. */
  finishDownload(): Promise<void>;
  syncToServer(options?: UploadOptions): Promise<unknown>;
  /** Removes the items that lack English or Chinese. Resolves to the number of removed items. */
  removeIncompleteItems(): Promise<number>;
  performDailySync(force?: boolean): Promise<boolean>;
  manualUpload(): Promise<unknown>;
  manualDownload(): Promise<boolean>;
  manualFullSync(): Promise<boolean>;
  /** Uploads the book. Rejects when the cloud may still lack some of it. */
  uploadBeforeLogout(): Promise<void>;
  clearAll(): Promise<void>;
  /** Empties the store in memory; the disk keeps its data. */
  reset(): void;
  /** At a sign-out: saves pending changes, then empties the store in memory. */
  forget(): Promise<void>;
};

/** What a book can be busy with. "sync" is the daily synchronisation, or any that the learner starts. */
type Work = 'download' | 'upload' | 'setup' | 'sync';

type LearnerBook<Entry extends object> = Omit<Collection<Entry>, 'onLoadFailure'> & { name: LearnerBookName };

export type LearnerBookOptions<Entry extends object, State extends LearnerBookState> = LearnerBook<Entry> & {
  entriesOf(state: State): readonly Entry[];
  /** The state for a collection: the collection itself, and what is derived from it, such as counts. */
  stateOf(entries: readonly Entry[]): Partial<State>;
  /** The collection of a new learner; favourites begin with an empty default book. */
  first(): Entry[];
  withoutIncomplete(entries: readonly Entry[], now: Date): Entry[];
  /** The state's field that is true during each kind of work. */
  flags?: Partial<Record<Work, keyof State>>;
  /** A failed automatic download doesn't reject: the learner continues with the data on the device. */
  downloadsQuietly?: boolean;
};

export function createLearnerBook<Entry extends object, State extends LearnerBookState & LearnerBookActions>(
  options: LearnerBookOptions<Entry, State>,
  set: (state: Partial<State>) => void,
  get: () => State,
) {
  const { name, entriesOf, stateOf, first, count, withoutIncomplete } = options;
  const flags: Partial<Record<Work, keyof State>> = options.flags ?? { download: 'isLoading', upload: 'isSyncing' };
  const { name: title, listName } = LEARNER_BOOKS[name];
  const copy = keepCopy(
    { ...options, name: listName, onLoadFailure: (error) => report(name, 'load', error) },
    {
      entries: () => entriesOf(get()),
      state: get,
      show: (entries, state) => set({ ...stateOf(entries), ...state }),
    },
  );

  const isBusy = (work: Work): boolean => flags[work] !== undefined && Boolean(get()[flags[work]]);

  /** How many tasks of each kind run or wait. The kind's flag in the state stays true until the last one has ended. */
  const running: Partial<Record<Work, number>> = {};

  async function during<Result>(work: Work, task: () => Promise<Result>): Promise<Result> {
    const flag = flags[work];
    function count(more: 1 | -1): void {
      running[work] = (running[work] ?? 0) + more;
      if (flag) set({ [flag]: running[work] > 0 } as Partial<State>);
    }
    count(1);
    try {
      return await task();
    } finally {
      count(-1);
    }
  }

  async function reported<Result>(failure: Failure, task: () => Promise<Result>): Promise<Result> {
    try {
      return await task();
    } catch (error) {
      report(name, failure, error);
      throw error;
    }
  }

  const manually = <Result>(failure: Failure, task: () => Promise<Result>): Promise<Result> =>
    reported(failure, () => during('sync', task));

  type Download = 'refresh' | 'join' | 'replace';
  const bringDown = (how: Download): Promise<void> => during('download', copy[how]);

  async function bringDownByItself(how: Download): Promise<void> {
    try {
      await reported('download', () => bringDown(how));
    } catch (error) {
      if (!options.downloadsQuietly) throw error;
    }
  }

  const actions: LearnerBookActions = {
    async loadFromStorage() {
      await copy.load();
      set({ ...stateOf(entriesOf(get())), isLoaded: true });
    },

    async saveToStorage() {
      await copy.save();
    },

    async loadFromServer({ force = false } = {}) {
      if (!force && isBusy('download')) return;
      await copy.load();
      if (!force && get().hasPendingUpload) {
        console.warn(`${title}存在待上传的本地修改，跳过自动下载`);
        return { skipped: true, reason: 'pending-upload' };
      }
      await bringDownByItself(force ? 'replace' : 'refresh');
    },

    joinServer: () => bringDownByItself('join'),
    refresh: () => bringDown('refresh'),

    async finishDownload() {
      try {
        await during('download', copy.finishDownload);
      } catch (error) {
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
      const removed = count(entries) - count(complete);
      if (!removed) return 0;
      await copy.change(complete);
      get()
        .syncToServer({ allowEmpty: true })
        .catch((error) => console.warn(`${title}清理后同步失败，将稍后重试:`, messageOf(error)));
      return removed;
    },

    async performDailySync(force = false) {
      if (isBusy('sync')) return false;
      const download = () => (force ? get().joinServer() : get().loadFromServer());
      try {
        const { lastSyncDate } = await DailySyncService.ensureSyncStatusReady();
        // On a new device, only downloads this book: `DailySyncService` would mark all books as synchronised.
        const hasDownloaded = await during('sync', () =>
          lastSyncDate
            ? DailySyncService.performDailySync(() => get().syncToServer(), download, force)
            : download().then(() => true),
        );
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
        return isSkipped(result) ? result : true;
      }),

    manualDownload: () =>
      manually('manualDownload', async () => {
        await bringDown('replace');
        return true;
      }),

    // Changes made on this device during the upload aren't lost: `refresh` merges them with the download.
    manualFullSync: () =>
      manually('manualFullSync', async () => {
        const result = await get().syncToServer();
        await get().refresh();
        return !isSkipped(result);
      }),

    async uploadBeforeLogout() {
      await copy.settled();
      try {
        await get().syncToServer({ onlyChanges: true, isCertain: true });
      } catch (error) {
        report(name, 'uploadBeforeLogout', error);
        throw error;
      }
    },

    async clearAll() {
      get().reset();
      await copy.erase();
      await DailySyncService.clearSyncStatus();
    },

    async forget() {
      await copy.save();
      get().reset();
    },

    reset() {
      copy.leave();
      set({ ...stateOf(first()), ...FIRST_STATE });
    },
  };

  return {
    actions,
    change: copy.change,
    async setup(force = false, { skipDailySync = false } = {}): Promise<void> {
      if (isBusy('setup')) return;
      await during('setup', async () => {
        await get().loadFromStorage();
        if (!skipDailySync) await get().performDailySync(force);
      });
    },
    refuse: () => console.warn(`${LEARNER_BOOKS[name].item}缺少英文或中文释义，已取消添加`),
  };
}
