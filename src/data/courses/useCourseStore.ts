import { create } from 'zustand';
import { messageOf } from '@/app/requests/errorWording';
import { cacheStorage } from '@/app/storage';
import { forEachInChunks } from '@/app/values/slices';
import { asList, asRecord, toText } from '@/app/values/values';
import { type Course, courseApi, type CoursePack, type CourseRow, type PackSummary } from '@/data/content/courseApi';
import { type CopyState, keepCopy } from '@/data/collections/collectionCopy';
import { RULES } from '@/data/collections/merge';
import { userDataApi } from '@/data/collections/userDataApi';
import { withTimeout } from '@/app/values/withTimeout';
import { type ActiveCourseMap, type CourseType, openCourse } from './activeCourses';
import { changeActiveCourses, forgetFormerActiveCourses, readActiveCourses } from './activeCourseSettings';
import {
  appendProgressSessionToItem,
  changeProgress,
  findProgressIndex,
  freshProgressItem,
  joinProgressItems,
  normalizeCompletedQuestions,
  normalizeCount,
  normalizeProgressItem,
  normalizeProgressType,
  type ProgressItem,
  type ProgressPlace,
  progressPlace,
  type ProgressUpdate,
} from './progressRecords';

const PACKS_CACHE = 'course_packs';

/** How long a page waits for its first list of packs. */
const PACK_LIST_TIMEOUT_MS = 8000;

const initial = {
  /** The pack being shown or studied, its rows with their completion counts. */
  currentCoursePack: null as CoursePack | null,
  currentCourse: null as CourseRow | Course | null,
  courseList: [] as readonly unknown[],
  coursePackList: [] as readonly PackSummary[],
  /** One item for each pack, course and practice type; `findProgressIndex` looks one up. */
  progress: [] as readonly ProgressItem[],
  activeCourseMap: {} as ActiveCourseMap,
  isLoading: false,
  categoryBooks: null,
  coursePacksSearchQuery: '',
  progressInitialized: false,
};

type Id = string | number | null | undefined;
type Type = string | null;

type CourseState = typeof initial & {
  setCoursePackList(list: readonly PackSummary[]): void;
  setCurrentCoursePack(pack: CoursePack | null): void;
  setCourseList(list: readonly unknown[]): void;
  setCoursePacksSearchQuery(text: unknown): void;
  setCurrentCourse(course: CourseRow | Course | null): void;

  loadActiveCourseMap(): Promise<ActiveCourseMap>;
  updateActiveCourseMap(packId: Id, courseId: Id, courseType?: CourseType): Promise<void>;
  removeActiveCourseMap(packId: Id): Promise<void>;
  resetActiveCourseMap(): Promise<void>;

  getCourseCompletionCount(packId: Id, courseId: Id, type?: Type): number;
  getCoursePackStats(packId: Id, courseIds?: readonly Id[]): { completed: number; total: number };
  getCourseProgress(courseId: Id, type?: Type): { completed: number; total: number };

  // What the learner does. In `progress` at once; resolves when it's on the disk, and never rejects.
  updateCompletedQuestions(packId: Id, courseId: Id, questions?: object | null, type?: Type): Promise<void>;
  /** Sets the seconds of the present pass. */
  setProgressLearnDuration(
    packId: Id,
    courseId: Id,
    seconds?: number,
    type?: Type,
    session?: object | null,
  ): Promise<void>;
  appendProgressSession(packId: Id, courseId: Id, session?: object | null, type?: Type): Promise<void>;
  /** Counts a completion and starts the next pass. */
  markCourseCompleted(
    packId: Id,
    courseId: Id,
    _userId?: unknown,
    _questions?: unknown,
    type?: Type,
    session?: object | null,
  ): Promise<void>;
  /** Starts the course again, its count too; its sessions stay. */
  resetCourseProgress(packId: Id, courseId: Id, type?: Type): Promise<void>;
  updateProgress(packId: Id, courseId: Id, completionCount?: number, type?: Type): Promise<void>;

  loadProgressFromLocal(): Promise<readonly ProgressItem[]>;
  /** Never rejects: without the cloud the learner goes on with what is here. */
  syncProgressFromCloud(userId: Id): Promise<readonly ProgressItem[] | undefined>;
  /** The same for whoever must know: rejects when the cloud's copy did not come. */
  loadFromServer(userId: Id): Promise<readonly ProgressItem[]>;
  syncToServer(userId: Id, phone: Id): Promise<void>;

  setup(userId?: Id): Promise<void>;
  loadCoursePack(packId: Id, force?: boolean): Promise<CoursePack>;
  /** A course that could not be fetched says so in `loadFailed`. */
  loadCourse(courseId: string): Promise<Course>;

  reset(): void;
  /** The same once everything is on the disk: the learner leaves. */
  forget(): Promise<void>;
};

