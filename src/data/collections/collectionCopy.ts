import { messageOf } from '@/app/requests/errorWording';
import type { StoredKey } from '@/app/storage/storedKeys';
import { createQueue } from '@/app/values/queue';
import { nextTurn } from '@/platform/idle';
import { prepareTexts } from './saving';
import { getInstallationId, isThisInstallation } from '@/data/learner/deviceInfo';
import { readStoredLearner, type StoredLearner } from '@/data/learner/learner';
import { differences, joinOldStates, NO_CHANGES, patch, prepareComparison, type RowChanges } from './changes';
import { keepOnDisk } from './collectionOnDisk';
import {
  type Download,
  EARLIER_RUN,
  findUnconfirmed,
  isConflict,
  nextVersion,
  NO_COPY,
  retryAfterConflict,
  type SyncVersions,
  type UnconfirmedUploads,
  type UploadOptions as CloudUploadOptions,
} from './collections';
import { DailySyncService, isSkipped } from './DailySyncService';
import { claimDevice } from './deviceOwner';
import { type isEqual, merge, type Rule } from './merge';

// Keeps one of the learner's collections in sync: in memory, on the disk and in the cloud.
//
// The cloud remembers which copy this device has, and removes what is missing in the next upload. So a download must
// always be merged into memory: otherwise the next upload would remove entries from other devices.
//
// To merge a download, the device must know which copy both sides had last. So an upload without a reply is repeated
// before the next download.
//
// The app can be killed at any `await` below: the disk must always have enough to finish the sync later.
//
// A restored backup or a failed write leaves an outdated disk. So each upload names the version on which it is based, and
// the cloud refuses an outdated one. Then the device merges the cloud's copy first.

export type Collection<Entry extends object> = {
  /** For log messages. */
  name: string;
  key: StoredKey;
  rule: Rule;
  /** Reads a stored value. `isNormalized` is false if the value can have an older form. */
  read(value: unknown, isNormalized: boolean): Entry[] | Promise<Entry[]>;
  /** Converts a downloaded copy into the store's format. */
  receive(entries: readonly unknown[]): Entry[] | Promise<Entry[]>;
  /** Drops entries that are too old to keep. If there are none, returns the same array. */
  prune(entries: readonly Entry[]): readonly Entry[];
  download(userId: string, versions: SyncVersions): Promise<Download<unknown>>;
  upload(userId: string, phone: string, entries: readonly Entry[], options: CloudUploadOptions): Promise<unknown>;
  hasArrivedWhole(uploadResult: unknown): boolean;
  /** The number of items in all entries, such as the words in all books. */
  count(entries: readonly Entry[]): number;
  onLoadFailure(error: unknown): void;
};

export type CopyState = {
  hasPendingUpload: boolean;
  /** Counts the learner's changes. */
  dataRevision: number;
  /** Whether the cloud's copy was ever downloaded to this device. */
  wasDownloaded: boolean;
};

/** How to read and change the collection in its store. */
export type Memory<Entry> = {
  entries(): readonly Entry[];
  state(): CopyState;
  show(entries: readonly Entry[], state: Partial<CopyState>): void;
};

export type UploadOptions = {
  allowEmpty?: boolean;
  /** Skips the upload when nothing has changed since the last one. */
  onlyChanges?: boolean;
  /** Even without changes, makes sure that the cloud hasn't lost anything. */
  checksCloud?: boolean;
};

export const SAVE_FAILURE = '学习数据保存失败，请检查存储空间后重试';
const READ_FAILURE = '学习数据读取失败，请重新打开应用后重试';

/** Whether the cloud has the copy that a merge uses as its base. */
type BaseInCloud =
  | 'confirmed'
  | 'unconfirmed' // the cloud received it, but the device has no record of a reply
  | 'unknown'
  | 'lost'; // the cloud was restored from an older backup

/** A sign-in that is repeated within this time doesn't download again. */
const MIN_JOIN_INTERVAL_MS = 60_000;

const newSession = <Entry>() => ({
  isLoaded: false,
  loading: undefined as Promise<void> | undefined,
  changes: NO_CHANGES,
  hasBase: true,
  isUploadUnconfirmed: false,
  versions: [] as readonly number[],
  unconfirmedUploads: [] as UnconfirmedUploads<readonly Entry[]>,
  downloadedBy: null as string | null,
  lastJoinAt: -Infinity,
  syncs: createQueue(),
});

