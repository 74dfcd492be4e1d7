import { AppState } from 'react-native';
import { create } from 'zustand';
import { messageOf } from '@/app/requests/errorWording';
import { storage } from '@/app/storage';
import { createRetry } from '@/app/values/retry';
import { shanghaiDay, shanghaiSecond } from '@/app/values/days';
import { createQueue } from '@/app/values/queue';
import { asRecord, firstNonEmpty, toCount, toText } from '@/app/values/values';
import { SAVE_FAILURE } from '@/data/collections/collectionCopy';
import { type DayEntry, type DayMap, learnerDataApi } from '@/data/collections/learnerDataApi';
import { useMasteredElementsStore } from '@/data/books/useMasteredElementsStore';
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
  writeWasDownloaded,
  writeSeconds,
  writeStudyDays,
} from './studyDaysOnDisk';
import { heatmap, studyStats, totalMinutes, weeklyMinutes, weeklyTrend } from './studyFigures';

// Study time by day. Where the running timer, the disk and the cloud differ, the longest time of a day counts.

const TICKS_UNTIL_SAVED = 10;

export const UPLOAD_INTERVAL_SECONDS = 300;
const LAST_REGULAR_UPLOAD_SECONDS = 1800;
const EVERY_UPLOAD = `每${UPLOAD_INTERVAL_SECONDS / 60}分钟自动上传`;

const NO_DAYS: readonly DayEntry[] = [];

const initial = () => ({
  /** Seconds studied on `learningDay`: the only field that changes with each tick. */
  todayLearningTime: 0,
  learningDay: shanghaiDay(Date.now()),
  learningDailyTimeList: [] as readonly DayEntry[],
  /** Days more than a year ago, which only count for totals. */
  earlierDays: NO_DAYS,
  ...studyStats([], Date.now()),
  masteredWords: useMasteredElementsStore.getState().masteredElements.length,
  todayLearnedWords: 0,
  dailyWordsTarget: 30,
  timerInterval: null as ReturnType<typeof setInterval> | null,
  isLearning: false,
  isInitialized: false,
  /** The cloud's study time was downloaded to this device at least once. */
  wasDownloaded: false,
});

type LearningActions = {
  /** If the download fails, the study time stored on the device is used. */
  setup(fromCloud?: boolean, userId?: string | null): Promise<void>;
  /** Rejects if the download fails. */
  loadFromServer(userId: string): Promise<readonly DayEntry[]>;
  syncToServer(userId: string, phone: string): Promise<void>;
  /** Whether the learner has studied since the last upload. */
  hasUnsentTime(): boolean;
  /** Saves today's study time and returns all days. */
  syncLearningHistoryForToday(userId?: string | null): Promise<DayMap>;
  /** Also starts a new day after midnight. */
  calculateStats(): void;

  startLearning(): Promise<void>;
  /** Stops the timer without saving. */
  pauseLearning(): void;
  /** Counts seconds that the timer missed while the app was in the background. */
  catchUp(): void;
  saveTodayLearningTime(userId?: string | null): Promise<void>;
  addLearningTime(seconds: number): Promise<void>;

  getTotalMinutes(): number;
  getWeeklyTrend(): ReturnType<typeof weeklyTrend>;
  getHeatmapData(): ReturnType<typeof heatmap>;
  getWeeklyTotalMinutes(): number;

  updateTodayLearnedWords(count: number): void;
  addLearnedWord(): void;
  updateMasteredWords(count: number): void;

  reset(): void;
  /** Saves pending changes, then resets the store. */
  forget(): Promise<void>;
};

export type LearningState = ReturnType<typeof initial> & LearningActions & typeof masteredWordActions;