/** Gives the pack with the counts of its rows; a row that has its count stays the same object. */
function withCounts(pack: CoursePack, countOf: (row: CourseRow) => number): CoursePack {
  const count = (rows: unknown) =>
    (asList(rows) as CourseRow[]).map((row) => {
      const [courseId, completionCount] = [toText(row.courseId || row.id), countOf(row)];
      const isCounted = row.courseId === courseId && row.completionCount === completionCount;
      return isCounted ? row : { ...row, courseId, completionCount };
    });
  return { ...pack, courses: count(pack.courses), sentenceCourses: count(pack.sentenceCourses) };
}

/** Whether this is the pack as the content host has it; lists hold less of one. */
const isWhole = (pack: CoursePack, packId: Id): boolean =>
  toText(pack.id) === toText(packId) && 'sentenceDescription' in pack && 'wordDescription' in pack;

async function fetchPack(packId: Id): Promise<CoursePack> {
  try {
    return await courseApi.getCoursePackDetail(packId);
  } catch (error) {
    console.error('加载课程包失败:', error);
    throw error;
  }
}

async function receiveProgress(list: readonly unknown[]): Promise<ProgressItem[]> {
  const items: ProgressItem[] = [];
  const now = Date.now();
  await forEachInChunks(list, (entry) => {
    const item = normalizeProgressItem(entry, now);
    if (item) items.push(item);
  });
  return joinProgressItems(items);
}

