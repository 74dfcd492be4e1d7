/*
 * Keeps the learner's course progress as one list in the store, with an entry found by its place:
 * pack, course and type. An action turns its arguments into a place, then hands `change` a
 * function from the old item to the new one. `copy` takes the change on from there and puts the
 * resulting list into the store through `show`. Loading, downloading, uploading and saving go
 * through the same `copy`, so that it knows what is still pending. The reading methods look at the
 * list in memory and wait for nothing, so they find progress from the disk only after a load.
 */
import type { StateCreator } from 'zustand';
import { messageOf } from '@/app/requests/errorWording';
import { forEachInChunks } from '@/app/values/slices';
import { asList, asRecord, toText } from '@/app/values/values';
import { keepCopy, type UploadOptions } from '@/data/collections/collectionCopy';
import { RULES } from '@/data/collections/merge';
import { learnerDataApi } from '@/data/collections/learnerDataApi';
import { isCompletePack, withCompletionCounts } from './packsSlice';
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
import type { CourseState, Id } from './useCourseStore';

// The part of the course store for the learner's progress.

type Type = string | null;

/**
 * The slice starts from these values, and the type of its state is derived from them. The cast is
 * needed because a bare empty array would not tell TypeScript what the list holds.
 */
export const NO_PROGRESS = {
  progress: [] as readonly ProgressItem[],
  progressInitialized: false,
  // The fields of `CopyState`.
  hasPendingUpload: false,
  dataRevision: 0,
  wasDownloaded: false,
};

export type ProgressSlice = typeof NO_PROGRESS & {
  getCourseCompletionCount(packId: Id, courseId: Id, type?: Type): number;
  getCoursePackStats(packId: Id, courseIds?: readonly Id[]): { completed: number; total: number };
  /**
   * `completed` is how often the course was finished, not a number of answered questions.
   */
  getCourseProgress(courseId: Id, type?: Type): { completed: number; total: number };

  // These actions resolve once the change is on the disk, and never reject.
  updateCompletedQuestions(packId: Id, courseId: Id, questions?: object | null, type?: Type): Promise<void>;
  /**
   * `seconds` replaces the stored study time and is not added to it: 60 and then 90 leaves 90.
   */
  setProgressLearnDuration(
    packId: Id,
    courseId: Id,
    seconds?: number,
    type?: Type,
    session?: object | null,
  ): Promise<void>;
  appendProgressSession(packId: Id, courseId: Id, session?: object | null, type?: Type): Promise<void>;
  /** Also clears the course's answers and study time, so that the next round starts from zero. */
  markCourseCompleted(
    packId: Id,
    courseId: Id,
    _userId?: unknown,
    _questions?: unknown,
    type?: Type,
    session?: object | null,
  ): Promise<void>;
  /** Keeps the past sessions. */
  resetCourseProgress(packId: Id, courseId: Id, type?: Type): Promise<void>;
  /**
   * Sets the count instead of raising it: a course finished three times has a count of 1 after a
   * call without `completionCount`. Answers and sessions stay.
   */
  updateProgress(packId: Id, courseId: Id, completionCount?: number, type?: Type): Promise<void>;

  loadProgressFromLocal(): Promise<readonly ProgressItem[]>;
  /** Without a network, the progress on the device is used. */
  syncProgressFromCloud(userId: Id): Promise<readonly ProgressItem[] | undefined>;
  /** Rejects if the download fails. */
  loadFromServer(userId: Id): Promise<readonly ProgressItem[]>;
  syncToServer(userId: Id, phone: Id, options?: Pick<UploadOptions, 'checksCloud'>): Promise<void>;

  /** Stops uploads and downloads. */
  leaveProgress(): void;
  /** Saves pending changes, then empties the store in memory. */
  forget(): Promise<void>;
};

/**
 * Entries that `normalizeProgressItem` gives nothing for are dropped. The rest are joined once the
 * whole list has been gone through. All entries are given the same `now`, however long the chunks
 * take.
 */
async function normalizeProgressList(list: readonly unknown[]): Promise<ProgressItem[]> {
  const items: ProgressItem[] = [];
  const now = Date.now();
  await forEachInChunks(list, (entry) => {
    const item = normalizeProgressItem(entry, now);
    if (item) items.push(item);
  });
  return joinProgressItems(items);
}

