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

// One collection of the learner in its three places: memory, disk, cloud.
//
// The cloud remembers the copy that this device last sent or took, and counts whatever differs in the next upload as
// done here, removals too. So whatever comes down is taken over, with what was done here meanwhile on top, and an upload
// that got no answer is repeated before anything comes down, since until then nobody knows what the cloud has. Each wait
// below may be the last thing the app does: what is on the disk must then be enough to go on.
//
// A disk can fall back to an older state without a word: after a power failure, from a backup, in a copied profile, or
// since it was full. So each common copy has a mark, and an upload says on which it builds. When the cloud knows a newer
// one, it refuses; its copy comes down first, and what the disk had at the start counts as old.

export type Collection<Entry extends object> = {
  /** What log messages call the collection. */
  name: string;
  key: StoredKey;
  rule: Rule;
  /** The collection in a stored value, whatever its form; `isOwn` when this store has written it. */
  read(value: unknown, isOwn: boolean): Entry[] | Promise<Entry[]>;
  /** Brings a copy from the cloud into the form that the store uses. */
  receive(entries: readonly unknown[]): Entry[] | Promise<Entry[]>;
  /** What is still worth keeping; the same list when that's all of it. */
  prune(entries: readonly Entry[]): readonly Entry[];
  download(userId: string, stamp: Stamp): Promise<Download<unknown>>;
  upload(userId: string, phone: string, entries: readonly Entry[], options: CloudUploadOptions): Promise<unknown>;
  /** Whether the cloud has all that was uploaded, by the upload's result. */
  hasArrivedWhole(result: unknown): boolean;
  /** The number of its items. */
  count(entries: readonly Entry[]): number;
  /** Loading never rejects: without its data a store begins empty, and writes nothing. */
  onLoadFailure(error: unknown): void;
};

export type CopyState = {
  /** Something was changed here that the cloud doesn't have yet. */
  hasPendingUpload: boolean;
  /** Raised by every change that the learner makes. */
  dataRevision: number;
  /** What the cloud had has come to this device. Until then nobody knows how much the learner has. */
  hasMetCloud: boolean;
};

/** Where the store keeps its collection. */
export type Memory<Entry> = {
  entries(): readonly Entry[];
  state(): CopyState;
  show(entries: readonly Entry[], state: Partial<CopyState>): void;
};

export type UploadOptions = {
  allowEmpty?: boolean;
  /** Sends nothing when the cloud has it all. */
  onlyChanges?: boolean;
  /** With `onlyChanges`: asks the cloud whether it still has it all, since it may have been restored from a backup. */
  isCertain?: boolean;
};

export const SAVE_FAILURE = '学习数据保存失败，请检查存储空间后重试';
const READ_FAILURE = '学习数据读取失败，请重新打开应用后重试';

/** What the cloud has of a list: exactly this one, most of it, nobody can tell, or less since a backup was restored. */
type Known = 'exactly' | 'mostly' | 'perhaps' | 'forgotten';

/** For so long a joined collection isn't downloaded again: a sign-in that failed at another one is retried at once. */
const JOIN_LASTS_MS = 60_000;

/** What is known of one learner's copy in memory. */
const newSession = <Entry>() => ({
  /** Memory holds what is on the disk, or what will be there in a moment. */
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
  /** What the cloud believes depends on the order: one exchange after the other. */
  exchanges: createQueue(),
});

/** One collection after the other: parsing all at once would hold a phone up while Home is drawn. */
const reads = createQueue();

