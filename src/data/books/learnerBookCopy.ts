import { messageOf } from '@/app/requests/errorWording';
import { storage } from '@/app/storage';
import { asList, asRecord } from '@/app/values/values';
import { createQueue } from '@/app/values/queue';
import { jsonText, listText } from '@/data/saving';
import { expectArrival, hasArrived, markArrived } from '@/data/sync/arrivals';
import {
  type Changes,
  differences,
  followedBy,
  NO_CHANGES,
  NOTHING_SENT,
  type Part,
  patch,
  redo,
  type Row,
  sending,
  type Shape,
  sinceArrival,
} from '@/data/sync/changes';
import { DailySyncService } from '@/data/sync/DailySyncService';
import { claimDevice } from '@/data/sync/deviceOwner';
import { readStoredLearner } from '@/data/user/learner';
import { keepOnDisk } from './bookOnDisk';
import { type Failure, LEARNER_BOOKS, type LearnerBookName } from './learnerBooks';

// One learner book in its three places: memory, disk, cloud.
//
// The cloud counts what is missing in an upload as removed here. So whatever comes down is taken over, with what was
// done here meanwhile on top, and nothing goes up that isn't on the disk. Each wait below may be the last thing the app
// does: what is on the disk must then be enough to go on.

export type LearnerBook<Entry extends object> = {
  name: LearnerBookName;
  key: string;
  shape: Shape<Entry>;
  /** The collection in a stored value, whatever its form. */
  read(value: unknown): Entry[];
  /** What a copy from the cloud becomes here. */
  receive(entries: Entry[]): Entry[];
  /** Joins two copies of which nobody knows what they have in common. */
  merge(mine: readonly Entry[], theirs: readonly Entry[]): Entry[];
  /** What is still worth keeping; the same list when that's all of it. */
  prune(entries: readonly Entry[]): readonly Entry[];
  download(userId: string): Promise<Entry[]>;
  upload(userId: string, phone: string, entries: readonly Entry[], allowEmpty: boolean): Promise<unknown>;
  /** Whether the cloud has all that was uploaded, by the upload's result. */
  hasArrivedWhole(result: unknown): boolean;
  /** The number of its items. */
  count(entries: readonly Entry[]): number;
};

export type CopyState = {
  /** Something was changed here that the cloud doesn't have yet. */
  hasPendingUpload: boolean;
  /** Raised by every change that the learner makes. */
  dataRevision: number;
};

/** Where the store keeps its book. */
export type Memory<Entry> = {
  entries(): readonly Entry[];
  state(): CopyState;
  show(entries: readonly Entry[], state: Partial<CopyState>): void;
};

export type UploadOptions = { allowEmpty?: boolean; onlyChanges?: boolean };

const SAVE_FAILURE = '学习数据保存失败，请检查存储空间后重试';
const READ_FAILURE = '学习数据读取失败，请重新打开应用后重试';

export const isSkipped = (result: unknown): boolean => Boolean(asRecord(result).skipped);

/** A text that begins with ⚠️ only warns: the learner goes on with what is here. */
export function report(name: LearnerBookName, failure: Failure, error: unknown): void {
  const text = LEARNER_BOOKS[name].failures[failure];
  if (text.startsWith('⚠️')) console.warn(text, messageOf(error));
  else console.error(text, error);
}

const itemsOf = ({ items }: Part) => items;

/** What is known of the copy in memory. */
const newLife = () => ({
  /** Memory holds what is on the disk, or what will be there in a moment. */
  isRead: false,
  reading: undefined as Promise<void> | undefined,
  /** What was done here since the cloud and this device last agreed; null: nobody knows. */
  changes: NO_CHANGES as Changes | null,
  /** Those that are just going up or are being given up; they count again when that fails. */
  leaving: NO_CHANGES as Changes | null,
  /** Uploads have begun of which nobody knows whether they came through. */
  sent: NOTHING_SENT,
  /** What the cloud believes depends on the order: one exchange after the other. */
  exchanges: createQueue(),
});