export const progressSlice: StateCreator<CourseState, [], [], ProgressSlice> = (set, get) => {
  // The first argument describes the collection: its key, its merge rule and how it is read and
  // sent. The second connects it to this store.
  const copy = keepCopy<ProgressItem>(
    {
      name: '课程进度',
      key: '@course_progress',
      rule: RULES.courseProgress,
      // Checking years of normalised records again would delay each start.
      read: (list, isNormalized) =>
        isNormalized ? (asList(list) as ProgressItem[]) : normalizeProgressList(asList(list)),
      receive: normalizeProgressList,
      // Progress is not thinned out: the list comes back as it is.
      prune: (items) => items,
      count: (items) => items.length,
      download: learnerDataApi.getAllCourseProgress,
      upload: learnerDataApi.syncAllCourseProgressToCloud,
      hasArrivedWhole: () => true,
      onLoadFailure: (error) => console.error('❌ 从本地加载进度失败:', error),
    },
    {
      // Read at the time of the call, since `show` replaces the list and a captured one would soon
      // be out of date.
      entries: () => get().progress,
      state: get,
      // List and copy state go into one `set`, so no subscriber sees one without the other. An
      // open pack that is complete gets new completion counts in the same step. Without such a
      // pack the last spread adds nothing, and `currentCoursePack` stays as it was.
      show(progress, copyState) {
        const { currentCoursePack: pack } = get();
        set({
          progress,
          ...copyState,
          ...(pack && isCompletePack(pack, pack.id) && { currentCoursePack: withCompletionCounts(pack, progress) }),
        });
      },
    },
  );

  // `update` receives the item at `place`, or undefined if there is none yet, so each action has
  // to deal with both.
  const change = (place: ProgressPlace, update: ProgressUpdate): Promise<void> =>
    copy.change(changeProgress(get().progress, place, update));

  // Gives undefined for an unusable place as well as for a course without progress, because an
  // index of -1 finds nothing in an array.
  const itemAt = (packId: Id, courseId: Id, type: Type): ProgressItem | undefined => {
    const place = progressPlace(packId, courseId, type);
    return place ? get().progress[findProgressIndex(get().progress, place)] : undefined;
  };

  return {
    ...NO_PROGRESS,

    // ---- Reading the progress

    getCourseCompletionCount: (packId, courseId, type = 'dictation') =>
      itemAt(packId, courseId, type)?.completionCount || 0,

    // A course counts once whatever was practised, because the set holds course ids without their
    // type. With c1 finished as dictation and as copy, asking for c1 and c2 gives 1 of 2.
    getCoursePackStats(packId, courseIds = []) {
      const completed = new Set(
        get().progress.flatMap(({ coursePackId, courseId, completionCount }) =>
          coursePackId === toText(packId) && completionCount >= 1 ? [courseId] : [],
        ),
      );
      return { completed: courseIds.filter((id) => completed.has(toText(id))).length, total: courseIds.length };
    },

    // Without a pack id, the first item in the list with this course and type decides, whichever
    // pack it belongs to.
    getCourseProgress(courseId, type = 'dictation') {
      const item = get().progress.find(
        (one) => one.courseId === toText(courseId) && one.type === normalizeProgressType(type, courseId),
      );
      return { completed: item?.completionCount || 0, total: 0 };
    },

    // ---- What the learner does

    async updateCompletedQuestions(packId, courseId, questions = {}, type = 'dictation') {
      const place = progressPlace(packId, courseId, type);
      // Null ends here, but a missing argument has become an empty object and goes on.
      if (!place || !questions) return;
      const answered = normalizeCompletedQuestions(questions);
      // Without answers, an existing item is returned as the same object, while a missing one is
      // still created. Otherwise new answers are laid over the old: a and b stored, then b and c
      // given, leaves a, b and c, with b from the new ones.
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
        // `place` is spread last, so the session cannot name another pack, course or type than the
        // item it is added to.
        return session ? appendProgressSessionToItem(studied, { ...session, ...place }, now) : studied;
      });
    },

    async appendProgressSession(packId, courseId, session = {}, type = 'dictation') {
      // The session's own type is used only if the caller passes null or an empty type, since
      // leaving the argument out already means dictation.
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
      // Taken once and outside the update, so the completion and its session carry the same time,
      // that of the call.
      const now = Date.now();
      // Here the fresh item is spread over the old one, the reverse of the other order used for
      // answers and study time. That is what clears the round. The count and the sessions must
      // therefore be put back after it: a count of 1 becomes 2, and no item at all becomes 1.
      await change(place, (item) => {
        const completed: ProgressItem = {
          ...item,
          ...freshProgressItem(place),
          completionCount: (item?.completionCount ?? 0) + 1,
          lastCompletedAt: new Date(now).toISOString(),
          sessions: item?.sessions ?? [],
        };
        return session ? appendProgressSessionToItem(completed, { ...session, ...place }, now) : completed;
      });
    },

    async resetCourseProgress(packId, courseId, type = 'dictation') {
      const place = progressPlace(packId, courseId, type);
      if (!place) return;
      // A course without progress stays without an item. Otherwise the fresh values win, the
      // completion count included.
      await change(place, (item) => item && { ...item, ...freshProgressItem(place), sessions: item.sessions });
    },

    async updateProgress(packId, courseId, completionCount = 1, type = 'dictation') {
      const place = progressPlace(packId, courseId, type);
      if (!place) return;
      const lastCompletedAt = new Date().toISOString();
      await change(place, (item) => ({ ...freshProgressItem(place), ...item, completionCount, lastCompletedAt }));
    },

    // ---- Disk and cloud

    async loadProgressFromLocal() {
      // The flag is set after the load, so whoever sees it finds the list from the disk already in
      // the store.
      await copy.load();
      set({ progressInitialized: true });
      return get().progress;
    },

    async syncProgressFromCloud(userId) {
      if (!userId) return undefined;
      try {
        // Only the download's failure is caught here. Without a user the result is undefined,
        // which differs from an empty list.
        return await get().loadFromServer(userId);
      } catch (error) {
        console.warn('⚠️ 从云端同步进度失败，使用本地数据:', messageOf(error));
        return get().progress;
      }
    },

    async loadFromServer(userId) {
      if (!userId) return [];
      // If this rejects, `progressInitialized` keeps its value and the error reaches the caller.
      await copy.refresh();
      set({ progressInitialized: true });
      return get().progress;
    },

    async syncToServer(userId, phone, options) {
      // As the method is async, this arrives as a rejected promise, before anything is uploaded.
      if (!userId || !phone) throw new Error('用户未登录');
      await copy.upload({ onlyChanges: true, ...options });
    },

    leaveProgress: copy.leave,

    async forget() {
      // Must come before the reset, which would otherwise empty the list while changes still wait
      // to be written. If saving fails, the reset does not happen and the progress stays in
      // memory.
      await copy.save();
      get().reset();
    },
  };
};
