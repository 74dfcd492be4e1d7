import { AppState } from 'react-native';
import { create } from 'zustand';
import { messageOf } from '@/app/requests/errorWording';
import { storage } from '@/app/storage';
import { createRetry } from '@/app/values/retry';
import { shanghaiDay, shanghaiSecond } from '@/app/values/days';
import { createQueue } from '@/app/values/queue';
import { asRecord, firstText, toCount, toText } from '@/app/values/values';
import { SAVE_FAILURE } from '@/data/collections/collectionCopy';
import { type DayEntry, type DayMap, learnerDataApi } from '@/data/collections/learnerDataApi';
import { useLearner } from '@/data/learner/learner';
import { masteredWordActions } from './masteredWordActions';
import { createOwnSeconds } from './ownSeconds';
import { joinSpans, lengthen, secondsIn, type SpansByDay } from '@/data/collections/spans';
import {
  beforeYear,
  historyToList,
  listToHistory,
  mergeLearningDailyTimeList,
  MAX_MISSED_SECONDS,
  secondsOn,
  withinYear,
} from './studyDays';
import {
  readStudyDays,
  talkDaysKey,
  writeEarlierDays,
  writeMeeting,
  writeSeconds,
  writeStudyDays,
} from './studyDaysOnDisk';

// How long the learner has studied on each day. Disk, cloud, clock and spans (spans.ts) may have different figures for
// a day: the largest wins, so old or repeated data neither remove time nor count it twice.
//
// A tick of the clock changes `todayLearningTime` only, so that only views with the seconds re-render.

const TICKS_UNTIL_SAVED = 10;

/** How often the day's time is uploaded while somebody studies. */
export const UPLOAD_INTERVAL_SECONDS = 300;
/** Once this much was studied on a day, its time is uploaded only when a lesson ends. */
const LAST_UPLOAD_SECONDS = 1800;
const EVERY_UPLOAD = `每${UPLOAD_INTERVAL_SECONDS / 60}分钟自动上传`;

const NO_DAYS: readonly DayEntry[] = [];

const initial = () => ({
  /** Seconds learned on `learningDay`. */
  todayLearningTime: 0,
  learningDay: shanghaiDay(Date.now()),
  /** The oldest day first. */
  learningDailyTimeList: [] as readonly DayEntry[],
  /** Days from more than a year ago, which only count for totals. */
  earlierDays: NO_DAYS,
  timerInterval: null as ReturnType<typeof setInterval> | null,
  isLearning: false,
  isInitialized: false,
  /** The cloud's study time was downloaded to this device at least once. */
  hasMetCloud: false,
});

type LearningActions = {
  /** Loads the study time. Never rejects: without a network the time on the device is used. */
  setup(fromCloud?: boolean, userId?: string | null): Promise<void>;
  /** Downloads the study time; rejects when that fails. */
  loadFromServer(userId: string): Promise<readonly DayEntry[]>;
  syncToServer(userId: string, phone: string): Promise<void>;
  /** After midnight: adds the last day's seconds to the list of days, and starts a new day. */
  lookAtDay(): void;

  startLearning(): Promise<void>;
  /** Stops the clock without saving. */
  pauseLearning(): void;
  /** A phone's timers stop while the app is in the background: this counts the seconds that they missed. */
  catchUp(): void;
  saveTodayLearningTime(userId?: string | null): Promise<void>;
  addLearningTime(seconds: number): Promise<void>;

  reset(): void;
  /** At a sign-out: saves pending changes, then resets the store. */
  forget(): Promise<void>;
};

export type LearningState = ReturnType<typeof initial> & LearningActions & typeof masteredWordActions;

