import { messageOf } from '@/app/requests/errorWording';
import { storage } from '@/app/storage';
import { asList, asRecord } from '@/app/values/values';
import { createQueue } from '@/app/values/queue';
import { jsonText, prepareTexts } from '@/data/collections/saving';
import { getCurrentDeviceId } from '@/data/learner/deviceInfo';
import { readStoredLearner, type StoredLearner } from '@/data/learner/learner';
import {
  type Changes,
  differences,
  followedBy,
  NO_CHANGES,
  patch,
  prepareComparison,
  redo,
  type Row,
  type Shape,
} from './changes';
import { keepOnDisk } from './collectionOnDisk';
import { DailySyncService } from './DailySyncService';
import { claimDevice } from './deviceOwner';

// One collection of the learner in its three places: memory, disk, cloud.
//
// The cloud remembers the copy that this device last sent or took, and counts whatever differs in the next upload as
// done here, removals too. So whatever comes down is taken over, with what was done here meanwhile on top; nothing goes
// up that isn't on the disk; and an upload that got no answer is repeated before anything comes down, since until then
// nobody knows what the cloud has. Each wait below may be the last thing the app does: what is on the disk must then be
// enough to go on.

export type Collection<Entry extends object> = {
  /** What its messages call it. */
  name: string;
  key: string;
  shape: Shape<Entry>;
  /** The collection in a stored value, whatever its form; `isOwn` when this store has written it. */
  read(value: unknown, isOwn: boolean): Entry[] | Promise<Entry[]>;
  /** What a copy from the cloud becomes here. */
  receive(entries: unknown[]): Entry[] | Promise<Entry[]>;
  /** Joins two copies of which nobody knows what they have in common. */
  merge(mine: readonly Entry[], theirs: readonly Entry[]): Entry[];
  /** What is still worth keeping; the same list when that's all of it. */
  prune(entries: readonly Entry[]): readonly Entry[];
  download(userId: string): Promise<unknown[]>;
  upload(userId: string, phone: string, entries: readonly Entry[], allowEmpty: boolean): Promise<unknown>;
  /** Whether the cloud has all that was uploaded, by the upload's result. */
  hasArrivedWhole(result: unknown): boolean;
  /** The number of its items. */
  count(entries: readonly Entry[]): number;
  /** Up to so many items are always written whole. */
  short: number;
  /** Loading never rejects: without its data a store begins empty, and writes nothing. */
  onLoadFailure(error: unknown): void;
};

export type CopyState = {
  /** Something was changed here that the cloud doesn't have yet. */
  hasPendingUpload: boolean;
  /** Raised by every change that the learner makes. */
  dataRevision: number;
};

/** Where the store keeps its collection. */
export type Memory<Entry> = {
  entries(): readonly Entry[];
  state(): CopyState;
  show(entries: readonly Entry[], state: Partial<CopyState>): void;
};

export type UploadOptions = { allowEmpty?: boolean; onlyChanges?: boolean };

const SAVE_FAILURE = '学习数据保存失败，请检查存储空间后重试';
const READ_FAILURE = '学习数据读取失败，请重新打开应用后重试';

export const isSkipped = (result: unknown): boolean => Boolean(asRecord(result).skipped);

/** What is known of the copy in memory. */
const newLife = () => ({
  /** Memory holds what is on the disk, or what will be there in a moment. */
  isRead: false,
  reading: undefined as Promise<void> | undefined,
  /** What was done here since the cloud and this device last agreed. */
  changes: NO_CHANGES,
  /** False when nobody knows whether that is all: they have never met, or the disk has lost something. */
  hasMet: true,
  /** An upload has begun, and nobody knows whether it came through. */
  isUnanswered: false,
  /**
   * The id of the device that has the copy which came down last, null while it's on its way. A browser that was cleared
   * is another device to the cloud, even when a learner's data come back there.
   */
  holder: null as string | null,
  /** What the cloud believes depends on the order: one exchange after the other. */
  exchanges: createQueue(),
});

