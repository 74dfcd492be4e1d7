import { createStore } from 'zustand/vanilla';
import { storage } from '@/app/storage';
import { readStored } from '@/app/storage/storedValue';
import { learnerDataApi, type DayMap } from '@/data/collections/learnerDataApi';
import { createOwnSeconds } from '@/data/time/ownSeconds';
import { talkDaysKey } from '@/data/time/studyDaysOnDisk';
import { addToDays, mergeDays, normalizeDays, secondsByDay } from './practiceTime';

const TICK_MS = 1000;
const WRITE_AFTER_SECONDS = 10;
export const UPLOAD_AFTER_SECONDS = 300;

export type Learner = { userId: string | null; phone: string | null };

type Ports = {
  storage: Pick<typeof storage, 'set'> & { read: typeof readStored };
  api: Pick<typeof learnerDataApi, 'getLearningTimePayload' | 'syncAiTalkTimeHistory'>;
  now(): number;
};

/** Each learner on this device gets a record of their own, so that times never mix. */
type Record = Learner & {
  /** Saving or uploading before this is true would overwrite the stored days. */
  isLoaded: boolean;
  loading: Promise<void> | null;
  hasUnsaved: boolean;
  sinceWrite: number;
  sinceUpload: number;
  isUploading: boolean;
};

export function createPracticeTracker({ storage: disk, api, now }: Ports) {
  const store = createStore<{ history: DayMap; seenAt: number }>(() => ({ history: {}, seenAt: now() }));
  const newRecord = (learner: Learner): Record => ({
    ...learner,
    isLoaded: false,
    loading: null,
    hasUnsaved: false,
    sinceWrite: 0,
    sinceUpload: 0,
    isUploading: false,
  });
  let record = newRecord({ userId: null, phone: null });
  let isTracking = false;
  let isInFront = true;
  let lastTick = now();
  const own = createOwnSeconds();
  let timer: ReturnType<typeof setTimeout> | undefined;

  async function read(mine: Record): Promise<void> {
    const stored = await disk.read(talkDaysKey(mine.userId!));
    // After a failure, `isLoaded` stays false, and `write` reads the stored days again.
    if (mine !== record || stored.state === 'failed') return;
    const days = normalizeDays(stored.state === 'value' ? stored.value : {});
    // Adds the seconds that were counted while storage was being read.
    store.setState(({ history }) => ({ history: addToDays(days, history) }));
    mine.isLoaded = true;
  }

  const load = (mine: Record): Promise<void> =>
    (mine.loading ??= read(mine).finally(() => {
      mine.loading = null;
    }));

  async function write(): Promise<void> {
    const mine = record;
    if (!mine.userId || !mine.hasUnsaved) return;
    if (!mine.isLoaded) await load(mine);
    if (mine !== record || !mine.isLoaded) return;
    mine.hasUnsaved = false;
    mine.sinceWrite = 0;
    if (!(await disk.set(talkDaysKey(mine.userId), store.getState().history))) mine.hasUnsaved = true;
  }

  async function upload(): Promise<void> {
    const mine = record;
    if (!mine.userId || !mine.phone || !mine.isLoaded || mine.isUploading) return;
    const { userId, phone } = mine;
    mine.isUploading = true;
    mine.sinceUpload = 0;
    let { history } = store.getState();
    try {
      await write();
      await own.upload(async () => {
        if (mine === record) ({ history } = store.getState()); // the cloud's days may have come meanwhile
        await api.syncAiTalkTimeHistory(userId, phone, history);
      });
    } catch {
      // No retry, because the next upload sends all days again.
    } finally {
      mine.isUploading = false;
    }
  }

  async function syncWithCloud(): Promise<void> {
    const mine = record;
    const { userId } = mine;
    if (!userId || !mine.phone || !mine.isLoaded) return;
    const isComplete = await own.download(async (missingSeconds) => {
      const payload = await api.getLearningTimePayload(userId).catch(() => null);
      if (mine !== record || !payload) return true;
      const days = Object.entries(normalizeDays(payload.aiTalkTimeHistory));
      const cloud = Object.fromEntries(days.map(([day, seconds]) => [day, seconds + missingSeconds(day)]));
      const { history } = store.getState();
      const merged = mergeDays(cloud, history);
      const isNewTo = (known: DayMap) => Object.entries(merged).some(([day, seconds]) => known[day] !== seconds);
      if (isNewTo(history)) {
        store.setState({ history: merged });
        mine.hasUnsaved = true;
        await write();
      }
      return !isNewTo(cloud);
    });
    if (mine === record && !isComplete) await upload();
  }

  function tick(): void {
    const previous = lastTick;
    lastTick = now();
    if (!isTracking || !isInFront) return;
    const added = secondsByDay(previous, lastTick);
    const seconds = Object.values(added).reduce((sum, value) => sum + value, 0);
    if (!seconds) return;
    store.setState(({ history }) => ({ history: addToDays(history, added), seenAt: lastTick }));
    own.count(seconds);
    record.hasUnsaved = true;
    record.sinceWrite += seconds;
    record.sinceUpload += seconds;
  }

  /** Not an interval: its ticks can be less than a second apart, and `tick` counts whole seconds. */
  function waitForTick(): void {
    clearTimeout(timer);
    timer = isTracking
      ? setTimeout(() => {
          tick();
          if (record.sinceWrite >= WRITE_AFTER_SECONDS) void write();
          if (record.sinceUpload >= UPLOAD_AFTER_SECONDS) void upload();
          waitForTick();
        }, TICK_MS)
      : undefined;
  }

  return {
    store,

    /** Resolves when the stored days are read and merged with the cloud's. */
    async setLearner(learner: Learner): Promise<void> {
      if (learner.userId === record.userId && learner.phone === record.phone) return;
      tick();
      void write();
      const mine = (record = newRecord(learner));
      store.setState({ history: {} });
      if (!mine.userId) return;
      await load(mine);
      if (mine === record) await syncWithCloud();
    },

    setTracking(next: boolean): void {
      if (next === isTracking) return;
      tick();
      lastTick = now();
      isTracking = next;
      waitForTick();
      if (next) return void syncWithCloud();
      void write();
      void upload();
    },

    /** Updates the practice times: a new day may have begun, or the learner may have practised on another device. */
    refresh(): Promise<void> {
      store.setState({ seenAt: now() });
      return syncWithCloud();
    },

    /** Pauses counting while the app is in the background. */
    setInFront(next: boolean): void {
      if (next === isInFront) return;
      tick();
      isInFront = next;
      lastTick = now();
      store.setState({ seenAt: lastTick });
      void write();
      if (!next) void upload();
      else if (isTracking) void syncWithCloud();
    },
  };
}

export const practiceTracker = createPracticeTracker({
  storage: { set: storage.set, read: readStored },
  api: learnerDataApi,
  now: Date.now,
});
