/*
 * Uploads the learner's data and downloads them again, on its own or by hand. Changes, leaving the
 * app, retries and a restored cloud all lead to syncUpAfterLesson(), which runs one upload at a
 * time and lets at most one more wait. uploadLesson() does the work, and its result decides
 * whether a retry follows. The daily and manual methods go past this queue and hand syncUp() and
 * syncDown() to DailySyncService. The instance is made on import, and its constructor subscribes
 * to changes at once.
 */
import { hungCollectionRequests } from '@/app/requests/request';
import { createRetry } from '@/app/values/retry';
import { useMasteredElementsStore } from '@/data/books/useMasteredElementsStore';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { useLearningStore } from '@/data/time/useLearningStore';
import { readStoredLearner, type StoredLearner, useLearner } from '@/data/learner/learner';
import { DailySyncService } from '@/data/collections/DailySyncService';
import {
  allOf,
  BOOK_STORES,
  countLearnerData,
  hasPendingUpload,
  hasUnsentChanges,
  onEachChange,
} from './learnerStores';
import { downloadSettings, uploadSettings } from './settingsCopy';

// Uploads and downloads study time, course progress, mastered words and settings.

const signedOut = () => new Error('用户未登录');

/**
 * Doesn't ask for a phone: syncDown() does without one, and syncUp() checks it itself.
 */
async function requireLearner(): Promise<StoredLearner> {
  const learner = await readStoredLearner();
  if (!learner) throw signedOut();
  return learner;
}

export const uploadRecords = ({ userId, phone }: StoredLearner, checksCloud: boolean): Promise<void> =>
  allOf([
    useLearningStore.getState().syncToServer(userId, phone),
    useCourseStore.getState().syncToServer(userId, phone, { checksCloud }),
    uploadSettings(userId),
  ]);

/** Resolves to false if some data still wait for an upload. */
export async function uploadEverything(learner: StoredLearner, checksCloud = false): Promise<boolean> {
  await allOf([
    uploadRecords(learner, checksCloud),
    ...BOOK_STORES.map((store) => store.getState().syncToServer({ onlyChanges: true, checksCloud })),
  ]);
  // Asked after the uploads, since a store can still have something waiting though none of them
  // has failed.
  return !hasPendingUpload();
}

const UPLOAD_DELAYS_MS = [10_000, 60_000, 300_000];

/**
 * Phones cut connections in the background, and a request then hangs until its timeout. An upload that would have to wait
 * for such a request ends it, and sends its data anew. While it waits, the limit doubles, so that slow networks can finish.
 */
const HUNG_REQUEST_MS = 3000;

/** Changes outside of lessons don't wait until the app is left, since a browser's tab that is closed can't upload. */
const UPLOAD_AFTER_CHANGE_MS = 10_000;

class UserDataSyncServiceClass {
  /**
   * The delays before repeated uploads; each outcome is reported through retry.ended().
   */
  private readonly retry = createRetry(() => void this.syncUpAfterLesson(), UPLOAD_DELAYS_MS);
  /**
   * The end of the queue: the latest upload that has begun, or a settled promise before the first.
   */
  private uploadAfterLesson: Promise<unknown> = Promise.resolve();
  private isUploading = false;
  private changeTimer: ReturnType<typeof setTimeout> | undefined;
  private hungRequestTimer: ReturnType<typeof setTimeout> | undefined;
  /**
   * The one upload that waits behind the running one. Callers share it until it begins.
   */
  private nextAfterLesson: Promise<boolean | undefined> | null = null;

  constructor() {
    // uploadLesson() then finds cloudRestoredAt set and has the stores check the cloud.
    DailySyncService.onCloudRestored = () => void this.syncUpAfterLesson();
    onEachChange(() => {
      // Each change starts the wait again: after changes at 0 s and 4 s, the upload is tried at 14
      // s.
      clearTimeout(this.changeTimer);
      this.changeTimer = setTimeout(() => this.syncUpAfterChange(), UPLOAD_AFTER_CHANGE_MS);
    });
  }

  async syncLearnSettings(userId: string): Promise<void> {
    if (!userId) throw signedOut();
    await uploadSettings(userId);
  }

  async downloadLearnSettings(userId: string): Promise<void> {
    if (!userId) throw signedOut();
    await downloadSettings(userId, { discardsChanges: true });
  }

  async syncUp(): Promise<void> {
    const learner = await requireLearner();
    if (!learner.phone) throw signedOut();
    // Of the book stores, only the mastered words go up here; uploadEverything() covers them all.
    await allOf([uploadRecords(learner, true), useMasteredElementsStore.getState().syncToServer()]);
  }

  async syncDown({ forceMasteredDownload = false } = {}): Promise<void> {
    const { userId } = await requireLearner();
    await allOf([
      useLearningStore.getState().loadFromServer(userId),
      useCourseStore.getState().loadFromServer(userId),
      ...(forceMasteredDownload
        ? [useMasteredElementsStore.getState().loadFromServer({ force: true }), this.downloadLearnSettings(userId)]
        : [useMasteredElementsStore.getState().refresh(), downloadSettings(userId)]),
    ]);
    // Has to follow the downloads, which can change the courses that the map is loaded from.
    await useCourseStore.getState().loadActiveCourseMap();
  }

