/*
 * Loads course packs from the device's cache and `courseApi`, and puts the learner's completion
 * counts into them. `setup` fills the pack list and the progress first and syncs with the cloud
 * after that. The loads share one counter behind `isLoading`; a second counter decides which of
 * several requested packs is shown. Progress belongs to another part of the store and is reached
 * through `get()`.
 */
import type { StateCreator } from 'zustand';
import { messageOf } from '@/app/requests/errorWording';
import { cacheStorage } from '@/app/storage';
import { asList, toText } from '@/app/values/values';
import { withTimeout } from '@/app/values/withTimeout';
import { type Course, courseApi, type CoursePack, type CourseRow, type PackSummary } from '@/data/content/courseApi';
import type { ProgressItem } from './progressRecords';
import type { CourseState, Id } from './useCourseStore';

// The part of the course store for course packs.

const PACKS_CACHE = 'course_packs';

/**
 * Limits the wait only when there is no cached list to show.
 */
const PACK_LIST_TIMEOUT_MS = 8000;

export const NO_PACKS = {
  currentCoursePack: null as CoursePack | null,
  currentCourse: null as CourseRow | Course | null,
  courseList: [] as readonly unknown[],
  coursePackList: [] as readonly PackSummary[],
  isLoading: false,
  categoryBooks: null,
  coursePacksSearchQuery: '',
};

export type PacksSlice = typeof NO_PACKS & {
  setCoursePackList(list: readonly PackSummary[]): void;
  setCurrentCoursePack(pack: CoursePack | null): void;
  setCourseList(list: readonly unknown[]): void;
  setCoursePacksSearchQuery(text: unknown): void;
  setCurrentCourse(course: CourseRow | Course | null): void;

  setup(userId?: Id): Promise<void>;
  loadCoursePack(packId: Id, force?: boolean): Promise<CoursePack>;
  /** Never rejects: check `loadFailed`. */
  loadCourse(courseId: string): Promise<Course>;
};

/** Returns the same object if no count has changed. */
export function withCompletionCounts(pack: CoursePack, progress: readonly ProgressItem[]): CoursePack {
  // A course can have an item for each way to practise, so their counts are added: copied twice
  // and dictated once gives 3.
  const counts = new Map<string, number>();
  for (const { coursePackId, courseId, completionCount } of progress)
    if (coursePackId === toText(pack.id)) counts.set(courseId, (counts.get(courseId) ?? 0) + completionCount);

  // Starts as false when a list is missing, so that the pack is rebuilt with an empty one in its
  // place.
  let isCounted = Array.isArray(pack.courses) && Array.isArray(pack.sentenceCourses);
  const count = (rows: unknown) =>
    (asList(rows) as CourseRow[]).map((row) => {
      const courseId = toText(row.courseId || row.id);
      const completionCount = counts.get(toText(row.id)) ?? 0;
      // A row that is already right stays the same object. One with the number 5 as its `courseId`
      // gets the text "5" and counts as changed.
      if (row.courseId === courseId && row.completionCount === completionCount) return row;
      isCounted = false;
      return { ...row, courseId, completionCount };
    });
  const [courses, sentenceCourses] = [count(pack.courses), count(pack.sentenceCourses)];
  // `count` clears `isCounted` as it goes, so both lists must have been counted before this is
  // read.
  return isCounted ? pack : { ...pack, courses, sentenceCourses };
}

/** Packs from lists lack some fields. */
export const isCompletePack = (pack: CoursePack, packId: Id): boolean =>
  toText(pack.id) === toText(packId) && 'sentenceDescription' in pack && 'wordDescription' in pack;

async function fetchPack(packId: Id): Promise<CoursePack> {
  try {
    return await courseApi.getCoursePackDetail(packId);
  } catch (error) {
    console.error('加载课程包失败:', error);
    throw error;
  }
}

export const packsSlice: StateCreator<CourseState, [], [], PacksSlice> = (set, get) => {
  // With two loads running, the first to end takes this from 2 to 1, and `isLoading` stays true
  // until the second ends.
  let runningLoads = 0;
  async function loading<Result>(work: () => Promise<Result>): Promise<Result> {
    runningLoads += 1;
    set({ isLoading: true });
    try {
      return await work();
    } finally {
      runningLoads -= 1;
      if (!runningLoads) set({ isLoading: false });
    }
  }

  /** If several packs are requested, only the last one is shown. */
  let packRequests = 0;

  async function loadPackList(): Promise<void> {
    const kept = await cacheStorage.get<PackSummary[]>(PACKS_CACHE);
    const cached = Array.isArray(kept) ? kept : null; // a damaged disk may have left anything
    if (cached) set({ coursePackList: cached });
    const fresh = courseApi.getCoursePacks().then(
      (coursePackList) => {
        // An empty reply changes neither the list on show nor the cached one.
        if (!coursePackList.length) return;
        set({ coursePackList });
        void cacheStorage.set(PACKS_CACHE, coursePackList);
      },
      (error) => console.warn('从API获取课程包失败，使用缓存数据:', messageOf(error)),
    );
    // After the timeout, the download continues and still updates the list.
    if (!cached) await withTimeout(PACK_LIST_TIMEOUT_MS, fresh).catch(() => {});
  }

  return {
    ...NO_PACKS,

    setCoursePackList: (coursePackList) => set({ coursePackList }),
    setCurrentCoursePack: (currentCoursePack) => set({ currentCoursePack }),
    setCourseList: (courseList) => set({ courseList }),
    setCoursePacksSearchQuery: (text) => set({ coursePacksSearchQuery: typeof text === 'string' ? text : '' }),
    setCurrentCourse: (currentCourse) => set({ currentCourse }),

    async setup(userId = null) {
      const { loadActiveCourseMap, loadProgressFromLocal, syncProgressFromCloud } = get();
      // Pages show the device's data without waiting for the cloud.
      await loading(() => Promise.all([loadActiveCourseMap(), loadProgressFromLocal(), loadPackList()]));
      // Outside `loading`, so this sync doesn't keep `isLoading` true.
      await syncProgressFromCloud(userId);
    },

    async loadCoursePack(packId, force = false) {
      // Without the progress, the counts below would come out as 0.
      await get().loadProgressFromLocal();
      packRequests += 1;
      const turn = packRequests;
      const shown = get().currentCoursePack;
      // A complete pack on show is used again unless `force` is set, but its counts are still
      // renewed below.
      const pack = shown && !force && isCompletePack(shown, packId) ? shown : await loading(() => fetchPack(packId));

      const counted = withCompletionCounts(pack, get().progress);
      // If pack A is asked for, then B, and A arrives last, its turn is 1 and `packRequests` is 2:
      // A goes to its caller but isn't shown.
      if (turn === packRequests) set({ currentCoursePack: counted });
      return counted;
    },

    loadCourse: (courseId) =>
      loading(async () => {
        const currentCourse = await courseApi.getCourse(courseId);
        set({ currentCourse });
        return currentCourse;
      }),
  };
};
