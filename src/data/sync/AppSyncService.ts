import { announceLearnSettings } from '@/app/settings/updateLearnSettings';
import { getUserFriendlyErrorMessage, messageOf, statusOf } from '@/app/requests/errorWording';
import { shanghaiDay } from '@/app/values/days';
import { createRetry } from '@/app/values/retry';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { useLearningStore } from '@/data/time/useLearningStore';
import { readStoredLearner, type StoredLearner, useLearner } from '@/data/learner/learner';
import { DailySyncService } from '@/data/collections/DailySyncService';
import { claimDevice } from '@/data/collections/deviceOwner';
import { whenIdle } from '@/platform/idle';
import {
  allOf,
  BOOK_STORES,
  countChanges,
  countLearnerData,
  forgetInMemory,
  hasMetCloud,
  hasPendingUpload,
  loadLearnerData,
} from './learnerStores';
import { downloadSettings } from './settingsCopy';
import { uploadEverything, uploadRecords, UserDataSyncService } from './UserDataSyncService';

// The first synchronisation after a sign-in or a start, and the last one before a sign-out.

/**
 * The first meeting of what is here with what is in the cloud: each collection is saved once, with both in it. So one
 * that fails leaves the others as they should be and itself as it was.
 */
const meetCloud = ({ userId }: StoredLearner): Promise<void> =>
  allOf([
    ...BOOK_STORES.map((store) => store.getState().joinServer()),
    // Course progress and study time go on with what is here, and try again before their next upload.
    useCourseStore.getState().syncProgressFromCloud(userId),
    useLearningStore.getState().setup(true, userId),
    downloadSettings(userId),
  ]);

/** What a failed download has left out comes down now, and what only this device has goes up. */
async function finishExchange(): Promise<void> {
  for (const store of BOOK_STORES) await store.getState().finishDownload();
  const { hasPendingChanges, cloudFellBackAt } = await DailySyncService.ensureSyncStatusReady();
  if (hasPendingChanges || cloudFellBackAt || !hasMetCloud()) await UserDataSyncService.syncUpAfterLesson();
}

/** How long a part of the daily join waits for a quiet moment. */
const QUIET_MOMENT_WAIT_MS = 3000;

/** Merging two years holds a cheap phone up for a moment, which is felt while typing. */
const whenNobodyStudies = (): Promise<void> =>
  new Promise((resolve) => {
    const goOn = () => whenIdle(resolve, QUIET_MOMENT_WAIT_MS);
    if (!useLearningStore.getState().isLearning) return goOn();
    const stopWaiting = useLearningStore.subscribe(({ isLearning }) => {
      if (isLearning) return;
      stopWaiting();
      goOn();
    });
  });

/** What other devices have saved joins what is here, one part after the other. Gives false when some of it didn't come. */
async function joinOtherDevices({ userId }: StoredLearner): Promise<boolean> {
  const parts = [
    ...BOOK_STORES.map((store) => store.getState().refresh),
    () => useCourseStore.getState().loadFromServer(userId),
    () => useLearningStore.getState().loadFromServer(userId),
    () => downloadSettings(userId),
    () => useCourseStore.getState().loadActiveCourseMap(),
  ];
  let isWhole = true;
  for (const join of parts) {
    await whenNobodyStudies();
    if ((await readStoredLearner())?.userId !== userId) return false;
    try {
      await join();
    } catch (error) {
      console.warn('其他设备的学习记录暂未同步，将稍后重试:', messageOf(error));
      isWhole = false;
    }
  }
  return isWhole;
}

/** Makes the device's data those of the learner who is signed in. */
async function takeDevice(): Promise<{ learner: StoredLearner; wasHereBefore: boolean }> {
  const learner = await readStoredLearner();
  if (!learner) throw new Error('用户未登录');
  if (await claimDevice(learner.userId)) forgetInMemory();
  const { lastSyncDate } = await DailySyncService.ensureSyncStatusReady();
  return { learner, wasHereBefore: Boolean(lastSyncDate) };
}

/** How soon a new device retries a download that failed. */
const MISSING_DELAYS_MS = [2000, 10_000, 60_000];

/** How soon the daily join with other devices is retried: until then this one does without. */
const DAILY_DELAYS_MS = [60_000, 600_000];

/** The innermost cause of an error. */
const causeOf = (error: unknown): unknown => (error instanceof Error && error.cause ? causeOf(error.cause) : error);

