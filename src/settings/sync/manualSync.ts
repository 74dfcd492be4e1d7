/*
 * Runs the transfers of the study records and of the three book stores side by side and turns
 * their outcome into a title and a message for an alert. The synchronisation status is updated
 * only after all four have succeeded. If one fails, the error is logged and becomes a result
 * instead of a rejection, and the changes are marked as pending again if an upload is still
 * waiting.
 */
import { getUserFriendlyErrorMessage } from '@/app/requests/errorWording';
import { asRecord } from '@/app/values/values';
import { useFavoriteBooksStore } from '@/data/books/useFavoriteBooksStore';
import { useMistakeBooksStore } from '@/data/books/useMistakeBooksStore';
import { useReviewBooksStore } from '@/data/books/useReviewBooksStore';
import { DailySyncService } from '@/data/collections/DailySyncService';
import { allOf, hasPendingUpload } from '@/data/sync/learnerStores';
import { UserDataSyncService } from '@/data/sync/UserDataSyncService';

// Uploads and downloads all of the learner's data when they press a button in the settings.

const books = () => [useFavoriteBooksStore, useMistakeBooksStore, useReviewBooksStore].map((store) => store.getState());

export type SyncResult = { title: '成功' | '错误'; message: string };

const SUCCESS = '成功';
const FAILURE = '错误';

/** Whether an upload was skipped although there was something to upload. */
const isHeldBack = (result: unknown): boolean => {
  // Having no books to upload counts as success: skipped with the reason "empty-books" gives
  // false, while skipped with another reason, or with none, gives true.
  const { skipped, reason } = asRecord(result);
  return skipped === true && reason !== 'empty-books';
};

/** The messages of an error and of its cause, joined: "同步收藏本失败：网络连接失败，请检查网络后重试". */
function reasonOf(error: unknown): string {
  // Looks one cause deep. The Set drops a cause worded like its error, and the last filter drops
  // errors without a friendly wording, so the result can be '', for which handleUpload has a
  // general message.
  const causes = [error, error instanceof Error && error.cause].filter(Boolean);
  return [...new Set(causes.map((cause) => getUserFriendlyErrorMessage(cause, '')))].filter(Boolean).join('：');
}

/**
 * For transfers that include a download. An upload alone only clears the pending changes, as
 * nothing was fetched.
 */
async function markSynced(): Promise<void> {
  await DailySyncService.saveSyncStatus({ lastSyncDate: DailySyncService.getTodayDate(), hasPendingChanges: false });
  await DailySyncService.markFullDownload();
}

/** Study records mark everything as synchronised when they are, even if a book's upload has failed beside them. */
async function keepPendingChanges(): Promise<void> {
  if (hasPendingUpload()) await DailySyncService.markPendingChanges();
}

export async function handleUpload(): Promise<SyncResult> {
  try {
    // The promises are kept because they are used twice: allOf waits for them and passes on a
    // failure, then Promise.all reads their results.
    const uploads = [UserDataSyncService.manualUpload(), ...books().map(({ manualUpload }) => manualUpload())];
    await allOf(uploads);
    // Thrown inside the try block, so that a skipped upload is logged, kept pending and reported
    // just like a failed one.
    if ((await Promise.all(uploads)).some(isHeldBack)) throw new Error('部分数据未上传，已保留本地待同步状态');
    await DailySyncService.clearPendingChanges();
    return { title: SUCCESS, message: '数据上传成功！' };
  } catch (error) {
    console.warn('上传失败:', error);
    await keepPendingChanges();
    return { title: FAILURE, message: reasonOf(error) || '数据上传失败，请重试' };
  }
}

export async function downloadAll(): Promise<SyncResult> {
  try {
    await allOf([UserDataSyncService.manualDownload(), ...books().map(({ manualDownload }) => manualDownload())]);
    await markSynced();
    return { title: SUCCESS, message: '数据下载成功！' };
  } catch (error) {
    console.warn('下载失败:', error);
    await keepPendingChanges();
    return { title: FAILURE, message: '数据下载失败，请重试' };
  }
}

export async function handleFullSync(): Promise<SyncResult> {
  try {
    await allOf([UserDataSyncService.manualFullSync(), ...books().map(({ manualFullSync }) => manualFullSync())]);
    await markSynced();
    return { title: SUCCESS, message: '完整同步成功！' };
  } catch (error) {
    console.warn('完整同步失败:', error);
    await keepPendingChanges();
    return { title: FAILURE, message: '完整同步失败，请重试' };
  }
}
