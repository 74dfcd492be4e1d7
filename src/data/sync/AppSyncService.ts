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
 * The first sync after a sign-in: downloads each collection and merges it with the data on the device. If one fails, it
 * stays as it was, and the others are saved all the same.
 */
const meetCloud = ({ userId }: StoredLearner): Promise<void> =>
  allOf([
    ...BOOK_STORES.map((store) => store.getState().joinServer()),
    // `syncProgressFromCloud` and `setup` never reject: if their download fails, it's repeated before the next upload.
    useCourseStore.getState().syncProgressFromCloud(userId),
    useLearningStore.getState().setup(true, userId),
    downloadSettings(userId),
  ]);

/** Repeats failed downloads, and uploads what only this device has. */
async function finishExchange(): Promise<void> {
  for (const store of BOOK_STORES) await store.getState().finishDownload();
  const { hasPendingChanges, cloudFellBackAt } = await DailySyncService.ensureSyncStatusReady();
  if (hasPendingChanges || cloudFellBackAt || !hasMetCloud()) await UserDataSyncService.syncUpAfterLesson();
}

/** How long the daily download waits for the app to be idle before each collection. */
const QUIET_MOMENT_WAIT_MS = 3000;

/** Waits until no lesson is open and the app is idle: merging two years of data freezes a cheap phone for a moment. */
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

/** Downloads other devices' data and merges them, one collection after the other. Resolves to false if one failed. */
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

/** Makes the signed-in learner the owner of the device's data. */
async function takeDevice(): Promise<{ learner: StoredLearner; wasHereBefore: boolean }> {
  const learner = await readStoredLearner();
  if (!learner) throw new Error('用户未登录');
  if (await claimDevice(learner.userId)) forgetInMemory();
  const { lastSyncDate } = await DailySyncService.ensureSyncStatusReady();
  return { learner, wasHereBefore: Boolean(lastSyncDate) };
}

/** How soon a new device retries a download that failed. */
const MISSING_DELAYS_MS = [2000, 10_000, 60_000];

/** How soon a failed daily download is retried. */
const DAILY_DELAYS_MS = [60_000, 600_000];

/** The innermost cause of an error. */
const causeOf = (error: unknown): unknown => (error instanceof Error && error.cause ? causeOf(error.cause) : error);

/** Blames the network only if no service has answered: else learners would look for the fault there in vain. */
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
   * Loads what Home shows first: the packs that were opened last, and the study time. Resolves to false if the
   * learner's data aren't on this device yet.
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
   * Loads the data on the device. The first time, also merges them with the cloud's data, and rejects if that fails.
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
    if (isFirst) announceLearnSettings(); // the settings may have been another learner's
    await useCourseStore.getState().loadActiveCourseMap();

    if (isFirst && hasMetCloud()) await DailySyncService.markExchange();
    if (isFirst && !hadData && hasMetCloud()) return this.retry.ended(true);
    if (isFirst && hadData) await DailySyncService.markPendingChanges(); // some data may not be uploaded yet
    // Not awaited, so that the learner can begin.
    void finishExchange().then(() => {
      this.retry.ended(hasMetCloud());
      return this.joinDaily();
    });
  }

  /** Downloads once a day what was done on other devices: at a start, or when an open app is used again. */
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

  /** Uploads everything; rejects as long as some of the learner's data are only on this device. */
  async uploadBeforeLogout(): Promise<void> {
    useLearningStore.getState().pauseLearning(); // seconds counted during the upload would be lost
    await loadLearnerData();
    const learner = await readStoredLearner();
    const upload = () =>
      Promise.allSettled([
        learner && uploadRecords(learner, true),
        ...BOOK_STORES.map((store) => store.getState().uploadBeforeLogout()),
      ]);
    const before = countChanges();
    let uploads = await upload();
    if (countChanges() !== before) uploads = await upload(); // once more, as a lesson has ended meanwhile
    const [records] = uploads;
    const failure = uploads.find((upload) => upload.status === 'rejected');
    // A failed download alone doesn't prevent a sign-out, as long as there is nothing to upload.
    if (records.status === 'rejected' || hasPendingUpload()) throw notUploaded(failure?.reason);
  }
}

export const AppSyncService = new AppSyncServiceClass();