/** Blames the network only when no service has answered: else learners look for a fault there, and never get out. */
function notUploaded(failure: unknown): Error {
  const cause = causeOf(failure);
  const reason = statusOf(cause) >= 400 ? getUserFriendlyErrorMessage(cause) : '请检查网络后再退出登录';
  return new Error(`还有学习记录没有上传：${reason}`, { cause });
}

class AppSyncServiceClass {
  private readonly retry = createRetry(() => {
    if (!useLearner.getState().learner) return; // signed out since, or never in
    this.initialSync().catch((error) => console.warn('启动同步失败:', error));
  }, MISSING_DELAYS_MS);

  private readonly dailyRetry = createRetry(() => void this.joinDaily(), DAILY_DELAYS_MS);
  private joining: Promise<void> | null = null;

  /**
   * The little that a first page needs before `initialSync`: that the data here are this learner's, their shelf and
   * their study time. Gives whether the learner has been here before, so that nothing has to come from the cloud.
   */
  async prepareStart(): Promise<boolean> {
    const { learner, wasHereBefore } = await takeDevice();
    await allOf([
      useCourseStore.getState().loadActiveCourseMap(),
      useLearningStore.getState().setup(false, learner.userId),
    ]);
    return wasHereBefore;
  }

  /**
   * Loads what is on the device and, the first time, joins it with what is in the cloud. Rejects when that fails.
   * `_options` ask for what holds anyway: on a day that was synchronised, nothing travels.
   */
  async initialSync(
    isFirstLogin = false,
    _options: { localOnly?: boolean; skipDownloadWhenLocalDataExists?: boolean } = {},
  ): Promise<void> {
    try {
      await this.meetLearner(isFirstLogin);
    } catch (error) {
      this.retry.ended(false);
      throw error;
    }
  }

  private async meetLearner(isFirstLogin: boolean): Promise<void> {
    const { learner, wasHereBefore } = await takeDevice();
    if (!wasHereBefore && !isFirstLogin) console.log('🎉 首次登录: 强制从云端下载后再标记同步');
    const isFirst = isFirstLogin || !wasHereBefore;

    await loadLearnerData(learner.userId);
    const hadData = countLearnerData().total > 0;
    await DailySyncService.performDailySync(
      () => uploadEverything(learner),
      () => meetCloud(learner),
      isFirst,
    );
    if (isFirst) announceLearnSettings(); // the document may have been another learner's
    await useCourseStore.getState().loadActiveCourseMap();

    if (isFirst && hasMetCloud()) await DailySyncService.markExchange();
    if (isFirst && !hadData && hasMetCloud()) return this.retry.ended(true);
    if (isFirst && hadData) await DailySyncService.markPendingChanges(); // some of it may be here only
    // Not awaited: the learner can begin.
    void finishExchange().then(() => {
      this.retry.ended(hasMetCloud());
      return this.joinDaily();
    });
  }

  /** Once a day, what the learner has done on other devices comes here. For a start, and for an app that lives for days. */
  joinDaily(): Promise<void> {
    this.joining ??= this.joinOnNewDay().finally(() => {
      this.joining = null;
    });
    return this.joining;
  }

  private async joinOnNewDay(): Promise<void> {
    await DailySyncService.ensureSyncStatusReady();
    const learner = await readStoredLearner();
    if (!learner || DailySyncService.getExchangeDay() === shanghaiDay(Date.now())) return;
    const isDone = await joinOtherDevices(learner);
    if (isDone) await DailySyncService.markExchange();
    this.dailyRetry.ended(isDone);
  }

  /** Waits for every upload, and rejects while something of the learner's is only here. */
  async uploadBeforeLogout(): Promise<void> {
    useLearningStore.getState().pauseLearning(); // what the clock counted from here on would stay behind
    await loadLearnerData();
    const learner = await readStoredLearner();
    const upload = () =>
      Promise.allSettled([
        learner && uploadRecords(learner, true),
        ...BOOK_STORES.map((store) => store.getState().uploadBeforeLogout()),
      ]);
    const before = countChanges();
    let uploads = await upload();
    if (countChanges() !== before) uploads = await upload(); // a lesson has ended meanwhile
    const [records] = uploads;
    const failure = uploads.find((upload) => upload.status === 'rejected');
    // A book may fail to come down with nothing to send: that keeps nobody signed in.
    if (records.status === 'rejected' || hasPendingUpload()) throw notUploaded(failure?.reason);
  }
}

export const AppSyncService = new AppSyncServiceClass();
