import { messageOf } from '@/app/requests/errorWording';
import type { StoredKey } from '@/app/storage/storedKeys';
import { createQueue } from '@/app/values/queue';
import { nextTurn } from '@/platform/idle';
import { prepareTexts } from './saving';
import { getInstallationId, isThisInstallation } from '@/data/learner/deviceInfo';
import { readStoredLearner, type StoredLearner } from '@/data/learner/learner';
import { differences, followedBy, NO_CHANGES, patch, prepareComparison, type RowChanges } from './changes';
import { keepOnDisk } from './collectionOnDisk';
import {
  type Download,
  findSent,
  isOutdated,
  type MayBeSent,
  NO_COPY,
  sendUpToDate,
  type Stamp,
  timeAfter,
  type UploadOptions as CloudUploadOptions,
} from './collections';
import { DailySyncService, isSkipped } from './DailySyncService';
import { claimDevice } from './deviceOwner';
import { type isEqual, merge, type Rule } from './merge';

// Keeps one of the learner's collections the same in memory, on the disk and in the cloud.
//
// The cloud remembers the copy that this device last uploaded or downloaded. Items of that copy that are missing in the
// next upload count as removed by the learner: so each download must be merged into memory. An upload without a reply
// is repeated before the next download, since the cloud may have received it or not. The app may be killed at any
// `await` below: the data on the disk must always suffice to finish the synchronisation later.
//
// After a power failure, a restored backup or a failed write, the disk may have an older state without knowing it. So
// each copy that device and cloud exchange gets a version number (`mark`), and an upload names the version that it
// builds on. If that version is outdated, the cloud refuses the upload. Then the device downloads the cloud's copy, and
// merges its own old data without replacing newer data from the cloud.

export type Collection<Entry extends object> = {
  /** The collection's name in log messages. */
  name: string;
  key: StoredKey;
  rule: Rule;
  /** Reads the collection from a stored value. `isOwn` is false when an earlier version of the app has written it. */
  read(value: unknown, isOwn: boolean): Entry[] | Promise<Entry[]>;
  /** Converts a downloaded copy into the store's format. */
  receive(entries: readonly unknown[]): Entry[] | Promise<Entry[]>;
  /** Drops entries that are too old to keep; gives the same list when there are none. */
  prune(entries: readonly Entry[]): readonly Entry[];
  download(userId: string, stamp: Stamp): Promise<Download<unknown>>;
  upload(userId: string, phone: string, entries: readonly Entry[], options: CloudUploadOptions): Promise<unknown>;
  /** Whether the cloud has everything, according to the reply to an upload. */
  hasArrivedWhole(result: unknown): boolean;
  /** The number of items in all entries, such as the words in all books. */
  count(entries: readonly Entry[]): number;
  /** Reports that the disk couldn't be read. `load` doesn't reject then: the store stays empty, and saves nothing. */
  onLoadFailure(error: unknown): void;
};

export type CopyState = {
  /** Some changes of this device aren't uploaded yet. */
  hasPendingUpload: boolean;
  /** Counts the learner's changes. */
  dataRevision: number;
  /** The cloud's copy was downloaded to this device at least once. Before that, entries may be missing. */
  hasMetCloud: boolean;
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
  /** With `onlyChanges`: checks whether the cloud still has everything, as it may have been restored from a backup. */
  isCertain?: boolean;
};

export const SAVE_FAILURE = '学习数据保存失败，请检查存储空间后重试';
const READ_FAILURE = '学习数据读取失败，请重新打开应用后重试';

/** Whether device and cloud certainly had a list in common. 'unconfirmed' follows an upload without a reply. */
type Agreement = 'confirmed' | 'unconfirmed' | 'unknown' | 'lostByCloud';

/** `join` skips the download if the last one was less than a minute ago, as when a failed sign-in is repeated. */
const JOIN_LASTS_MS = 60_000;

/** What this device knows about its stored copy of a collection and the cloud's, until the learner signs out. */
const newSession = <Entry>() => ({
  /** The disk has been read. */
  isRead: false,
  reading: undefined as Promise<void> | undefined,
  changes: NO_CHANGES,
  hasBase: true,
  isUploadUnconfirmed: false,
  marks: [] as readonly number[],
  mayBeSent: [] as MayBeSent<readonly Entry[]>,
  downloadedBy: null as string | null,
  /** When the copy was last joined with the cloud's, in epoch ms. */
  joinedAt: -Infinity,
  /** Runs uploads and downloads one after the other, as each of them needs the result of the last one. */
  exchanges: createQueue(),
});