export function keepCopy<Entry extends object>(collection: Collection<Entry>, memory: Memory<Entry>) {
  const { name, key, shape } = collection;
  const [flagKey, changesKey] = [`${key}_pending_upload`, `${key}_changes`];

  /** Work that was begun for a learner who has left finds another life here. */
  let life = newLife();

  // ---- Disk

  function changesText(): string {
    const { changes, hasMet, isUnanswered, holder } = life;
    const rows = [...changes].map((row) => `[${row.map(jsonText).join()}]`);
    return `{"known":${JSON.stringify({ hasMet, isUnanswered, holder })},"rows":[${rows.join()}]}`;
  }

  const disk = keepOnDisk(collection, memory.entries, () => [
    [changesKey, changesText()],
    ...(memory.state().hasPendingUpload ? [[flagKey, 'true'] as const] : []),
  ]);

  /** Gives false when the device refused; it's tried again later. */
  async function save(): Promise<boolean> {
    if (!(await disk.save())) return false;
    if (!memory.state().hasPendingUpload) await storage.remove(flagKey);
    return true;
  }

  async function readFromDisk(): Promise<void> {
    const here = life;
    const learner = await readStoredLearner();
    // Whoever has left may still have data here for a moment.
    if (!learner) throw new Error('用户未登录');
    await claimDevice(learner.userId);
    const { entries, isWhole, beside } = await disk.load([changesKey, flagKey]);
    if (here !== life) return;

    // What is missing here may still be in the cloud: then nobody knows what the two have in common.
    const [since, flag] = [asRecord(isWhole ? beside[0] : null), beside[1]];
    const early = here.changes;
    here.changes = new Map(asList(since.rows) as [string, Row | null][]);
    Object.assign(here, { hasMet: !entries.length }, since.known);
    here.isRead = true;
    disk.take();
    const mine = memory.entries();
    memory.show(entries, { hasPendingUpload: Boolean(flag || here.changes.size) });
    // What was done before the disk had been read.
    if (early.size) take(redo(shape, early, mine, entries), { hasPendingUpload: true });
  }

  /** What was read once isn't read again: from then on memory is ahead of the disk. */
  async function load(): Promise<void> {
    const here = life;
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
    const { before, after } = differences(shape, memory.entries(), entries);
    life.changes = followedBy(life.changes, before);
    disk.note(after);
    memory.show(entries, state);
  }

  /** Resolves once the change is on the disk. */
  async function change(entries: readonly Entry[]): Promise<void> {
    if (entries === memory.entries()) return;
    take(collection.prune(entries), { hasPendingUpload: true, dataRevision: memory.state().dataRevision + 1 });
    void DailySyncService.markPendingChanges();
    await load();
    await save();
  }

  // ---- Cloud

  /** Cloud and device are the same but for these changes. */
  function agree(changes: Changes): void {
    Object.assign(life, { changes, hasMet: true, isUnanswered: false });
    memory.show(memory.entries(), { hasPendingUpload: changes.size > 0 });
  }

  /** `changes` were done here, and are done again on the cloud's copy. */
  function adopt(cloud: readonly Entry[], changes: Changes, hasMet: boolean): void {
    const mine = memory.entries();
    // What was here before these changes meets the cloud first.
    const common = hasMet ? cloud : collection.merge(patch(shape, mine, changes), cloud);
    const entries = redo(shape, changes, mine, common);
    if (collection.count(mine)) {
      const { after } = differences(shape, mine, entries);
      disk.note(after);
      // Whatever is the same as before stays the same object: nothing is drawn or worked out anew for it.
      if (after.size) memory.show(patch(shape, mine, after), {});
    } else {
      // On a new device there is nothing to compare two years with.
      disk.noteAll();
      memory.show(entries, {});
    }
    agree(differences(shape, cloud, entries).before);
  }

  /** Runs one exchange with the cloud for the learner who is here now. */
  const exchange = <Result>(work: (stay: () => void) => Promise<Result>): Promise<Result> => {
    const here = life;
    return here.exchanges.run(async () => {
      const stay = () => {
        if (here !== life) throw new Error('用户未登录');
      };
      stay();
      await load();
      if (!here.isRead) throw new Error(READ_FAILURE);
      return work(stay);
    });
  };

  const hasArrived = async (): Promise<boolean> => life.holder === (await getCurrentDeviceId());

  const itemsOf = (entries: readonly Entry[]) => shape.partsOf(entries).flatMap(({ items }) => items);

  /** `discard` gives up what was changed here before. */
  async function bringDown(userId: string, discard: boolean, stay: () => void): Promise<void> {
    stay();
    life.holder = null;
    if (!(await save())) throw new Error(SAVE_FAILURE);
    stay();
    const before = memory.entries();
    const cloud = await collection.receive(await collection.download(userId));
    // Their texts are compared next; made here, they don't hold up a frame. A new device has nothing to compare.
    const mine = itemsOf(memory.entries());
    await prepareTexts(mine);
    const withCloudTexts = await prepareComparison(mine.length ? itemsOf(cloud) : []);
    stay();
    withCloudTexts(() => {
      if (discard) adopt(cloud, differences(shape, before, memory.entries()).before, true);
      else adopt(cloud, life.changes, life.hasMet);
    });
    await prepareTexts(itemsOf(memory.entries())); // what was taken over is saved next
    const deviceId = await getCurrentDeviceId();
    stay();
    life.holder = deviceId;
    if (await save()) return;
    life.holder = null;
    throw new Error(SAVE_FAILURE);
  }

  async function sendUp(userId: string, phone: string, allowEmpty: boolean, stay: () => void): Promise<unknown> {
    stay();
    const kept = collection.prune(memory.entries());
    if (kept !== memory.entries()) take(kept, {});
    const sent = memory.entries();
    life.isUnanswered = true;
    if (!(await save())) throw new Error(SAVE_FAILURE);
    const result = await collection.upload(userId, phone, sent, allowEmpty);
    stay();
    life.isUnanswered = false;
    if (!isSkipped(result) && collection.hasArrivedWhole(result))
      agree(differences(shape, sent, memory.entries()).before);
    await save();
    return result;
  }

  /** For the learner who is signed in; nothing is done without one. */
  const download = (work: (learner: StoredLearner, stay: () => void) => Promise<void>): Promise<void> =>
    exchange(async (stay) => {
      const learner = await readStoredLearner();
      if (learner) await work(learner, stay);
      else console.warn(`用户未登录，无法从服务器加载${name}`);
    });

  async function finishUpload({ userId, phone }: StoredLearner, stay: () => void): Promise<void> {
    if (life.isUnanswered && phone && (await hasArrived())) await sendUp(userId, phone, true, stay);
  }

  /** `onlyChanges` sends nothing when the cloud has it all. */
  const upload = ({ allowEmpty = false, onlyChanges = false }: UploadOptions = {}): Promise<unknown> =>
    exchange(async (stay) => {
      const learner = await readStoredLearner();
      if (!learner?.phone) {
        console.warn(`用户未登录，无法同步${name}到服务器`);
        throw new Error('用户未登录');
      }
      if (!(await hasArrived())) await bringDown(learner.userId, false, stay);
      const isDue = memory.state().hasPendingUpload || life.isUnanswered;
      if (onlyChanges && !isDue && !life.changes.size && life.hasMet) return undefined;
      return sendUp(learner.userId, learner.phone, allowEmpty || isDue, stay);
    });

  return {
    load,
    save,
    change,
    upload,

    /** Brings the cloud's copy down, with what was changed here on top. */
    refresh: () =>
      download(async (learner, stay) => {
        await finishUpload(learner, stay);
        await bringDown(learner.userId, false, stay);
      }),

    /** The same for a learner who has just signed in, and who can go on with a copy that is here already. */
    join: () =>
      download(async (learner, stay) => {
        try {
          await finishUpload(learner, stay);
        } catch (error) {
          return console.warn(`上次的上传尚未完成，将在下次同步时重试: ${name}`, messageOf(error));
        }
        await bringDown(learner.userId, false, stay);
      }),

    /** Gives up what was changed here before. */
    replace: () => download(({ userId }, stay) => bringDown(userId, true, stay)),

    /** Does again what an interrupted download has left undone. */
    finishDownload: () =>
      download(async ({ userId }, stay) => {
        if (!(await hasArrived())) await bringDown(userId, false, stay);
      }),

    /** Waits for the exchanges that run. */
    settled: (): Promise<unknown> => life.exchanges.settled(),
    /** Forgets what is known of the copy in memory; the disk stays as it is. */
    leave: () => {
      life = newLife();
      disk.leave();
    },
    erase: () => storage.multiRemove([...disk.keys, flagKey, changesKey]),
  };
}
