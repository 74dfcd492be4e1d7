import { AppState } from 'react-native';
import { readAllStored, type Stored } from '@/app/storage/storedValue';
import { createQueue } from '@/app/values/queue';
import { asList, asRecord, isRecord } from '@/app/values/values';
import { createSaver, jsonText, listText, saveNow } from '@/data/saving';
import { expectArrival, hasArrived, markArrived } from '@/data/sync/arrivals';
import { claimDevice } from '@/data/sync/deviceOwner';
import { userDataApi } from '@/data/sync/userDataApi';
import { readStoredLearner } from '@/data/user/learner';
import { nextTurn } from '@/platform/idle';
import { agreedOn, changesSince, meetCloud, type ProgressChanges, type Since } from './cloudProgress';
import {
  changeProgress,
  findProgressIndex,
  joinProgressItems,
  normalizeProgressItem,
  type ProgressItem,
  progressKey,
  type ProgressPlace,
  type ProgressUpdate,
} from './progressRecords';

// The progress list in its three places: memory, disk, cloud. Each wait below may be the last thing that the app does:
// what is on the disk must then be enough to go on.
//
// On the disk the list stands whole under its key. Writing two years of it takes 60 ms on a cheap phone, and an answer
// is recorded every few seconds: so the items that changed are written beside it, and the whole list when the app leaves
// the screen.

const KEY = '@course_progress';
/** The items that are newer than those in the list. */
const RECENT_KEY = `${KEY}_recent`;
const SINCE_KEY = `${KEY}_since`;

const SAVE_FAILURE = '学习数据保存失败，请检查存储空间后重试';
const READ_FAILURE = '学习数据读取失败，请重新打开应用后重试';

export type ProgressMemory = {
  list(): readonly ProgressItem[];
  show(list: readonly ProgressItem[]): void;
};

const newLife = () => ({
  /** Memory holds what is on the disk, or what will be there in a moment. */
  isRead: false,
  reading: undefined as Promise<void> | undefined,
  /** What was done before the disk had been read. */
  early: [] as [ProgressPlace, ProgressUpdate][],
  since: { changes: null, mayHaveArrived: false } as Since,
  savedSince: undefined as Since | undefined,
  /** The items that stand in the list on the disk as they are. */
  written: new Set<ProgressItem>(),
  isListDue: false,
  /** What the cloud believes of this device depends on their order: one after the other. */
  exchanges: createQueue(),
});

const valueOf = (stored: Stored | undefined): unknown => {
  if (stored?.state === 'failed') throw stored.error;
  if (stored?.state === 'damaged') console.error('❌ 从本地加载进度失败:', stored.error);
  return stored?.state === 'value' ? stored.value : null;
};

const itemsOf = (list: unknown) => asList(list) as ProgressItem[];

/** Longest time at one go, in ms on this device. */
const SLICE = 4;

/** The items of a list from outside, in slices that let frames through. */
async function receive(list: unknown): Promise<ProgressItem[]> {
  const items: ProgressItem[] = [];
  const now = Date.now();
  let since = performance.now();
  for (const entry of asList(list)) {
    const item = normalizeProgressItem(entry, now);
    if (item) items.push(item);
    if (performance.now() - since < SLICE) continue;
    await nextTurn();
    since = performance.now();
  }
  return joinProgressItems(items);
}

const sinceText = ({ changes, mayHaveArrived }: Since): string =>
  `{"mayHaveArrived":${mayHaveArrived},"changes":${changes && `[${[...changes].map((change) => `[${change.map(jsonText).join()}]`).join()}]`}}`;