/** Collections are loaded one after the other: parsing all at once would freeze the app. */
const loads = createQueue();

export function keepCopy<Entry extends object>(collection: Collection<Entry>, memory: Memory<Entry>) {
  const { name, rule } = collection;

  /** Replaced at a sign-out, which stops async work that began before. */
  let session = newSession<Entry>();

  const setSession = (changes: Partial<typeof session>) => void Object.assign(session, changes);

  // ---- Disk

  const disk = keepOnDisk(collection, memory.entries, () => ({
    ...session,
    hasPendingUpload: memory.state().hasPendingUpload,
    wasDownloaded: memory.state().wasDownloaded,
  }));

  async function readFromDisk(): Promise<void> {
    const here = session;
    const learner = await readStoredLearner();
    if (!learner) throw new Error('用户未登录');
    await claimDevice(learner.userId);
    const { entries, syncState } = await loads.run(() => disk.load());
    if (here !== session) return;

    const changesBeforeLoad = here.changes;
    const { hasPendingUpload, wasDownloaded, ...known } = syncState;
    setSession({ ...known, isLoaded: true, unconfirmedUploads: [[EARLIER_RUN, entries]] });
    disk.allowSaving();
    const mine = memory.entries();
    memory.show(entries, { hasPendingUpload, wasDownloaded });
    if (!changesBeforeLoad.size) return;
    const both = merge(rule, { base: patch(rule, mine, changesBeforeLoad), mine, theirs: entries });
    update(both.entries, { hasPendingUpload: true });
  }

  /** Never rejects: if the disk can't be read, the store stays empty and saves nothing. */
  async function load(): Promise<void> {
    const here = session;
    if (here.isLoaded) return;
    here.loading ??= readFromDisk().finally(() => {
      here.loading = undefined;
    });
    try {
      await here.loading;
    } catch (error) {
      collection.onLoadFailure(error);
    }
  }

  // ---- Changes by the learner

  function update(entries: readonly Entry[], state: Partial<CopyState>): void {
    const { before, after } = differences(rule, memory.entries(), entries);
    session.changes = joinOldStates(session.changes, before);
    disk.note(after);
    memory.show(entries, state);
  }

  async function change(entries: readonly Entry[]): Promise<void> {
    if (entries === memory.entries()) return;
    update(collection.prune(entries), { hasPendingUpload: true, dataRevision: memory.state().dataRevision + 1 });
    void DailySyncService.markPendingChanges();
    await load();
    await disk.save();
  }

  // ---- Cloud

  function markSyncedExcept(changes: RowChanges): void {
    setSession({ changes, hasBase: true, isUploadUnconfirmed: false });
    memory.show(memory.entries(), { hasPendingUpload: changes.size > 0, wasDownloaded: true });
  }

  /** Whether the cloud was restored from a backup, and still lacks this device's copy. */
  const isLostByCloud = (): boolean => session.versions.length > 0 && !session.hasBase;

  /** The next upload then counts as a first one: counts that several devices repeat aren't added up. */
  function markLostByCloud(): void {
    setSession({ changes: NO_CHANGES, hasBase: false });
  }

  function mergeDownload(
    cloud: readonly Entry[],
    [base, baseInCloud]: [readonly Entry[], BaseInCloud],
    isSame: typeof isEqual,
  ): void {
    const mine = memory.entries();
    const isMineOutdated = baseInCloud === 'unconfirmed'; // else old answers of a finished course would come back
    const withBase =
      baseInCloud === 'confirmed' ? undefined : merge(rule, { mine: base, theirs: cloud }, { isSame, isMineOutdated });
    const { entries, changes } = merge(rule, { base, mine, theirs: withBase?.entries ?? cloud }, { isSame });
    if (entries.length !== mine.length || entries.some((entry, at) => entry !== mine[at])) {
      disk.writeWholeListNext();
      memory.show(entries, {});
    }
    const unsent = withBase ? joinOldStates(withBase.changes, changes) : changes;
    markSyncedExcept(unsent);
    if (baseInCloud === 'lost' && unsent.size) markLostByCloud();
  }

  const queueSync = <Result>(work: (assertSameLearner: () => void) => Promise<Result>): Promise<Result> => {
    const here = session;
    return here.syncs.run(async () => {
      const assertSameLearner = () => {
        if (here !== session) throw new Error('用户未登录');
      };
      assertSameLearner();
      await load();
      if (!here.isLoaded) throw new Error(READ_FAILURE);
      return work(assertSameLearner);
    });
  };

  const hasDownloaded = (): Promise<boolean> => isThisInstallation(session.downloadedBy);

  const itemsOf = (entries: readonly Entry[]) => rule.booksOf(entries).flatMap(({ items }) => items);

  async function downloadAndMerge(
    userId: string,
    discardsChanges: boolean,
    assertSameLearner: () => void,
  ): Promise<{ isSaved: boolean }> {
    assertSameLearner();
    const { versions } = session;
    session.downloadedBy = null;
    if (!versions.length && !(await disk.save())) throw new Error(SAVE_FAILURE);
    assertSameLearner();
    const before = memory.entries();
    const mayAnswerUnchanged = versions.length === 1 && !isLostByCloud() && !discardsChanges;
    const reply = await collection.download(userId, {
      timestamp: nextVersion(versions),
      baseVersions: mayAnswerUnchanged ? versions : undefined,
      confirmedVersion: versions[0],
    });
    assertSameLearner();
    if (reply.wasCloudRestored) await DailySyncService.markCloudRestored();
    if (reply.isUnchanged) {
      markSyncedExcept(session.changes);
    } else {
      const cloud = await collection.receive(reply.copy);
      await nextTurn(); // lets the app render between parsing and merging, which both take long
      const mine = itemsOf(memory.entries());
      await prepareTexts(mine);
      const isSame = await prepareComparison(mine.length ? itemsOf(cloud) : []);
      assertSameLearner();
      const unconfirmed = findUnconfirmed(session.unconfirmedUploads, versions, reply.lastUploadVersion);
      const findBase = (): [readonly Entry[], BaseInCloud] => {
        const lastSynced = patch(rule, memory.entries(), session.changes);
        const cloudHasCopy = reply.copy !== NO_COPY;
        if (reply.wasCloudRestored || isLostByCloud()) return [unconfirmed ?? lastSynced, 'lost'];
        if (discardsChanges && cloudHasCopy) return [before, 'confirmed'];
        if (unconfirmed) return [unconfirmed, 'unconfirmed'];
        return [lastSynced, session.hasBase && cloudHasCopy ? 'confirmed' : 'unknown'];
      };
      mergeDownload(cloud, findBase(), isSame);
      session.versions = reply.version === undefined ? [] : [reply.version];
      await prepareTexts(itemsOf(memory.entries())); // in chunks, before `save` needs them all at once
    }
    const downloadedBy = await getInstallationId();
    assertSameLearner();
    const unconfirmedUploads: typeof session.unconfirmedUploads =
      session.versions.length && session.unconfirmedUploads.length ? [[EARLIER_RUN, memory.entries()]] : [];
    setSession({ downloadedBy, unconfirmedUploads });
    return { isSaved: await disk.save() };
  }

  async function downloadAndSave(
    userId: string,
    discardsChanges: boolean,
    assertSameLearner: () => void,
  ): Promise<void> {
    const { isSaved } = await downloadAndMerge(userId, discardsChanges, assertSameLearner);
    if (!isSaved) throw new Error(SAVE_FAILURE);
  }

  async function uploadOnce(
    userId: string,
    phone: string,
    allowEmpty: boolean,
    assertSameLearner: () => void,
  ): Promise<unknown> {
    assertSameLearner();
    const kept = collection.prune(memory.entries());
    if (kept !== memory.entries()) update(kept, {});
    const sent = memory.entries();
    const { versions, isUploadUnconfirmed, unconfirmedUploads } = session;
    const timestamp = nextVersion(versions);
    const hasVersions = versions.length > 0;
    try {
      const result = await collection.upload(userId, phone, sent, {
        timestamp,
        // Includes this upload's own version, so that the cloud doesn't refuse the same upload when it arrives twice.
        baseVersions: hasVersions ? [...versions, timestamp] : undefined,
        isFirstSync: isLostByCloud(),
        allowEmpty,
        async saveBeforeSync() {
          assertSameLearner();
          setSession({
            isUploadUnconfirmed: true,
            unconfirmedUploads: [...unconfirmedUploads, [timestamp, sent]],
            versions: hasVersions ? [...versions, timestamp] : [],
          });
          if (!(await disk.save()) && !hasVersions) throw new Error(SAVE_FAILURE);
          assertSameLearner();
        },
      });
      assertSameLearner();
      setSession({
        isUploadUnconfirmed: false,
        unconfirmedUploads: [],
        versions: session.versions.slice(-1),
      });
      if (!isSkipped(result) && collection.hasArrivedWhole(result))
        markSyncedExcept(differences(rule, sent, memory.entries()).before);
      await disk.save();
      return result;
    } catch (error) {
      assertSameLearner();
      if (isConflict(error)) setSession({ versions, isUploadUnconfirmed, unconfirmedUploads });
      throw error;
    }
  }

  const uploadAndRetry = (userId: string, phone: string, allowEmpty: boolean, assertSameLearner: () => void) =>
    retryAfterConflict(
      () => uploadOnce(userId, phone, allowEmpty, assertSameLearner),
      () => downloadAndMerge(userId, false, assertSameLearner),
    );

  const download = (work: (learner: StoredLearner, assertSameLearner: () => void) => Promise<void>): Promise<void> =>
    queueSync(async (assertSameLearner) => {
      const learner = await readStoredLearner();
      if (learner) await work(learner, assertSameLearner);
      else console.warn(`用户未登录，无法从服务器加载${name}`);
    });

  async function finishUpload({ userId, phone }: StoredLearner, assertSameLearner: () => void): Promise<void> {
    if (session.isUploadUnconfirmed && phone && (await hasDownloaded()))
      await uploadAndRetry(userId, phone, true, assertSameLearner);
  }

  const upload = ({
    allowEmpty = false,
    onlyChanges = false,
    checksCloud = false,
  }: UploadOptions = {}): Promise<unknown> =>
    queueSync(async (assertSameLearner) => {
      const learner = await readStoredLearner();
      if (!learner?.phone) {
        console.warn(`用户未登录，无法同步${name}到服务器`);
        throw new Error('用户未登录');
      }
      const hadDownloaded = await hasDownloaded();
      if (!hadDownloaded) await downloadAndMerge(learner.userId, false, assertSameLearner);
      const isDue = memory.state().hasPendingUpload || session.isUploadUnconfirmed;
      if (onlyChanges && !isDue && !session.changes.size && session.hasBase) {
        if (!checksCloud || !session.versions.length) return undefined;
        await downloadAndMerge(learner.userId, false, assertSameLearner);
        if (!memory.state().hasPendingUpload) return undefined;
      }
      // Without version numbers, the cloud can't refuse an old upload, so other devices' newer data are merged first.
      if (hadDownloaded && !session.versions.length && !session.isUploadUnconfirmed)
        await downloadAndMerge(learner.userId, false, assertSameLearner);
      return uploadAndRetry(learner.userId, learner.phone, allowEmpty || isDue, assertSameLearner);
    });

  return {
    load,
    save: disk.save,
    change,
    upload,

    refresh: () =>
      download(async (learner, assertSameLearner) => {
        await finishUpload(learner, assertSameLearner);
        await downloadAndSave(learner.userId, false, assertSameLearner);
      }),

    /** Like `refresh`, but doesn't throw if an interrupted upload fails again. */
    join: () =>
      download(async (learner, assertSameLearner) => {
        if (Math.abs(Date.now() - session.lastJoinAt) < MIN_JOIN_INTERVAL_MS) return;
        try {
          await finishUpload(learner, assertSameLearner);
        } catch (error) {
          return console.warn(`上次的上传尚未完成，将在下次同步时重试: ${name}`, messageOf(error));
        }
        await downloadAndSave(learner.userId, false, assertSameLearner);
        session.lastJoinAt = Date.now();
      }),

    /** Replaces the entries on this device with the cloud's, even those that weren't uploaded yet. */
    replace: () => download(({ userId }, assertSameLearner) => downloadAndSave(userId, true, assertSameLearner)),

    finishDownload: () =>
      download(async ({ userId }, assertSameLearner) => {
        if (!(await hasDownloaded())) await downloadAndSave(userId, false, assertSameLearner);
      }),

    settled: (): Promise<unknown> => session.syncs.settled(),
    leave: () => {
      session = newSession<Entry>();
      disk.leave();
    },
    erase: disk.erase,
  };
}