export const useLearningStore = create<LearningState>()((set, get) => {
  let loadedLearnerId: string | null = null;
  let hasDownloadedSinceStart = false;
  let savedEarlierDays = NO_DAYS;
  /** At which times of the day the learner has studied, on all devices. */
  let spans: SpansByDay = {};
  /** Increased by each sign-out: late replies from an earlier session are ignored. */
  let session = 0;
  const turns = createQueue();

  /** Increased by each start and pause, so that a slow start notices a later pause. */
  let generation = 0;
  let ticks = 0;
  /** By `performance.now()`, which doesn't change when the device's clock is set. */
  let countedAt = 0;
  const own = createOwnSeconds();
  const retry = createRetry(() => void save());
  const joining = createRetry(() => void continueFromOtherDevices());

  /** Right after a sign-out this is still the previous learner, since pages save the study time while they close. */
  function learnerId(userId?: string | null): string {
    const { id, uid, phone } = asRecord(useLearner.getState().learner);
    return firstNonEmpty(userId, id, uid, phone, loadedLearnerId);
  }

  /** Also starts a new day after midnight. */
  function mergeDays(days: readonly DayEntry[]): void {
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
      ...studyStats(joined, now),
    });
  }

  /** Resolves to false if the disk can't be read: saving then could overwrite stored study time. */
  const loadFromDisk = (id: string): Promise<boolean> =>
    turns.run(async () => {
      if (loadedLearnerId === id) return true;
      try {
        const here = session;
        const { days, spans: kept, wasDownloaded } = await readStudyDays(id, Date.now());
        if (here !== session) return false;
        if (loadedLearnerId !== null) get().reset();
        loadedLearnerId = id;
        spans = joinSpans(spans, kept);
        mergeDays(days);
        set({ wasDownloaded });
        return true;
      } catch (error) {
        console.error('初始化学习时长失败:', error);
        return false;
      }
    });

  async function saveSeconds(): Promise<boolean> {
    const { learningDay, todayLearningTime } = get();
    return !loadedLearnerId || writeSeconds(loadedLearnerId, learningDay, todayLearningTime, spans);
  }

  /** Resolves to false when the disk refused to write. */
  async function save(): Promise<boolean> {
    if (loadedLearnerId === null) return false;
    const { learningDailyTimeList: days, earlierDays } = get();
    const written = await Promise.all([
      !days.length || writeStudyDays(loadedLearnerId, days),
      earlierDays === savedEarlierDays || writeEarlierDays(loadedLearnerId, earlierDays),
      saveSeconds(),
    ]);
    const isSaved = written.every(Boolean);
    if (isSaved) savedEarlierDays = earlierDays;
    retry.ended(isSaved);
    return isSaved;
  }

  /** Resolves to false when the disk refused to write. */
  function downloadAndMerge(userId: string): Promise<boolean> {
    const asked = session;
    return own.download(async (missingSeconds) => {
      if (asked !== session) throw new Error('用户未登录');
      if (!(await loadFromDisk(userId))) throw new Error(SAVE_FAILURE);
      const here = session;
      const { learningTimeHistory, learningTimeSpans } = await learnerDataApi.getLearningTimePayload(userId);
      if (here !== session) throw new Error('用户未登录');
      spans = joinSpans(spans, learningTimeSpans);
      mergeDays(
        historyToList(learningTimeHistory).map(({ date, duration }) => ({
          date,
          duration: duration + missingSeconds(date),
        })),
      );
      const isSaved = await save();
      hasDownloadedSinceStart = true;
      if (isSaved && !get().wasDownloaded) void writeWasDownloaded(userId);
      set({ wasDownloaded: true });
      return isSaved;
    });
  }

  async function continueFromOtherDevices(): Promise<void> {
    const { id, uid } = asRecord(useLearner.getState().learner);
    const userId = firstNonEmpty(id, uid);
    if (!userId || !get().isLearning) return;
    try {
      await downloadAndMerge(userId);
      joining.ended(true);
    } catch (error) {
      console.warn('从云端获取学习时长失败，使用本地数据:', messageOf(error));
      joining.ended(false);
    }
  }

  async function uploadAtMark(seconds: number): Promise<void> {
    const { id, uid, phone } = asRecord(useLearner.getState().learner);
    const userId = firstNonEmpty(id, uid);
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
      mergeDays([]);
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
    if (seconds % UPLOAD_INTERVAL_SECONDS === 0 && seconds <= LAST_REGULAR_UPLOAD_SECONDS) void uploadAtMark(seconds);
  }

  AppState.addEventListener('change', (state) => {
    if (state !== 'active') void saveSeconds(); // the browser may close or reload the page next
  });

  useMasteredElementsStore.subscribe(({ masteredElements }) => get().updateMasteredWords(masteredElements.length));

  return {
    ...masteredWordActions,
    ...initial(),

    async setup(fromCloud = false, userId = null) {
      if (await loadFromDisk(learnerId(userId))) mergeDays([]);
      try {
        if (fromCloud && userId) await get().loadFromServer(userId);
      } catch (error) {
        console.warn('从云端获取学习时长失败，使用本地数据:', messageOf(error));
      }
      set({ isInitialized: true });
    },

    async loadFromServer(userId) {
      if (!userId) return [];
      if (!(await downloadAndMerge(userId))) throw new Error(SAVE_FAILURE);
      return get().learningDailyTimeList;
    },

    async syncToServer(userId, phone) {
      if (!userId || !phone) throw new Error('用户未登录');
      if (!hasDownloadedSinceStart) await downloadAndMerge(userId); // even if the disk is full, the time is uploaded
      await get().syncLearningHistoryForToday(userId);
      await own.upload(async () => {
        if (loadedLearnerId !== userId) throw new Error('用户未登录');
        mergeDays([]);
        const { earlierDays, learningDailyTimeList } = get();
        const sentSpans = spans; // without later seconds, which would be downloaded again and count twice
        // Also uploads days more than a year ago: a wrong clock can have added today's study time to them.
        const history = listToHistory([...earlierDays, ...learningDailyTimeList]);
        // Also uploads the time spent with the coach: if its own upload has failed, a sign-out would delete it.
        const talks = await storage.get<DayMap>(talkDaysKey(userId), {});
        await learnerDataApi.syncLearningTimeHistory(userId, phone, history, talks, {}, sentSpans);
      });
    },

    hasUnsentTime: own.hasUnsent,

    async syncLearningHistoryForToday(userId = null) {
      await get().saveTodayLearningTime(userId);
      return listToHistory(get().learningDailyTimeList);
    },

    calculateStats: () => mergeDays([]),

    // ---- Timer

    async startLearning() {
      if (get().isLearning) return;
      generation += 1;
      const mine = generation;
      await loadFromDisk(learnerId());
      if (mine !== generation) return;
      mergeDays([]);
      void saveSeconds();
      ticks = 0;
      countedAt = performance.now();
      set({ isLearning: true, timerInterval: setInterval(tick, 1000) });
      void continueFromOtherDevices();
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
      if (!(await loadFromDisk(learnerId(userId)))) return;
      mergeDays([]);
      await save();
    },

    async addLearningTime(seconds) {
      count(toCount(seconds));
      await get().saveTodayLearningTime();
    },

    getTotalMinutes: () => totalMinutes(get().learningDailyTimeList),
    getWeeklyTrend: () => weeklyTrend(get().learningDailyTimeList, Date.now()),
    getHeatmapData: () => heatmap(get().learningDailyTimeList, Date.now()),
    getWeeklyTotalMinutes: () => weeklyMinutes(get().learningDailyTimeList, Date.now()),

    updateTodayLearnedWords: (todayLearnedWords) => set({ todayLearnedWords }),
    addLearnedWord: () => set({ todayLearnedWords: get().todayLearnedWords + 1 }),
    updateMasteredWords: (masteredWords) => set({ masteredWords }),

    reset() {
      get().pauseLearning();
      loadedLearnerId = null;
      hasDownloadedSinceStart = false;
      savedEarlierDays = NO_DAYS;
      spans = {};
      session += 1;
      set(initial());
    },

    async forget() {
      if (loadedLearnerId !== null) mergeDays([]);
      await save();
      get().reset();
    },
  };
});