export const useCourseStore = create<CourseState>()((set, get) => {
  let copyState: CopyState = { hasPendingUpload: false, dataRevision: 0 };
  const copy = keepCopy<ProgressItem>(
    {
      name: '课程进度',
      key: '@course_progress',
      rule: RULES.progress,
      // Written here, it's in normal form: going through two years of it again would hold up every start.
      read: (list, isOwn) => (isOwn ? (asList(list) as ProgressItem[]) : receiveProgress(asList(list))),
      receive: receiveProgress,
      prune: (items) => items,
      count: (items) => items.length,
      download: userDataApi.getAllCourseProgress,
      upload: userDataApi.syncAllCourseProgressToCloud,
      hasArrivedWhole: () => true,
      onLoadFailure: (error) => console.error('❌ 从本地加载进度失败:', error),
    },
    {
      entries: () => get().progress,
      state: () => copyState,
      show(progress, change) {
        copyState = { ...copyState, ...change };
        set({ progress });
      },
    },
  );

  const change = (place: ProgressPlace, update: ProgressUpdate): Promise<void> =>
    copy.change(changeProgress(get().progress, place, update));

  /** How many wait at the moment. */
  let loads = 0;
  async function loading<Result>(work: () => Promise<Result>): Promise<Result> {
    loads += 1;
    set({ isLoading: true });
    try {
      return await work();
    } finally {
      loads -= 1;
      if (!loads) set({ isLoading: false });
    }
  }

  /** How often a pack was asked for: only the last one is shown. */
  let packsAsked = 0;

  /** In the store at once, and in the document on top of what others have written there. */
  async function changeCourses(failure: string, change: (map: ActiveCourseMap) => ActiveCourseMap): Promise<void> {
    set({ activeCourseMap: change(get().activeCourseMap) });
    if (!(await changeActiveCourses(change))) console.error(failure, '稍后会自动重试');
  }

  const itemAt = (packId: Id, courseId: Id, type: Type): ProgressItem | undefined => {
    const place = progressPlace(packId, courseId, type);
    return place ? get().progress[findProgressIndex(get().progress, place)] : undefined;
  };

  /** Shows a course's new count where its pack is open. */
  function showCount(packId: Id, courseId: Id, completionCount: number): void {
    const pack = get().currentCoursePack;
    if (!pack || toText(pack.id) !== toText(packId)) return;
    const countOf = (row: CourseRow) => (toText(row.id) === toText(courseId) ? completionCount : row.completionCount);
    set({ currentCoursePack: withCounts(pack, countOf) });
  }

  async function loadPackList(): Promise<void> {
    const cached = await cacheStorage.get<PackSummary[]>(PACKS_CACHE);
    if (cached) set({ coursePackList: cached });
    const fresh = courseApi.getCoursePacks().then(
      (coursePackList) => {
        if (!coursePackList.length) return;
        set({ coursePackList });
        void cacheStorage.set(PACKS_CACHE, coursePackList);
      },
      (error) => console.warn('从API获取课程包失败，使用缓存数据:', messageOf(error)),
    );
    // It goes on after that, and is shown when it comes.
    if (!cached) await withTimeout(PACK_LIST_TIMEOUT_MS, fresh).catch(() => {});
  }

  return {
    ...initial,

    setCoursePackList: (coursePackList) => set({ coursePackList }),
    setCurrentCoursePack: (currentCoursePack) => set({ currentCoursePack }),
    setCourseList: (courseList) => set({ courseList }),
    setCoursePacksSearchQuery: (text) => set({ coursePacksSearchQuery: typeof text === 'string' ? text : '' }),
    setCurrentCourse: (currentCourse) => set({ currentCourse }),

    // ---- Active courses

    async loadActiveCourseMap() {
      const before = get().activeCourseMap;
      try {
        const activeCourseMap = await readActiveCourses();
        // A course opened meanwhile isn't in what was read.
        if (get().activeCourseMap !== before) return get().loadActiveCourseMap();
        set({ activeCourseMap });
      } catch (error) {
        console.error('加载 activeCourseMap 失败:', error);
      }
      return get().activeCourseMap;
    },

    async updateActiveCourseMap(packId, courseId, courseType = 'sentence') {
      if (!packId || !courseId) return;
      const now = Date.now();
      await changeCourses('保存 activeCourseMap 失败:', (map) =>
        openCourse(map, String(packId), String(courseId), courseType, now),
      );
    },

    async removeActiveCourseMap(packId) {
      if (!packId) return;
      await changeCourses('删除 activeCourseMap 失败:', ({ [String(packId)]: _removed, ...others }) => others);
    },

    async resetActiveCourseMap() {
      await changeCourses('重置 activeCourseMap 失败:', () => ({}));
      await forgetFormerActiveCourses();
    },

    // ---- Questions about the progress

    getCourseCompletionCount: (packId, courseId, type = 'dictation') =>
      itemAt(packId, courseId, type)?.completionCount || 0,

    getCoursePackStats(packId, courseIds = []) {
      const completed = new Set(
        get().progress.flatMap(({ coursePackId, courseId, completionCount }) =>
          coursePackId === toText(packId) && completionCount >= 1 ? [courseId] : [],
        ),
      );
      return { completed: courseIds.filter((id) => completed.has(toText(id))).length, total: courseIds.length };
    },

    getCourseProgress(courseId, type = 'dictation') {
      const item = get().progress.find(
        (one) => one.courseId === toText(courseId) && one.type === normalizeProgressType(type, courseId),
      );
      return { completed: item?.completionCount || 0, total: 0 };
    },

    // ---- What the learner does

    async updateCompletedQuestions(packId, courseId, questions = {}, type = 'dictation') {
      const place = progressPlace(packId, courseId, type);
      if (!place || !questions) return;
      const answered = normalizeCompletedQuestions(questions);
      await change(place, (item) =>
        item && !Object.keys(answered).length
          ? item
          : { ...freshProgressItem(place), ...item, completedQuestions: { ...item?.completedQuestions, ...answered } },
      );
    },

    async setProgressLearnDuration(packId, courseId, seconds = 0, type = 'dictation', session = null) {
      const place = progressPlace(packId, courseId, type);
      if (!place) return;
      const now = Date.now();
      await change(place, (item) => {
        const studied = { ...freshProgressItem(place), ...item, learnDurationSeconds: normalizeCount(seconds) };
        return session ? appendProgressSessionToItem(studied, { ...session, ...place }, now) : studied;
      });
    },

    async appendProgressSession(packId, courseId, session = {}, type = 'dictation') {
      const place = progressPlace(packId, courseId, type || asRecord(session).type);
      if (!place || !session) return;
      const now = Date.now();
      await change(place, (item) =>
        appendProgressSessionToItem(item ?? freshProgressItem(place), { ...session, type: place.type }, now),
      );
    },

    async markCourseCompleted(packId, courseId, _userId, _questions, type = 'dictation', session = null) {
      const place = progressPlace(packId, courseId, type);
      if (!place) {
        console.error('❌ markCourseCompleted: 缺少必要参数', { coursePackId: packId, courseId });
        return;
      }
      const now = Date.now();
      const saved = change(place, (item) => {
        const completed: ProgressItem = {
          ...freshProgressItem(place),
          completionCount: (item?.completionCount ?? 0) + 1,
          lastCompletedAt: new Date(now).toISOString(),
          sessions: item?.sessions ?? [],
        };
        return session ? appendProgressSessionToItem(completed, { ...session, ...place }, now) : completed;
      });
      showCount(packId, courseId, get().getCourseCompletionCount(packId, courseId, type));
      await saved;
    },

    async resetCourseProgress(packId, courseId, type = 'dictation') {
      const place = progressPlace(packId, courseId, type);
      if (!place) return;
      const saved = change(place, (item) => item && { ...item, ...freshProgressItem(place), sessions: item.sessions });
      if (itemAt(packId, courseId, type)) showCount(packId, courseId, 0);
      await saved;
    },

    async updateProgress(packId, courseId, completionCount = 1, type = 'dictation') {
      const place = progressPlace(packId, courseId, type);
      if (!place) return;
      const lastCompletedAt = new Date().toISOString();
      await change(place, (item) => ({ ...freshProgressItem(place), ...item, completionCount, lastCompletedAt }));
    },

    // ---- Disk and cloud

    async loadProgressFromLocal() {
      await copy.load();
      set({ progressInitialized: true });
      return get().progress;
    },

    async syncProgressFromCloud(userId) {
      if (!userId) return undefined;
      try {
        return await get().loadFromServer(userId);
      } catch (error) {
        console.warn('⚠️ 从云端同步进度失败，使用本地数据:', messageOf(error));
        return get().progress;
      }
    },

    async loadFromServer(userId) {
      if (!userId) return [];
      await copy.refresh();
      set({ progressInitialized: true });
      return get().progress;
    },

    async syncToServer(userId, phone) {
      if (!userId || !phone) throw new Error('用户未登录');
      await copy.upload({ onlyChanges: true });
    },

    // ---- Packs and courses

    async setup(userId = null) {
      const { loadActiveCourseMap, loadProgressFromLocal, syncProgressFromCloud } = get();
      // What is on the device is shown without waiting for the cloud.
      await loading(() => Promise.all([loadActiveCourseMap(), loadProgressFromLocal(), loadPackList()]));
      await syncProgressFromCloud(userId);
    },

    async loadCoursePack(packId, force = false) {
      await copy.load();
      packsAsked += 1;
      const turn = packsAsked;
      const shown = get().currentCoursePack;
      const pack = shown && !force && isWhole(shown, packId) ? shown : await loading(() => fetchPack(packId));

      const counts = new Map<string, number>();
      for (const { coursePackId, courseId, completionCount } of get().progress)
        if (coursePackId === toText(packId)) counts.set(courseId, (counts.get(courseId) ?? 0) + completionCount);
      const counted = withCounts(pack, (row) => counts.get(toText(row.id)) ?? 0);
      if (turn === packsAsked) set({ currentCoursePack: counted });
      return counted;
    },

    loadCourse: (courseId) =>
      loading(async () => {
        const currentCourse = await courseApi.getCourse(courseId);
        set({ currentCourse });
        return currentCourse;
      }),

    reset() {
      copy.leave();
      set(initial);
    },

    async forget() {
      await copy.save();
      get().reset();
    },
  };
});