export function keepCopy<Entry extends object>(collection: Collection<Entry>, memory: Memory<Entry>) {
  const { name, rule } = collection;

  /** Replaced at a sign-out: work that was begun for the learner before finds another session here. */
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
    // After a sign-out the disk may still hold the old learner's data for a moment.
    if (!learner) throw new Error('用户未登录');
    await claimDevice(learner.userId);
    const { entries, syncState } = await reads.run(() => disk.load());
    if (here !== session) return;

    const early = here.changes;
    const { hasPendingUpload, hasMetCloud, ...known } = syncState;
    Object.assign(here, known, { isRead: true, mayBeSent: [[0, entries]] });
    disk.take();
    const mine = memory.entries();
    memory.show(entries, { hasPendingUpload, hasMetCloud });
    // Changes made before the disk had been read.
    if (!early.size) return;
    const both = merge(rule, { base: patch(rule, mine, early), mine, theirs: entries });
    take(both.entries, { hasPendingUpload: true });
  }

  /** What was read once isn't read again: from then on memory is ahead of the disk. */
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

  /** Cloud and device are the same but for these changes. */
  function agree(changes: RowChanges): void {
    Object.assign(session, { changes, hasBase: true, isUploadUnconfirmed: false });
    memory.show(memory.entries(), { hasPendingUpload: changes.size > 0, hasMetCloud: true });
  }

  /**
   * `start` is the list without the changes that are surely new here. Unless it's exactly what cloud and device last
   * had in common, it's merged with the cloud's copy first; those changes then come on top.
   */
  function takeDown(theirs: readonly Entry[], [start, known]: [readonly Entry[], Known], isSame: typeof isEqual): void {
    const mine = memory.entries();
    const isMineOld = known === 'mostly'; // else the answers of a course that was finished since would be back
    const met = known === 'exactly' ? undefined : merge(rule, { mine: start, theirs }, { isSame, isMineOld });
    const { entries, changes } = merge(rule, { base: start, mine, theirs: met?.entries ?? theirs }, { isSame });
    if (entries.length !== mine.length || entries.some((entry, at) => entry !== mine[at])) {
      disk.noteAll();
      memory.show(entries, {});
    }
    const unsent = met ? followedBy(met.changes, changes) : changes;
    agree(unsent);
    // The cloud was restored from a backup, and another device may send it the same items first: until this copy has
    // gone up, none of them counts as new here.
    if (known === 'forgotten' && unsent.size) Object.assign(session, { changes: NO_CHANGES, hasBase: false });
  }

  /** Runs one exchange with the cloud for the learner who is here now. */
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

  /** The cloud was restored from a backup, and what it lost hasn't gone up again. */
  const isForgotten = (): boolean => session.marks.length > 0 && !session.hasBase;

  const itemsOf = (entries: readonly Entry[]) => rule.booksOf(entries).flatMap(({ items }) => items);

  /**
   * `discard` gives up what was changed here before. Gives false when the disk refused. With marks that does no harm: the
   * cloud will notice that the disk stayed behind.
   */
  async function bringDown(userId: string, discard: boolean, assertSameLearner: () => void): Promise<boolean> {
    assertSameLearner();
    const { marks } = session;
    session.downloadedBy = null;
    if (!marks.length && !(await disk.save())) throw new Error(SAVE_FAILURE);
    assertSameLearner();
    const before = memory.entries();
    // After an upload without a reply there are two marks, and "unchanged" could mean either.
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
      await nextTurn(); // reading two years and merging them each hold a cheap phone up long enough
      // Items are compared by their texts: made here in chunks, these hold up no frame. A new device has none.
      const mine = itemsOf(memory.entries());
      await prepareTexts(mine);
      const isSame = await prepareComparison(mine.length ? itemsOf(cloud) : []);
      assertSameLearner();
      const hasCopy = copy !== NO_COPY; // a cloud without a copy hasn't removed anything
      const sent = findSent(session.mayBeSent, marks, sentSince);
      const start = (): [readonly Entry[], Known] => {
        const common = patch(rule, memory.entries(), session.changes);
        if (hasForgotten || isForgotten()) return [sent ?? common, 'forgotten'];
        if (discard && hasCopy) return [before, 'exactly'];
        if (sent) return [sent, 'mostly'];
        return [common, session.hasBase && hasCopy ? 'exactly' : 'perhaps'];
      };
      takeDown(cloud, start(), isSame);
      session.marks = mark === undefined ? [] : [mark];
      await prepareTexts(itemsOf(memory.entries())); // made in chunks: what was taken over is saved next
    }
    const downloadedBy = await getInstallationId();
    assertSameLearner();
    // Until this device has sent its list, a copied profile may do so: what both have must not count twice.
    const mayBeSent = session.marks.length && session.mayBeSent.length ? [[0, memory.entries()]] : [];
    Object.assign(session, { downloadedBy, mayBeSent });
    return disk.save();
  }

  /** For whoever wants the copy to be here afterwards, and not only in the cloud. */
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
        // With its own `time`, as a request may arrive twice: if the second were refused, the whole copy would come
        // down for nothing.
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

  /** For the learner who is signed in; nothing is done without one. */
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
      // Services without marks can't tell whether the disk fell back, and may just keep the last upload: without a
      // download before it, what other devices have sent since would be gone.
      if (isHere && !session.marks.length && !session.isUploadUnconfirmed)
        await bringDown(learner.userId, false, assertSameLearner);
      return sendUp(learner.userId, learner.phone, allowEmpty || isDue, assertSameLearner);
    });

  return {
    load,
    /** Gives false when the device refused; it's tried again later. */
    save: disk.save,
    change,
    upload,

    /** Brings the cloud's copy down, with what was changed here on top. */
    refresh: () =>
      download(async (learner, assertSameLearner) => {
        await finishUpload(learner, assertSameLearner);
        await bringHere(learner.userId, false, assertSameLearner);
      }),

    /** Like `refresh`, for a learner who has just signed in, and who can go on with a copy that is here already. */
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

    /** Brings the cloud's copy down, and gives up what was changed here. */
    replace: () => download(({ userId }, assertSameLearner) => bringHere(userId, true, assertSameLearner)),

    /** Downloads again if the last download was interrupted. */
    finishDownload: () =>
      download(async ({ userId }, assertSameLearner) => {
        if (!(await hasArrived())) await bringHere(userId, false, assertSameLearner);
      }),

    /** Waits for the exchanges that run. */
    settled: (): Promise<unknown> => session.exchanges.settled(),
    /** Forgets what is known of the copy in memory; the disk stays as it is. */
    leave: () => {
      session = newSession<Entry>();
      disk.leave();
    },
    erase: disk.erase,
  };
}