export function keepProgress(memory: ProgressMemory) {
  /** Everything known of the list in memory. Whatever still runs for a learner who has left finds another one here. */
  let life = newLife();

  // ---- Disk

  const recent = () => memory.list().filter((item) => !life.written.has(item));

  const saver = createSaver(
    RECENT_KEY,
    () => (life.isRead ? recent() : null),
    () => [
      ...(life.isListDue ? [[KEY, `[${memory.list().map(jsonText).join()}]`] as const] : []),
      ...(life.since === life.savedSince ? [] : [[SINCE_KEY, sinceText(life.since)] as const]),
    ],
  );

  /** Gives false when the device refused; it's tried again then. */
  async function save(): Promise<boolean> {
    const here = life;
    if (!here.isRead) return false;
    const list = memory.list();
    here.isListDue ||= recent().length * 2 > list.length;
    // What changes until the write begins is written too, and once more with the next one.
    const { since, isListDue } = here;
    const isSaved = await saver.save();
    if (!isSaved) return false;
    here.savedSince = since;
    if (isListDue) {
      here.written = new Set(list);
      here.isListDue = false;
    }
    return true;
  }

  AppState.addEventListener('change', (state) => {
    if (state === 'active' || !life.isRead || !recent().length) return;
    life.isListDue = true;
    void save();
    void saveNow();
  });

  async function readFromDisk(): Promise<void> {
    const here = life;
    const learner = await readStoredLearner();
    if (learner) await claimDevice(learner.userId);
    const [list, newer, since] = (await readAllStored([KEY, RECENT_KEY, SINCE_KEY])).map(valueOf);
    // What can't be read here is still in the cloud, and must not be taken for removed.
    if (learner && !(list && newer)) await expectArrival(learner.userId, 'progress');
    if (list && !Array.isArray(list)) console.warn('⚠️ 本地存储数据格式不正确，重置为空数组:', typeof list);

    // Written here, they are in normal form: going through two years of them again would hold up every start.
    const isOwn = isRecord(since);
    const items = new Map((isOwn ? itemsOf(list) : await receive(list)).map((item) => [progressKey(item), item]));
    const written = new Set(items.values());
    for (const item of itemsOf(newer)) items.set(progressKey(item), item);
    if (here !== life) return;

    const { changes, mayHaveArrived } = asRecord(since);
    here.since = {
      changes: Array.isArray(changes) ? (new Map(changes) as ProgressChanges) : null,
      mayHaveArrived: mayHaveArrived === true,
    };
    here.isListDue = !isOwn;
    here.written = written;
    here.isRead = true;
    memory.show([...items.values()]);
    for (const [place, update] of here.early) apply(place, update);
    if (here.early.length) void save();
  }

  /** Reads the disk once: from then on memory is ahead of it. Gives false when the disk couldn't be read. */
  async function load(): Promise<boolean> {
    const here = life;
    if (here.isRead) return true;
    here.reading ??= readFromDisk().finally(() => {
      here.reading = undefined;
    });
    try {
      await here.reading;
    } catch (error) {
      console.error('❌ 从本地加载进度失败:', error);
    }
    return here.isRead;
  }

  // ---- Changes of the learner

  function apply(place: ProgressPlace, update: ProgressUpdate): void {
    const before = memory.list();
    const after = changeProgress(before, place, update);
    if (after === before) return;
    const { changes, mayHaveArrived } = life.since;
    const key = progressKey(place);
    if (changes && !changes.has(key)) {
      const agreed = agreedOn(before[findProgressIndex(before, place)]);
      life.since = { changes: new Map([...changes, [key, agreed]]), mayHaveArrived };
    }
    memory.show(after);
  }

  /** In memory at once. Resolves when it's on the disk. */
  async function change(place: ProgressPlace, update: ProgressUpdate): Promise<void> {
    if (!life.isRead) life.early.push([place, update]);
    apply(place, update);
    if (await load()) await save();
  }

  // ---- Cloud

  type Life = typeof life;

  /** To be asked after each wait for the cloud. */
  function stay(here: Life): void {
    if (here !== life) throw new Error('用户未登录');
  }

  const exchange = (work: (here: Life) => Promise<void>): Promise<void> => {
    const here = life;
    return here.exchanges.run(async () => {
      stay(here);
      if (!(await load())) throw new Error(READ_FAILURE);
      await work(here);
    });
  };

  async function bringDown(here: Life, userId: string): Promise<void> {
    await expectArrival(userId, 'progress');
    const cloud = await receive(await userDataApi.getAllCourseProgress(userId));
    // Their texts are compared next; made here, they don't hold up a frame.
    await listText(cloud);
    await listText(memory.list());
    stay(here);
    const { items, changes } = meetCloud(cloud, memory.list(), here.since);
    here.since = { changes, mayHaveArrived: false };
    memory.show(items);
    if (!(await save())) throw new Error(SAVE_FAILURE);
    stay(here);
    await markArrived(userId, 'progress');
  }

  async function sendUp(here: Life, userId: string, phone: string): Promise<void> {
    if (!(await hasArrived(userId, 'progress'))) await bringDown(here, userId);
    stay(here);
    const { changes, mayHaveArrived } = here.since;
    if (changes?.size === 0 && !mayHaveArrived) return; // the cloud has it all
    const sent = memory.list();
    here.since = { changes, mayHaveArrived: true };
    if (!(await save())) throw new Error(SAVE_FAILURE);
    await userDataApi.syncAllCourseProgressToCloud(userId, phone, sent);
    stay(here);
    here.since = { changes: changesSince(sent, memory.list()), mayHaveArrived: false };
    await save();
  }

  return {
    load,
    change,

    download: (userId: string): Promise<void> =>
      exchange(async (here) => {
        // An upload that got no answer is finished first: what it has done is known then.
        const phone = here.since.mayHaveArrived && (await readStoredLearner())?.phone;
        if (phone && (await hasArrived(userId, 'progress'))) await sendUp(here, userId, phone);
        await bringDown(here, userId);
      }),

    upload: (userId: string, phone: string): Promise<void> => exchange((here) => sendUp(here, userId, phone)),

    save,

    /** Forgets everything in memory; the disk stays as it is. */
    leave(): void {
      life = newLife();
    },
  };
}