/** Collections are read one after the other: parsing all at once would freeze a phone while Home is rendered. */
const reads = createQueue();

export function keepCopy<Entry extends object>(collection: Collection<Entry>, memory: Memory<Entry>) {
  const { name, rule } = collection;

  /** Replaced at a sign-out. Async work that began earlier then finds another session, and stops. */
  let session = newSession<Entry>();

  // ---- Disk

  const disk = keepOnDisk(collection, memory.entries, () => ({
    ...session,
    hasPendingUpload: memory.state().hasPendingUpload,
    hasMetCloud: memory.state().hasMetCloud,
  }));

  async function readFromDisk(): Promise<void> {
    const here = session;
    const learner = await readStoredLearner();
    // Right after a sign-out the disk may still have the last learner's data.
    if (!learner) throw new Error('用户未登录');
    await claimDevice(learner.userId);
    const { entries, syncState } = await reads.run(() => disk.load());
    if (here !== session) return;

    const early = here.changes;
    const { hasPendingUpload, hasMetCloud, ...known } = syncState;
    Object.assign(here, known, { isRead: true, mayBeSent: [[0, entries]] });
    disk.allowSaving();
    const mine = memory.entries();
    memory.show(entries, { hasPendingUpload, hasMetCloud });
    // Merges changes that the learner made before the disk had been read.
    if (!early.size) return;
    const both = merge(rule, { base: patch(rule, mine, early), mine, theirs: entries });
    take(both.entries, { hasPendingUpload: true });
  }

  /** Reads the disk, but only once: after that, memory is newer. */
  async function load(): Promise<void> {
    const here = session;
    if (here.isRead) return;
    here.reading ??= readFromDisk().finally(() => {
      here.reading = undefined;
    });
    try {
      await here.reading;
    } catch (error) {
      collection.onLoadFailure(error);
    }
  }

  // ---- Changes of the learner

  function take(entries: readonly Entry[], state: Partial<CopyState>): void {
    const { before, after } = differences(rule, memory.entries(), entries);
    session.changes = followedBy(session.changes, before);
    disk.note(after);
    memory.show(entries, state);
  }

  /** Resolves once the change is on the disk. */
  async function change(entries: readonly Entry[]): Promise<void> {
    if (entries === memory.entries()) return;
    take(collection.prune(entries), { hasPendingUpload: true, dataRevision: memory.state().dataRevision + 1 });
    void DailySyncService.markPendingChanges();
    await load();
    await disk.save();
  }

  // ---- Cloud

  /** Notes that device and cloud have the same data, except for these changes. */
  function agree(changes: RowChanges): void {
    Object.assign(session, { changes, hasBase: true, isUploadUnconfirmed: false });
    memory.show(memory.entries(), { hasPendingUpload: changes.size > 0, hasMetCloud: true });
  }

  /**
   * Merges the cloud's copy into memory. `start` is the list that device and cloud last had in common, and `agreement`
   * says how certain that is.
   */
  function takeDown(
    theirs: readonly Entry[],
    [start, agreement]: [readonly Entry[], Agreement],
    isSame: typeof isEqual,
  ): void {
    const mine = memory.entries();
    const isMineOld = agreement === 'unconfirmed'; // else a merge would restore the old answers of a finished course
    const met = agreement === 'confirmed' ? undefined : merge(rule, { mine: start, theirs }, { isSame, isMineOld });
    const { entries, changes } = merge(rule, { base: start, mine, theirs: met?.entries ?? theirs }, { isSame });
    if (entries.length !== mine.length || entries.some((entry, at) => entry !== mine[at])) {
      disk.writeWholeListNext();
      memory.show(entries, {});
    }
    const unsent = met ? followedBy(met.changes, changes) : changes;
    agree(unsent);
    // If another device uploads the same answers after the cloud has lost them, `hasBase: false` keeps the next merge
    // from counting these answers twice.
    if (agreement === 'lostByCloud' && unsent.size) Object.assign(session, { changes: NO_CHANGES, hasBase: false });
  }

  /** Queues an upload or download. `assertSameLearner` throws once the learner has signed out. */
  const exchange = <Result>(work: (assertSameLearner: () => void) => Promise<Result>): Promise<Result> => {
    const here = session;
    return here.exchanges.run(async () => {
      const assertSameLearner = () => {
        if (here !== session) throw new Error('用户未登录');
      };
      assertSameLearner();
      await load();
      if (!here.isRead) throw new Error(READ_FAILURE);
      return work(assertSameLearner);
    });
  };

  const hasArrived = (): Promise<boolean> => isThisInstallation(session.downloadedBy);

  /** Whether the cloud was restored from a backup and hasn't got this collection again yet. */
  const isForgotten = (): boolean => session.marks.length > 0 && !session.hasBase;

  const itemsOf = (entries: readonly Entry[]) => rule.booksOf(entries).flatMap(({ items }) => items);

  /**
   * Downloads the cloud's copy and merges it; with `discard`, changes that weren't uploaded are lost. Resolves to false
   * when the disk refused to write.
   */
  async function bringDown(userId: string, discard: boolean, assertSameLearner: () => void): Promise<boolean> {
    assertSameLearner();
    const { marks } = session;
    session.downloadedBy = null;
    if (!marks.length && !(await disk.save())) throw new Error(SAVE_FAILURE);
    assertSameLearner();
    const before = memory.entries();
    // After an upload without a reply, the device doesn't know which version the cloud has: then it downloads the whole
    // copy.
    const knowsCopy = marks.length === 1 && !isForgotten() && !discard;
    const { copy, isUnchanged, mark, sentSince, hasForgotten } = await collection.download(userId, {
      time: timeAfter(marks),
      builtOn: knowsCopy ? marks : undefined,
      agreedOn: marks[0],
    });
    assertSameLearner();
    if (hasForgotten) await DailySyncService.markCloudFallBack();
    if (isUnchanged) {
      agree(session.changes);
    } else {
      const cloud = await collection.receive(copy);
      await nextTurn(); // lets the app render between parsing and merging, which both take long
      // Items are compared by their JSON texts, which are made here in chunks so that the app doesn't freeze.
      const mine = itemsOf(memory.entries());
      await prepareTexts(mine);
      const isSame = await prepareComparison(mine.length ? itemsOf(cloud) : []);
      assertSameLearner();
      const hasCopy = copy !== NO_COPY; // a cloud without a copy hasn't removed anything
      const sent = findSent(session.mayBeSent, marks, sentSince);
      const start = (): [readonly Entry[], Agreement] => {
        const common = patch(rule, memory.entries(), session.changes);
        if (hasForgotten || isForgotten()) return [sent ?? common, 'lostByCloud'];
        if (discard && hasCopy) return [before, 'confirmed'];
        if (sent) return [sent, 'unconfirmed'];
        return [common, session.hasBase && hasCopy ? 'confirmed' : 'unknown'];
      };
      takeDown(cloud, start(), isSame);
      session.marks = mark === undefined ? [] : [mark];
      await prepareTexts(itemsOf(memory.entries())); // in chunks, before `save` needs them all at once
    }
    const downloadedBy = await getInstallationId();
    assertSameLearner();
    // A copy of the browser's profile has the same device id, and may upload this list too. `findSent` then finds the
    // list here, so that the next merge doesn't count its answers twice.
    const mayBeSent = session.marks.length && session.mayBeSent.length ? [[0, memory.entries()]] : [];
    Object.assign(session, { downloadedBy, mayBeSent });
    return disk.save();
  }

  /** Downloads the cloud's copy and merges it with the device's. Rejects if the disk refuses to write. */
  async function bringHere(userId: string, discard: boolean, assertSameLearner: () => void): Promise<void> {
    if (!(await bringDown(userId, discard, assertSameLearner))) throw new Error(SAVE_FAILURE);
  }

  async function sendOnce(
    userId: string,
    phone: string,
    allowEmpty: boolean,
    assertSameLearner: () => void,
  ): Promise<unknown> {
    assertSameLearner();
    const kept = collection.prune(memory.entries());
    if (kept !== memory.entries()) take(kept, {});
    const sent = memory.entries();
    const { marks, isUploadUnconfirmed, mayBeSent } = session;
    const time = timeAfter(marks);
    const hasMarks = marks.length > 0;
    try {
      const result = await collection.upload(userId, phone, sent, {
        time,
        // `builtOn` includes this upload's own `time`: if the request arrives twice, the service would otherwise refuse
        // the second one as outdated.
        builtOn: hasMarks ? [...marks, time] : undefined,
        isFirstMeeting: isForgotten(),
        allowEmpty,
        async beforeSync() {
          assertSameLearner();
          Object.assign(session, {
            isUploadUnconfirmed: true,
            mayBeSent: [...mayBeSent, [time, sent]],
            marks: hasMarks ? [...marks, time] : [],
          });
          if (!(await disk.save()) && !hasMarks) throw new Error(SAVE_FAILURE);
          assertSameLearner();
        },
      });
      assertSameLearner();
      Object.assign(session, { isUploadUnconfirmed: false, mayBeSent: [], marks: session.marks.slice(-1) });
      if (!isSkipped(result) && collection.hasArrivedWhole(result))
        agree(differences(rule, sent, memory.entries()).before);
      await disk.save();
      return result;
    } catch (error) {
      assertSameLearner();
      if (isOutdated(error)) Object.assign(session, { marks, isUploadUnconfirmed, mayBeSent }); // the cloud took nothing
      throw error;
    }
  }

  const sendUp = (userId: string, phone: string, allowEmpty: boolean, assertSameLearner: () => void) =>
    sendUpToDate(
      () => sendOnce(userId, phone, allowEmpty, assertSameLearner),
      () => bringDown(userId, false, assertSameLearner),
    );

  /** Runs a download for the learner who is signed in. Without one it only logs a warning. */
  const download = (work: (learner: StoredLearner, assertSameLearner: () => void) => Promise<void>): Promise<void> =>
    exchange(async (assertSameLearner) => {
      const learner = await readStoredLearner();
      if (learner) await work(learner, assertSameLearner);
      else console.warn(`用户未登录，无法从服务器加载${name}`);
    });

  async function finishUpload({ userId, phone }: StoredLearner, assertSameLearner: () => void): Promise<void> {
    if (session.isUploadUnconfirmed && phone && (await hasArrived()))
      await sendUp(userId, phone, true, assertSameLearner);
  }

  const upload = ({
    allowEmpty = false,
    onlyChanges = false,
    isCertain = false,
  }: UploadOptions = {}): Promise<unknown> =>
    exchange(async (assertSameLearner) => {
      const learner = await readStoredLearner();
      if (!learner?.phone) {
        console.warn(`用户未登录，无法同步${name}到服务器`);
        throw new Error('用户未登录');
      }
      const isHere = await hasArrived();
      if (!isHere) await bringDown(learner.userId, false, assertSameLearner);
      const isDue = memory.state().hasPendingUpload || session.isUploadUnconfirmed;
      if (onlyChanges && !isDue && !session.changes.size && session.hasBase) {
        if (!isCertain || !session.marks.length) return undefined;
        await bringDown(learner.userId, false, assertSameLearner).catch((error: unknown) => {
          assertSameLearner();
          memory.show(memory.entries(), { hasPendingUpload: true }); // nobody knows whether the cloud has it all
          throw error;
        });
        if (!memory.state().hasPendingUpload) return undefined;
      }
      // Without version numbers (`marks`), the cloud may replace its copy by this upload. So changes from other devices
      // are downloaded and merged first.
      if (isHere && !session.marks.length && !session.isUploadUnconfirmed)
        await bringDown(learner.userId, false, assertSameLearner);
      return sendUp(learner.userId, learner.phone, allowEmpty || isDue, assertSameLearner);
    });

  return {
    load,
    /** Resolves to false when the disk refused to write, for example because it's full. The save is retried later. */
    save: disk.save,
    change,
    upload,

    /** Downloads the cloud's copy and merges it with changes of this device. */
    refresh: () =>
      download(async (learner, assertSameLearner) => {
        await finishUpload(learner, assertSameLearner);
        await bringHere(learner.userId, false, assertSameLearner);
      }),

    /** The download after a sign-in: skipped right after another one, or while the last upload can't be finished. */
    join: () =>
      download(async (learner, assertSameLearner) => {
        if (Math.abs(Date.now() - session.joinedAt) < JOIN_LASTS_MS) return;
        try {
          await finishUpload(learner, assertSameLearner);
        } catch (error) {
          return console.warn(`上次的上传尚未完成，将在下次同步时重试: ${name}`, messageOf(error));
        }
        await bringHere(learner.userId, false, assertSameLearner);
        session.joinedAt = Date.now();
      }),

    /** Replaces the collection by the cloud's copy. Changes that weren't uploaded are lost. */
    replace: () => download(({ userId }, assertSameLearner) => bringHere(userId, true, assertSameLearner)),

    /** Downloads again if the last download was interrupted. */
    finishDownload: () =>
      download(async ({ userId }, assertSameLearner) => {
        if (!(await hasArrived())) await bringHere(userId, false, assertSameLearner);
      }),

    /** Waits for running uploads and downloads. */
    settled: (): Promise<unknown> => session.exchanges.settled(),
    /** Called at a sign-out: stops uploads and downloads, and lets the next `load` read the disk again. */
    leave: () => {
      session = newSession<Entry>();
      disk.leave();
    },
    erase: disk.erase,
  };
}
