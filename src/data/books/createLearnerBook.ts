import { messageOf } from '@/app/requests/errorWording';
import { DailySyncService, isSkipped } from '@/data/collections/DailySyncService';
import { type Collection, type CopyState, keepCopy, type UploadOptions } from '@/data/collections/collectionCopy';
import { type Failure, LEARNER_BOOKS, type LearnerBookName, report } from './learnerBooks';

// What every learner-book store can do, whatever it holds: the guarded download and upload, the set-up, the manual
// operations. A store adds its collection and what the learner does to it.

export type LearnerBookState = CopyState & {
  isLoading: boolean;
  isSyncing: boolean;
  /** Set up or loaded at least once. */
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
 * Whether a page may say how much there is. On a new device nothing is here until the cloud's copy has come, and a 0 would
 * tell learners that their work is gone.
 */
export const isKnown = ({ isLoaded, hasMetCloud }: LearnerBookState): boolean => isLoaded && hasMetCloud;

export type LearnerBookActions = {
  loadFromStorage(): Promise<void>;
  saveToStorage(): Promise<void>;
  /** Replaces the collection by the cloud's. `force` gives up what was changed here and isn't uploaded. */
  loadFromServer(options?: { force?: boolean }): Promise<{ skipped: true; reason: 'pending-upload' } | void>;
  /** Brings the cloud's collection down, with what was changed here on top. */
  joinServer(): Promise<void>;
  /** Like `joinServer`, but always rejects when the cloud's copy did not come. */
  refresh(): Promise<void>;
  /** Downloads again if the last download was interrupted. Never rejects. */
  finishDownload(): Promise<void>;
  syncToServer(options?: UploadOptions): Promise<unknown>;
  /** Gives the number of items that lacked English or Chinese. */
  removeIncompleteItems(): Promise<number>;
  performDailySync(force?: boolean): Promise<boolean>;
  manualUpload(): Promise<unknown>;
  manualDownload(): Promise<boolean>;
  manualFullSync(): Promise<boolean>;
  /** Rejects while the cloud may lack something of the book. */
  uploadBeforeLogout(): Promise<void>;
  clearAll(): Promise<void>;
  /** Empties the store as before its first load; the disk stays as it is. */
  reset(): void;
  /** Saves what is due, then empties the store: the learner signs out. */
  forget(): Promise<void>;
};

/** Each kind has a flag in the state that is true while it runs. */
type Work = 'download' | 'upload' | 'setup' | 'manual';

type LearnerBook<Entry extends object> = Omit<Collection<Entry>, 'onLoadFailure'> & { name: LearnerBookName };

export type LearnerBookOptions<Entry extends object, State extends LearnerBookState> = LearnerBook<Entry> & {
  entriesOf(state: State): readonly Entry[];
  /** The collection and all state that follows from it. */
  stateOf(entries: readonly Entry[]): Partial<State>;
  /** The collection before anything was read. */
  first(): Entry[];
  withoutIncomplete(entries: readonly Entry[], now: Date): Entry[];
  flags?: Partial<Record<Work, keyof State>>;
  /** A failed automatic download doesn't reject: the learner goes on with what is here. */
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

  /** How many of each kind run or wait: the flag falls after the last one. */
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
    reported(failure, () => during('manual', task));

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
      if (isBusy('manual')) return false;
      const download = () => (force ? get().joinServer() : get().loadFromServer());
      try {
        const { lastSyncDate } = await DailySyncService.ensureSyncStatusReady();
        // Not for a new device: `performDailySync` would mark it as synchronised, and the other books would never come.
        const hasDownloaded = await during('manual', () =>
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

    // What was changed here while the upload ran stays, on top of what comes down.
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
