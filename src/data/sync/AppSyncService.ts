import { announceLearnSettings } from '@/app/settings/updateLearnSettings';
import { callUserDataCloudFunction } from '@/app/requests/cloudFunctions';
import { getUserFriendlyErrorMessage, messageOf, statusOf } from '@/app/requests/errorWording';
import { shanghaiDay } from '@/app/values/days';
import { createRetry } from '@/app/values/retry';
import { TimedOut, withTimeout } from '@/app/values/withTimeout';
import { countReplies, lastHungUploadStart, requestsUnderWay } from '@/app/requests/request';
import { allSubmitted, endRequests } from '@/app/requests/submissions';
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
  hasDownloadedAll,
  hasPendingUpload,
  loadLearnerData,
} from './learnerStores';
import { downloadSettings } from './settingsCopy';
import { uploadEverything, uploadRecords, UserDataSyncService } from './UserDataSyncService';

const downloadAll = ({ userId }: StoredLearner): Promise<void> =>
  allOf([
    ...BOOK_STORES.map((store) => store.getState().joinServer()),
    // Failures of the next two downloads are ignored here, since both downloads are repeated before the next upload.
    useCourseStore.getState().syncProgressFromCloud(userId),
    useLearningStore.getState().setup(true, userId),
    downloadSettings(userId),
  ]);

async function finishSync(): Promise<void> {
  for (const store of BOOK_STORES) await store.getState().finishDownload();
  const { hasPendingChanges, cloudRestoredAt } = await DailySyncService.ensureSyncStatusReady();
  if (hasPendingChanges || cloudRestoredAt || !hasDownloadedAll()) await UserDataSyncService.syncUpAfterLesson();
}

const MAX_WAIT_FOR_IDLE_MS = 3000;

/** Merging years of data freezes a cheap phone, which would disturb a lesson. */
const whenNobodyStudies = (): Promise<void> =>
  new Promise((resolve) => {
    const goOn = () => whenIdle(resolve, MAX_WAIT_FOR_IDLE_MS);
    if (!useLearningStore.getState().isLearning) return goOn();
    const stopWaiting = useLearningStore.subscribe(({ isLearning }) => {
      if (isLearning) return;
      stopWaiting();
      goOn();
    });
  });

/** Resolves to false if a download has failed. */
async function mergeOtherDevices({ userId }: StoredLearner): Promise<boolean> {
  const downloads = [
    ...BOOK_STORES.map((store) => store.getState().refresh),
    () => useCourseStore.getState().loadFromServer(userId),
    () => useLearningStore.getState().loadFromServer(userId),
    () => downloadSettings(userId),
    () => useCourseStore.getState().loadActiveCourseMap(),
  ];
  let isWhole = true;
  for (const download of downloads) {
    await whenNobodyStudies();
    if ((await readStoredLearner())?.userId !== userId) return false;
    try {
      await download();
    } catch (error) {
      console.warn('其他设备的学习记录暂未同步，将稍后重试:', messageOf(error));
      isWhole = false;
    }
  }
  return isWhole;
}

async function takeDevice(): Promise<{ learner: StoredLearner; wasHereBefore: boolean }> {
  const learner = await readStoredLearner();
  if (!learner) throw new Error('用户未登录');
  if (await claimDevice(learner.userId)) forgetInMemory(useLearner.getState().learner !== null);
  const { lastSyncDate } = await DailySyncService.ensureSyncStatusReady();
  return { learner, wasHereBefore: Boolean(lastSyncDate) };
}

const FIRST_DOWNLOAD_DELAYS_MS = [2000, 10_000, 60_000];
const DAILY_DOWNLOAD_DELAYS_MS = [60_000, 600_000];

const innermostCause = (error: unknown): unknown =>
  error instanceof Error && error.cause ? innermostCause(error.cause) : error;

/** The message mentions the network only if no service has answered. */
function notUploaded(failure: unknown): Error {
  const cause = innermostCause(failure);
  const reason = statusOf(cause) >= 400 ? getUserFriendlyErrorMessage(cause) : '请检查网络后再退出登录';
  return new Error(`还有学习记录没有上传：${reason}`, { cause });
}

/** After so long without any reply, the learner is asked whether to leave without the upload. */
const UPLOAD_BEFORE_LOGOUT_TIMEOUT_MS = 6000;

/**
 * Requests from before the sign-out can hang, since phones cut connections in the background, and later ones would wait
 * for them. After so long they are ended, and data that they were to upload are sent anew.
 */
const EARLIER_REQUESTS_TIMEOUT_MS = UPLOAD_BEFORE_LOGOUT_TIMEOUT_MS / 2;

/**
 * Waits as long as replies come, and no upload that has begun meanwhile hangs until its timeout: those that follow it
 * would hang, too. Small requests can time out behind an upload over a slow network.
 */
