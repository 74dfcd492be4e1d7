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

// How long the learner has studied, day by day. Wherever figures for one day meet (disk, cloud, clock, and when it was on
// all devices), the largest holds: so nothing that comes late or twice takes time away or counts it again.
//
// The clock changes `todayLearningTime` alone: a tick draws only what shows the seconds.

const TICKS_UNTIL_SAVED = 10;

/** How often a day's time goes up while somebody studies. */
export const UPLOAD_INTERVAL_SECONDS = 300;
/** Once so much is studied, it goes up with each lesson alone. */
const LAST_UPLOAD_SECONDS = 1800;
const EVERY_UPLOAD = `每${UPLOAD_INTERVAL_SECONDS / 60}分钟自动上传`;

const NO_DAYS: readonly DayEntry[] = [];

const initial = () => ({
  /** Seconds learned on `learningDay`. */
  todayLearningTime: 0,
  learningDay: shanghaiDay(Date.now()),
  /** The oldest day first. */
  learningDailyTimeList: [] as readonly DayEntry[],
  /** Study of more than a year ago: it counts for a learner's totals alone. */
  earlierDays: NO_DAYS,
  timerInterval: null as ReturnType<typeof setInterval> | null,
  isLearning: false,
  isInitialized: false,
  /** The learner's days have come to this device, however long ago. */
  hasMetCloud: false,
});

type LearningActions = {
  /** Never rejects: without the cloud the learner goes on with what is here. */
  setup(fromCloud?: boolean, userId?: string | null): Promise<void>;
  /** Rejects when the cloud's copy did not come. */
  loadFromServer(userId: string): Promise<readonly DayEntry[]>;
  syncToServer(userId: string, phone: string): Promise<void>;
  /** Files the seconds of a day that is over. */
  lookAtDay(): void;

  startLearning(): Promise<void>;
  /** Saves nothing. */
  pauseLearning(): void;
  /** A phone's timers stand still while the app is in the background: this counts the seconds that they missed. */
  catchUp(): void;
  saveTodayLearningTime(userId?: string | null): Promise<void>;
  addLearningTime(seconds: number): Promise<void>;

  reset(): void;
  /** Saves what is due, then resets: the learner signs out. */
  forget(): Promise<void>;
};

export type LearningState = ReturnType<typeof initial> & LearningActions & typeof masteredWordActions;

export const useLearningStore = create<LearningState>()((set, get) => {
  /** Whose days are in memory; null before the disk has been read. */
  let owner: string | null = null;
  /** The cloud's days have come down since the start. */
  let hasCloudDays = false;
  let savedEarlierDays = NO_DAYS;
  /** When the learner has studied, on all devices as far as known. */
  let spans: SpansByDay = {};
  /** Raised at a sign-out: what was being read for the learner before comes too late. */
  let session = 0;
  const turns = createQueue();

  /** The last of several quick starts and pauses holds. */
  let generation = 0;
  let ticks = 0;
  /** When the last second was counted, by `performance.now()`: setting the device's clock doesn't change that. */
  let countedAt = 0;
  const own = createOwnSeconds();
  const retry = createRetry(() => void save());
  const joining = createRetry(() => void joinOtherDevices());

  /** Screens close after their learner has signed out: what they still save is that learner's. */
  function learnerId(userId?: string | null): string {
    const { id, uid, phone } = asRecord(useLearner.getState().learner);
    return firstText(userId, id, uid, phone, owner);
  }

  /** Joins days with those in memory. Seconds of a day that is over are filed under it; today begins at what it has. */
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

  /** Brings a learner's days into memory. Gives false when the disk can't be read: then nothing may be written. */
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
        // Else the next start would take what is learned until then for all of it.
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

  /** Gives false when the device refused. */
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

  /** Gives false when the device refused to keep the days that came. */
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

  /** Another device may have been used since: the clock goes on from what that one has counted. */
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
    if (state !== 'active') void saveSeconds(); // perhaps the page is loaded again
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
      if (!hasCloudDays) await bringDown(userId); // what a full device can't keep has to go up all the same
      await get().saveTodayLearningTime(userId);
      await own.send(async () => {
        take([]);
        const { earlierDays, learningDailyTimeList } = get();
        const sentSpans = spans; // without what the clock counts from here on: that would come back and count twice
        // Earlier days too: while a device's clock is years behind, what is learned there is filed under them.
        const history = listToHistory([...earlierDays, ...learningDailyTimeList]);
        // A conversation sends its time as it ends. What didn't get through then goes along, or a sign-out would delete it.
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