  async performDailySync(isFirstLogin = false): Promise<boolean> {
    const mastered = useMasteredElementsStore.getState;
    await mastered().loadFromStorage();
    // The words must be loaded from the disk before this line, or an unloaded store would look
    // like a first sync. A learner who has mastered nothing yet counts as new each time.
    const isFirst = isFirstLogin || !mastered().masteredElements.length;
    return DailySyncService.performDailySync(
      () => this.syncUp(),
      () => this.syncDown(),
      isFirst,
    );
  }

  private syncUpAfterChange(): void {
    const { isLearning } = useLearningStore.getState();
    // Leaves lessons undisturbed, and doesn't queue behind a running upload, which would make
    // syncUpAfterLesson() end requests that seem to hang.
    if (hasPendingUpload() && !isLearning && !this.isUploading) void this.syncUpAfterLesson();
  }

  /** Leaving the app happens often, so an upload begins only if something waits for it. */
  async syncUpWhenAway(): Promise<void> {
    if (!useLearner.getState().learner) return;
    // The study time is asked first, as it needs no waiting; the other check is made only if no
    // time is unsent.
    if (useLearningStore.getState().hasUnsentTime() || (await hasUnsentChanges())) await this.syncUpAfterLesson();
  }

  /** Never rejects: a failed upload is retried later. */
  syncUpAfterLesson(): Promise<boolean | undefined> {
    // Only the first caller to wait starts the checks. Further calls would start timers of their
    // own, of which just the last could be cleared.
    if (this.isUploading && !this.nextAfterLesson) this.endHungRequests();
    // Three calls during one upload give a single further upload, whose promise all three get.
    this.nextAfterLesson ??= this.uploadAfterLesson.then(() => {
      clearTimeout(this.hungRequestTimer);
      // Cleared before the data are read, so that a call from now on queues another upload, as
      // this one may miss its changes.
      this.nextAfterLesson = null;
      this.isUploading = true;
      const upload = this.uploadLesson().then(async (isDone) => {
        this.isUploading = false;
        // undefined, for nobody signed in with a phone, counts as ended well, so that no retries
        // are made for it.
        this.retry.ended(isDone !== false);
        if (isDone === false) await DailySyncService.markPendingChanges();
        return isDone;
      });
      // Set in the same step in which nextAfterLesson is cleared, so a new call can't slip in
      // before this upload and run beside it.
      this.uploadAfterLesson = upload;
      return upload;
    });
    return this.nextAfterLesson;
  }

  private endHungRequests(silenceMs = HUNG_REQUEST_MS): void {
    for (const request of hungCollectionRequests(silenceMs)) request.abort();
    // The checks come at 0, 6, 18 and 42 s, with limits of 3, 6, 12 and 24 s, until the waiting
    // upload begins and clears the timer.
    this.hungRequestTimer = setTimeout(() => this.endHungRequests(2 * silenceMs), 2 * silenceMs);
  }

  private async uploadLesson(): Promise<boolean | undefined> {
    const learner = await readStoredLearner();
    if (!learner?.phone) return undefined;
    try {
      // Counted before the upload, for the log below; changes made meanwhile aren't in these
      // numbers.
      const { mistakes, reviews, favorites, courses, mastered, days } = countLearnerData();
      const { cloudRestoredAt } = await DailySyncService.ensureSyncStatusReady();
      if (!(await uploadEverything(learner, cloudRestoredAt !== undefined))) {
        console.warn('⚠️ [课程完成] 仍有本地数据待上传，保留同步标记等待重试');
        // The pending mark isn't cleared on this way out, and false makes the caller set it and
        // plan a retry.
        return false;
      }
      await DailySyncService.clearPendingChanges(cloudRestoredAt);
      console.log(
        '✅ [课程完成] 用户数据上传成功',
        `| 错题: ${mistakes} 条`,
        `| 复习: ${reviews} 条`,
        `| 收藏: ${favorites} 条`,
        `| 进度: ${courses} 课`,
        `| 已掌握: ${mastered} 词`,
        `| 学习时长: ${days} 天`,
      );
      return true;
    } catch (error) {
      console.error('⚠️ [课程完成] 用户数据上传失败:', error);
      return false;
    }
  }

  manualUpload(): Promise<void> {
    return DailySyncService.manualUpload(() => this.syncUp());
  }

  manualDownload(): Promise<void> {
    // Takes the forced way: the mastered words are loaded with force, and local changes to the
    // settings are discarded. The full sync below does neither.
    return DailySyncService.manualDownload(() => this.syncDown({ forceMasteredDownload: true }));
  }

  manualFullSync(): Promise<void> {
    return DailySyncService.manualFullSync(
      () => this.syncUp(),
      () => this.syncDown(),
    );
  }
}

export const UserDataSyncService = new UserDataSyncServiceClass();