export function keepCopy<Entry extends object>(book: LearnerBook<Entry>, memory: Memory<Entry>) {
  const { name, key, shape } = book;
  const { listName } = LEARNER_BOOKS[name];
  const [flagKey, changesKey] = [`${key}_pending_upload`, `${key}_changes`];

  /** Work that was begun for a learner who has left finds another life here. */
  let life = newLife();

  // ---- Disk

  function changesText(): string {
    const { leaving, changes, sent } = life;
    const text = (rows: ReadonlyMap<string, unknown> | null) =>
      rows && `[${[...rows].map((row) => `[${row.map(jsonText).join()}]`).join()}]`;
    return `{"rows":${text(leaving && changes && followedBy(leaving, changes))},"sent":${text(sent)}}`;
  }

  const disk = keepOnDisk(
    book,
    memory.entries,
    () => [[changesKey, changesText()], ...(memory.state().hasPendingUpload ? [[flagKey, 'true'] as const] : [])],
    (error) => report(name, 'load', error),
  );

  /** Gives false when the device refused; it's tried again later. */
  async function save(): Promise<boolean> {
    if (!(await disk.save())) return false;
    if (!memory.state().hasPendingUpload) await storage.remove(flagKey);
    return true;
  }

  async function readFromDisk(): Promise<void> {
    const here = life;
    const learner = await readStoredLearner();
    if (learner) await claimDevice(learner.userId);
    const { entries, isWhole, beside } = await disk.load([flagKey, changesKey]);
    // What is missing here may still be in the cloud, and must not be taken for removed.
    if (!isWhole && learner) await expectArrival(learner.userId, name);
    if (here !== life) return;

    const [flag, since] = [beside[0], asRecord(beside[1])];
    const early = here.changes ?? NO_CHANGES;
    const known = Array.isArray(since.rows)
      ? new Map<string, Row | null>(since.rows)
      : entries.length
        ? null
        : NO_CHANGES;
    here.changes = known;
    here.sent = new Map(asList(since.sent) as [string, Row[]][]);
    here.isRead = true;
    disk.take();
    const mine = memory.entries();
    memory.show(entries, { hasPendingUpload: Boolean(flag || known?.size) });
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
      report(name, 'load', error);
    }
  }

  // ---- Changes of the learner

  function take(entries: readonly Entry[], state: Partial<CopyState>): void {
    const { before, after } = differences(shape, memory.entries(), entries);
    life.changes = life.changes && followedBy(life.changes, before);
    disk.note(after);
    memory.show(entries, state);
  }

  /** Resolves once the change is on the disk. */
  async function change(entries: readonly Entry[]): Promise<void> {
    if (entries === memory.entries()) return;
    take(book.prune(entries), { hasPendingUpload: true, dataRevision: memory.state().dataRevision + 1 });
    void DailySyncService.markPendingChanges();
    await load();
    await save();
  }

  // ---- Cloud

  function setOut(): void {
    life.leaving = life.changes;
    life.changes = NO_CHANGES;
  }

  function comeBack(): void {
    life.changes = life.leaving && life.changes && followedBy(life.leaving, life.changes);
    life.leaving = NO_CHANGES;
  }

  function adopt(cloud: readonly Entry[]): void {
    const mine = memory.entries();
    const { changes, sent } = life;
    const open = changes && sent.size ? sinceArrival(shape, changes, sent, cloud) : changes;
    const entries = open ? redo(shape, open, mine, cloud) : book.merge(mine, cloud);
    const { after } = differences(shape, mine, entries);
    disk.note(after);
    // Whatever is the same as before stays the same object: nothing is drawn or worked out anew for it.
    if (after.size) memory.show(mine.length ? patch(shape, mine, after) : entries, {});
    agree(differences(shape, cloud, entries).before);
  }

  /** Cloud and device are the same but for these changes. */
  function agree(changes: Changes): void {
    Object.assign(life, { changes, leaving: NO_CHANGES, sent: NOTHING_SENT });
    memory.show(memory.entries(), { hasPendingUpload: changes.size > 0 });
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

  /** `discard` gives up what was changed here before. */
  async function bringDown(userId: string, discard: boolean, stay: () => void): Promise<void> {
    await expectArrival(userId, name);
    stay();
    if (discard) setOut();
    try {
      const cloud = book.receive(await book.download(userId));
      // Their texts are compared next; made here, they don't hold up a frame.
      for (const entries of [cloud, memory.entries()]) await listText(shape.partsOf(entries).flatMap(itemsOf));
      stay();
      adopt(cloud);
    } catch (error) {
      if (discard) comeBack();
      throw error;
    }
    if (!(await save())) throw new Error(SAVE_FAILURE);
    stay();
    await markArrived(userId, name);
  }

  const download = (discard: boolean): Promise<void> =>
    exchange(async (stay) => {
      const learner = await readStoredLearner();
      if (learner) await bringDown(learner.userId, discard, stay);
      else console.warn(`用户未登录，无法从服务器加载${listName}`);
    });

  /** Does again what an interrupted download has left undone. */
  const finishDownload = (): Promise<void> =>
    exchange(async (stay) => {
      const learner = await readStoredLearner();
      if (learner && !(await hasArrived(learner.userId, name))) await bringDown(learner.userId, false, stay);
    });

  /** `onlyChanges` sends nothing when the cloud has it all. */
  const upload = ({ allowEmpty = false, onlyChanges = false }: UploadOptions): Promise<unknown> =>
    exchange(async (stay) => {
      const learner = await readStoredLearner();
      if (!learner?.phone) {
        console.warn(`用户未登录，无法同步${listName}到服务器`);
        throw new Error('用户未登录');
      }
      if (!(await hasArrived(learner.userId, name))) await bringDown(learner.userId, false, stay);
      stay();
      const { hasPendingUpload } = memory.state();
      if (onlyChanges && !hasPendingUpload && life.changes?.size === 0) return undefined;
      return sendUp(learner.userId, learner.phone, allowEmpty || hasPendingUpload, stay);
    });

  async function sendUp(userId: string, phone: string, allowEmpty: boolean, stay: () => void): Promise<unknown> {
    const entries = book.prune(memory.entries());
    if (entries !== memory.entries()) take(entries, {});
    setOut();
    try {
      life.sent = sending(shape, life.sent, life.leaving ?? NO_CHANGES, entries);
      if (!(await save())) throw new Error(SAVE_FAILURE);
      const result = await book.upload(userId, phone, entries, allowEmpty);
      stay();
      if (isSkipped(result) || !book.hasArrivedWhole(result)) comeBack();
      else agree(life.changes ?? NO_CHANGES);
      await save();
      return result;
    } catch (error) {
      comeBack();
      throw error;
    }
  }

  return {
    load,
    save,
    change,
    download,
    finishDownload,
    upload,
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