export const useLearningStore = create<LearningState>()((set, get) => {
  /** Whose days are in memory; null before the disk has been read. */
  let owner: string | null = null;
  /** The study time was downloaded since the app's start. */
  let hasCloudDays = false;
  let savedEarlierDays = NO_DAYS;
  /** At which times of the day the learner has studied, on all devices. */
  let spans: SpansByDay = {};
  /** Counts sign-outs: whatever was requested before one is ignored when it arrives. */
  let session = 0;
  const turns = createQueue();

  /** Counts starts and pauses of the clock, so that a slow start gives up if another one or a pause has followed. */
  let generation = 0;
  let ticks = 0;
  /** When the last second was counted, by `performance.now()`: setting the device's clock doesn't change that. */
  let countedAt = 0;
  const own = createOwnSeconds();
  const retry = createRetry(() => void save());
  const joining = createRetry(() => void joinOtherDevices());

  /**
   * The learner whose study time is saved. After a sign-out, pages that are still closing save time for the previous
   * learner.
   */
  function learnerId(userId?: string | null): string {
    const { id, uid, phone } = asRecord(useLearner.getState().learner);
    return firstText(userId, id, uid, phone, owner);
  }

  /** Merges `days` and the counted seconds into `learningDailyTimeList`, and starts a new day after midnight. */
  function take(days: readonly DayEntry[]): void {
    const now = Date.now();
    const { learningDay, todayLearningTime, learningDailyTimeList, earlierDays } = get();
    const counted = todayLearningTime ? [{ date: learningDay, duration: todayLearningTime }] : [];
    const together = historyToList(secondsIn(spans));
    const all = mergeLearningDailyTimeList([...learningDailyTimeList, ...counted], [...days, ...together]);
    const joined = withinYear(all, now);
    const today = shanghaiDay(now);
    set({
      learningDay: today,
      todayLearningTime: secondsOn(joined, today),
      learningDailyTimeList: joined,
      earlierDays: joined === all ? earlierDays : mergeLearningDailyTimeList(earlierDays, beforeYear(all, now)),
    });
  }

  /** Loads a learner's study time from the disk. Resolves to false if that fails: then nothing may be saved. */
  const open = (id: string): Promise<boolean> =>
    turns.run(async () => {
      if (owner === id) return true;
      try {
        const here = session;
        const { days, spans: kept, hasMetCloud } = await readStudyDays(id, Date.now());
        if (here !== session) return false;
        if (owner !== null) get().reset();
        owner = id;
        spans = joinSpans(spans, kept);
        take(days);
        set({ hasMetCloud });
        // Notes that the cloud's study time is still missing. Else the next start would take this device's time for the
        // learner's whole study time.
        if (id && !hasMetCloud) void writeMeeting(id, false);
        return true;
      } catch (error) {
        console.error('初始化学习时长失败:', error);
        return false;
      }
    });

  async function saveSeconds(): Promise<boolean> {
    const { learningDay, todayLearningTime } = get();
    return !owner || writeSeconds(owner, learningDay, todayLearningTime, spans);
  }

  /** Resolves to false when the disk refused to write. */
  async function save(): Promise<boolean> {
    if (owner === null) return false;
    const { learningDailyTimeList: days, earlierDays } = get();
    const written = await Promise.all([
      !days.length || writeStudyDays(owner, days),
      earlierDays === savedEarlierDays || writeEarlierDays(owner, earlierDays),
      saveSeconds(),
    ]);
    const isSaved = written.every(Boolean);
    if (isSaved) savedEarlierDays = earlierDays;
    retry.ended(isSaved);
    return isSaved;
  }

  /** Downloads the study time and merges it. Resolves to false when the disk refused to write. */
  function bringDown(userId: string): Promise<boolean> {
    const asked = session;
    return own.ask(async (onTop) => {
      if (asked !== session) throw new Error('用户未登录');
      if (!(await open(userId))) throw new Error(SAVE_FAILURE);
      const here = session;
      const { learningTimeHistory, learningTimeSpans } = await learnerDataApi.getLearningTimePayload(userId);
      if (here !== session) throw new Error('用户未登录');
      spans = joinSpans(spans, learningTimeSpans);
      take(
        historyToList(learningTimeHistory).map(({ date, duration }) => ({ date, duration: duration + onTop(date) })),
      );
      const isSaved = await save();
      hasCloudDays = true;
      if (isSaved && !get().hasMetCloud) void writeMeeting(userId, true);
      set({ hasMetCloud: true });
      return isSaved;
    });
  }

  /** Downloads when a lesson begins, so that the clock continues from the time that other devices have counted. */
  async function joinOtherDevices(): Promise<void> {
    const { id, uid } = asRecord(useLearner.getState().learner);
    const userId = firstText(id, uid);
    if (!userId || !get().isLearning) return;
    try {
      await bringDown(userId);
      joining.ended(true);
    } catch (error) {
      console.warn('从云端获取学习时长失败，使用本地数据:', messageOf(error));
      joining.ended(false);
    }
  }

  async function uploadAtMark(seconds: number): Promise<void> {
    const { id, uid, phone } = asRecord(useLearner.getState().learner);
    const userId = firstText(id, uid);
    if (!userId || !phone) {
      console.log(`[Learning] 跳过${EVERY_UPLOAD}: ${seconds}s`);
      return;
    }
    console.log(`[Learning] 触发${EVERY_UPLOAD}: ${seconds}s`);
    try {
      await get().syncToServer(userId, toText(phone));
      console.log(`[Learning] ${EVERY_UPLOAD}成功: ${seconds}s`);
    } catch (error) {
      console.error(`学习时长${UPLOAD_INTERVAL_SECONDS / 60}分钟自动上传失败:`, messageOf(error));
    }
  }

  function count(seconds: number): void {
    if (shanghaiDay(Date.now()) !== get().learningDay) {
      take([]);
      void save();
    }
    own.count(seconds);
    spans = lengthen(spans, get().learningDay, shanghaiSecond(Date.now()), seconds);
    set({ todayLearningTime: get().todayLearningTime + seconds });
  }

  function tick(): void {
    countedAt = performance.now();
    count(1);
    const seconds = get().todayLearningTime;
    ticks += 1;
    if (ticks % TICKS_UNTIL_SAVED === 0) void saveSeconds();
    if (seconds % UPLOAD_INTERVAL_SECONDS === 0 && seconds <= LAST_UPLOAD_SECONDS) void uploadAtMark(seconds);
  }

  AppState.addEventListener('change', (state) => {
    if (state !== 'active') void saveSeconds(); // the browser may close or reload the page next
  });

  return {
    ...masteredWordActions,
    ...initial(),

    async setup(fromCloud = false, userId = null) {
      if (await open(learnerId(userId))) take([]);
      try {
        if (fromCloud && userId) await get().loadFromServer(userId);
      } catch (error) {
        console.warn('从云端获取学习时长失败，使用本地数据:', messageOf(error));
      }
      set({ isInitialized: true });
    },

    async loadFromServer(userId) {
      if (!userId) return [];
      if (!(await bringDown(userId))) throw new Error(SAVE_FAILURE);
      return get().learningDailyTimeList;
    },

    async syncToServer(userId, phone) {
      if (!userId || !phone) throw new Error('用户未登录');
      if (!hasCloudDays) await bringDown(userId); // even if the disk is full, the time is uploaded
      await get().saveTodayLearningTime(userId);
      await own.send(async () => {
        take([]);
        const { earlierDays, learningDailyTimeList } = get();
        const sentSpans = spans; // without later seconds, which would be downloaded again and count twice
        // Uploads old days too: if the device's clock is years behind, today's study time is stored under an old day.
        const history = listToHistory([...earlierDays, ...learningDailyTimeList]);
        // Also uploads the study time of conversations: their own upload of it may have failed, and a sign-out would
        // delete it.
        const talks = await storage.get<DayMap>(talkDaysKey(userId), {});
        await learnerDataApi.syncLearningTimeHistory(userId, phone, history, talks, {}, sentSpans);
      });
    },

    lookAtDay: () => take([]),

    // ---- Clock

    async startLearning() {
      if (get().isLearning) return;
      generation += 1;
      const mine = generation;
      await open(learnerId());
      if (mine !== generation) return;
      take([]);
      void saveSeconds();
      ticks = 0;
      countedAt = performance.now();
      set({ isLearning: true, timerInterval: setInterval(tick, 1000) });
      void joinOtherDevices();
    },

    pauseLearning() {
      generation += 1;
      const { timerInterval } = get();
      if (timerInterval) clearInterval(timerInterval);
      set({ isLearning: false, timerInterval: null });
    },

    catchUp() {
      const missed = Math.floor((performance.now() - countedAt) / 1000);
      if (!get().isLearning || missed < 2) return;
      countedAt += missed * 1000;
      count(Math.min(missed, MAX_MISSED_SECONDS));
      void saveSeconds();
    },

    async saveTodayLearningTime(userId = null) {
      if (!(await open(learnerId(userId)))) return;
      take([]);
      await save();
    },

    async addLearningTime(seconds) {
      count(toCount(seconds));
      await get().saveTodayLearningTime();
    },

    reset() {
      get().pauseLearning();
      owner = null;
      hasCloudDays = false;
      savedEarlierDays = NO_DAYS;
      spans = {};
      session += 1;
      set(initial());
    },

    async forget() {
      if (owner !== null) take([]);
      await save();
      get().reset();
    },
  };
});
