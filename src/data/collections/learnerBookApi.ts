import { asList } from '@/app/values/values';
import { downloadCollection, type Upload, uploadCollection } from './collections';

type DatedBook = { date?: string; items?: unknown };

export const mistakeBookApi = {
  getMistakes: <Book>(userId: string) => downloadCollection<Book>('mistakes', userId),

  async syncMistakes(userId: string, phone: string, books: unknown) {
    const list = asList(books);
    const upload = await uploadCollection('mistakes', userId, phone, list);
    return { key: upload?.key, timestamp: upload?.timestamp, booksCount: list.length };
  },
};

export const favoriteBookApi = {
  getFavorites: <Book>(userId: string) => downloadCollection<Book>('favorites', userId),

  async syncFavorites(userId: string, phone: string, books: readonly unknown[]): Promise<void> {
    await uploadCollection('favorites', userId, phone, books);
  },
};

type DateCheck = { date: string; localCount: number; remoteCount: number | null; matched: boolean };
export type ReviewCheck = { ok: boolean; remoteBooksCount: number; missingDates: string[]; details: DateCheck[] };
export type ReviewUpload = Upload & { jsonFileName: string; verify: ReviewCheck };
export type SkippedUpload = { skipped: true; reason: string };

const countByDate = (books: readonly DatedBook[]) =>
  new Map(books.map(({ date = '', items }) => [date, asList(items).length]));

/** Reads the uploaded books back: no day may hold fewer records in the cloud than here. */
async function checkReviews(userId: string, books: readonly DatedBook[]): Promise<ReviewCheck> {
  try {
    const remote = await downloadCollection<DatedBook>('reviews', userId, { onlyLooks: true });
    const remoteCounts = countByDate(remote);
    const details = [...countByDate(books)].map(([date, localCount]): DateCheck => {
      const remoteCount = remoteCounts.get(date) ?? null;
      return { date, localCount, remoteCount, matched: remoteCount !== null && remoteCount >= localCount };
    });
    const missingDates = details.flatMap(({ date, matched }) => (matched ? [] : [date]));
    const check = { ok: !missingDates.length, remoteBooksCount: remote.length, missingDates, details };
    if (!check.ok) console.warn('⚠️ [复习本 API] 上传后校验未通过:', check);
    return check;
  } catch (error) {
    console.warn('⚠️ [复习本 API] 上传后回读校验失败:', error);
    return { ok: false, remoteBooksCount: 0, missingDates: [], details: [] };
  }
}

export const reviewBookApi = {
  getReviews: <Book>(userId: string) => downloadCollection<Book>('reviews', userId),

  async syncReviews(
    userId: string,
    phone: string,
    books: readonly DatedBook[],
    { allowEmpty = false } = {},
  ): Promise<ReviewUpload | SkippedUpload> {
    const upload = await uploadCollection('reviews', userId, phone, books, { allowEmpty });
    if (!upload) return { skipped: true, reason: 'empty-books' };
    return { ...upload, jsonFileName: `${phone}_${upload.timestamp}.json`, verify: await checkReviews(userId, books) };
  },
};