async function whileAnswered<Result>(
  silenceMs: number,
  work: Promise<Result>,
  startedAt = performance.now(),
): Promise<Result> {
  const repliesBefore = countReplies();
  try {
    return await withTimeout(silenceMs, work);
  } catch (error) {
    const hangs = countReplies() === repliesBefore || lastHungUploadStart() > startedAt;
    if (!(error instanceof TimedOut) || hangs) throw error;
    return whileAnswered(silenceMs, work, startedAt);
  }
}

class AppSyncServiceClass {
  private readonly retry = createRetry(() => {
    if (!useLearner.getState().learner) return; // nobody is signed in any more
    this.initialSync().catch((error) => console.warn('启动同步失败:', error));
  }, FIRST_DOWNLOAD_DELAYS_MS);

  private readonly dailyRetry = createRetry(() => void this.joinDaily(), DAILY_DOWNLOAD_DELAYS_MS);
  private joining: Promise<void> | null = null;

  /** Loads what Home shows first. Resolves to false until a first sync has brought the learner's data. */
  async prepareStart(): Promise<boolean> {
    const { learner, wasHereBefore } = await takeDevice();
    await allOf([
      useCourseStore.getState().loadActiveCourseMap(),
      useLearningStore.getState().setup(false, learner.userId),
    ]);
    return wasHereBefore;
  }

  /** Loads the learner's data from the disk. After a sign-in or on a new device, also merges the cloud's. */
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
      () => downloadAll(learner),
      isFirst,
    );
    if (isFirst) announceLearnSettings(); // the settings may have been another learner's
    await useCourseStore.getState().loadActiveCourseMap();

    if (isFirst && hasDownloadedAll()) await DailySyncService.markFullDownload();
    if (isFirst && !hadData && hasDownloadedAll()) return this.retry.ended(true);
    if (isFirst && hadData) await DailySyncService.markPendingChanges(); // some data may not be uploaded yet
    // Not awaited, so that the learner can begin.
    void finishSync().then(() => {
      this.retry.ended(hasDownloadedAll());
      return this.joinDaily();
    });
  }

  /** Downloads once a day what was done on other devices. */
  joinDaily(): Promise<void> {
    this.joining ??= this.joinOnNewDay().finally(() => {
      this.joining = null;
    });
    return this.joining;
  }

  private async joinOnNewDay(): Promise<void> {
    await DailySyncService.ensureSyncStatusReady();
    const learner = await readStoredLearner();
    if (!learner || DailySyncService.getFullDownloadDay() === shanghaiDay(Date.now())) return;
    const isDone = await mergeOtherDevices(learner);
    if (isDone) await DailySyncService.markFullDownload();
    this.dailyRetry.ended(isDone);
  }

  /**
   * Rejects as long as some of the learner's data are only on this device. After a timeout, the upload goes on.
   * A learner who leaves `anyway` doesn't wait for a long upload, since services can reply, but never take it.
   */
  async uploadBeforeLogout(anyway = false): Promise<void> {
    useLearningStore.getState().pauseLearning(); // seconds counted during the upload would be lost
    await loadLearnerData();
    const earlier = requestsUnderWay();
    const ending = setTimeout(() => void endRequests(earlier), EARLIER_REQUESTS_TIMEOUT_MS);
    // A long upload brings no reply before its end, so small requests show meanwhile whether the services answer.
    const probe = () => void callUserDataCloudFunction('getUserInfo', {}).catch(() => {});
    const probes = anyway ? undefined : setInterval(probe, UPLOAD_BEFORE_LOGOUT_TIMEOUT_MS / 4);
    await whileAnswered(UPLOAD_BEFORE_LOGOUT_TIMEOUT_MS, Promise.all([this.uploadRest(), allSubmitted()]))
      .catch((error) => {
        throw notUploaded(error);
      })
      .finally(() => {
        clearInterval(probes);
        clearTimeout(ending);
      });
  }

  private async uploadRest(): Promise<void> {
    const learner = await readStoredLearner();
    const upload = () =>
      Promise.allSettled([
        learner && uploadRecords(learner, true),
        ...BOOK_STORES.map((store) => store.getState().uploadBeforeLogout()),
      ]);
    const before = countChanges();
    let uploads = await upload();
    const isSameLearner = (await readStoredLearner())?.userId === learner?.userId; // after a timeout, they can leave
    if (isSameLearner && countChanges() !== before) uploads = await upload(); // as a lesson has ended meanwhile
    const [records, ...books] = uploads;
    const failure = uploads.find((upload) => upload.status === 'rejected');
    // Without its check, nobody knows whether the cloud still has a book. One that never came down holds nobody up.
    const isUnchecked = BOOK_STORES.some(
      (store, index) => books[index]?.status === 'rejected' && store.getState().wasDownloaded,
    );
    if (records.status === 'rejected' || isUnchecked || hasPendingUpload()) throw failure?.reason;
  }
}

export const AppSyncService = new AppSyncServiceClass();
