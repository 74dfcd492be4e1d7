/*
 * Offers downloads and uploads of mistake, favorite and review books on top of the shared
 * collection functions. Review uploads take one more step: the cloud's copy is read back and its
 * records are counted by day. A gap found there is reported in the result and not thrown, since
 * the upload itself has gone through.
 */
import { asList } from '@/app/values/values';
import {
  downloadCollection,
  type SyncVersions,
  lookAtCollection,
  type Upload,
  uploadCollection,
  type UploadOptions,
} from './collections';

type DatedBook = { date?: string; items?: unknown };

export const mistakeBookApi = {
  getMistakes: <Book>(userId: string, versions: SyncVersions) =>
    downloadCollection<Book>('mistakeBook', userId, versions),

  async syncMistakes(userId: string, phone: string, books: unknown, options: UploadOptions) {
    const list = asList(books);
    const upload = await uploadCollection('mistakeBook', userId, phone, list, options);
    // Mistake books are uploaded even when the list is empty, so `upload` isn't null here; `?.` is
    // for the type.
    return { key: upload?.key, timestamp: upload?.timestamp, booksCount: list.length };
  },
};

export const favoriteBookApi = {
  getFavorites: <Book>(userId: string, versions: SyncVersions) =>
    downloadCollection<Book>('favoriteBook', userId, versions),

  // An empty list is never uploaded, and the caller isn't told.
  async syncFavorites(userId: string, phone: string, books: readonly unknown[], options: UploadOptions): Promise<void> {
    await uploadCollection('favoriteBook', userId, phone, books, options);
  },
};

type DateCheck = { date: string; localCount: number; remoteCount: number | null; matched: boolean };
export type ReviewCheck = { ok: boolean; remoteBooksCount: number; missingDates: string[]; details: DateCheck[] };
export type ReviewUpload = Upload & { jsonFileName: string; verify: ReviewCheck };
export type SkippedUpload = { skipped: true; reason: string };

/**
 * Books without a date count under ''. If two share a date, the last one's count stands.
 */
const countByDate = (books: readonly DatedBook[]) =>
  new Map(books.map(({ date = '', items }) => [date, asList(items).length]));

/** Checks that no day has fewer records in the cloud than on this device. */
async function checkReviews(userId: string, books: readonly DatedBook[], version: number): Promise<ReviewCheck> {
  try {
    // Null means that the cloud still has the version just uploaded, so the device's own books
    // stand in for the cloud's.
    const remote = (await lookAtCollection<DatedBook>('reviewBook', userId, version)) ?? books;
    const remoteCounts = countByDate(remote);
    const details = [...countByDate(books)].map(([date, localCount]): DateCheck => {
      const remoteCount = remoteCounts.get(date) ?? null;
      // With 10 records here, 12 in the cloud match and 8 don't. A day that the cloud lacks is
      // null, which fails even against 0 records.
      return { date, localCount, remoteCount, matched: remoteCount !== null && remoteCount >= localCount };
    });
    const missingDates = details.flatMap(({ date, matched }) => (matched ? [] : [date]));
    const check = { ok: !missingDates.length, remoteBooksCount: remote.length, missingDates, details };
    if (!check.ok) console.warn('⚠️ [复习本 API] 上传后校验未通过:', check);
    return check;
  } catch (error) {
    console.warn('⚠️ [复习本 API] 上传后回读校验失败:', error);
    // `ok: false` without missing dates tells a failed reading from a real gap.
    return { ok: false, remoteBooksCount: 0, missingDates: [], details: [] };
  }
}

export const reviewBookApi = {
  getReviews: <Book>(userId: string, versions: SyncVersions) =>
    downloadCollection<Book>('reviewBook', userId, versions),

  async syncReviews(
    userId: string,
    phone: string,
    books: readonly DatedBook[],
    options: UploadOptions,
  ): Promise<ReviewUpload | SkippedUpload> {
    const upload = await uploadCollection('reviewBook', userId, phone, books, options);
    if (!upload) return { skipped: true, reason: 'empty-books' };
    const verify = await checkReviews(userId, books, upload.timestamp);
    return { ...upload, jsonFileName: `${phone}_${upload.timestamp}.json`, verify };
  },
};
