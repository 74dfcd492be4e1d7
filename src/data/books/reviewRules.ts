import { DAY, utcDay } from '@/app/values/days';
import { createId, isRecord, type JsonRecord, toText } from '@/app/values/values';
import { hasCompleteLearningContent, normalizeLearningContent } from '@/data/content/learningContent';
import { type BookItem, type BookKind, newestFirst, wordOf, wordsOf } from './bookRules';

// What a learner has learned: a book for each day, due for review 1, 2, 4 and 7 days later, then dropped.

export type LearningRecord = BookItem & {
  type: string;
  soundmark?: string;
  us?: string;
  uk?: string;
  wid?: number | string | null;
  originalId?: string | number;
  coursePackName: string;
  courseId: string;
  courseTitle: string;
  courseContent: string;
  bookName: string;
  addedAt: string;
};

export type ReviewBook = JsonRecord & {
  id: string;
  /** The UTC day on which it was begun. */
  date: string;
  items: readonly LearningRecord[];
  createdAt: string;
  updatedAt: string;
};

export const reviewBookKind: BookKind<ReviewBook, LearningRecord> = {
  itemsOf: ({ items }) => items,
  withItems: (book, items) => ({ ...book, items }),
};

const DUE_AFTER = [1, 2, 4, 7];
const KEPT_DAYS = 7;
const DAYS_UNTIL_BELIEVED = 3;

/** The UTC day of the moment `count` days ago at this time of the device's clock. */
function daysBack(count: number, now: Date): string {
  const moment = new Date(now);
  moment.setDate(moment.getDate() - count);
  return utcDay(moment);
}

export function dueBooks(books: readonly ReviewBook[], now: Date): ReviewBook[] {
  const dueDates = DUE_AFTER.map((count) => daysBack(count, now));
  return books.filter(({ date }) => dueDates.includes(date));
}

/**
 * The same list when none is too old. A clock that is weeks ahead for a moment must not cost the learner what is still to
 * be reviewed: so it's believed once they have learned on some days by it, and until then the latest old books stay.
 */
export function dropOldBooks(books: readonly ReviewBook[], now: Date): readonly ReviewBook[] {
  const oldest = daysBack(KEPT_DAYS, now);
  const [recent, old] = [books.filter(({ date }) => date >= oldest), books.filter(({ date }) => date < oldest)];
  const spared = recent.length < DAYS_UNTIL_BELIEVED ? newestFirst(old).slice(0, KEPT_DAYS + 1) : [];
  if (spared.length === old.length) return books;
  return books.filter((book) => book.date >= oldest || spared.includes(book));
}

const isReviewBook = (value: unknown): boolean => isRecord(value) && ('date' in value || 'items' in value);

/** The books of a stored value, which has had several forms. */
export function normalizeReviewBooks(value: unknown): ReviewBook[] {
  if (Array.isArray(value)) return value;
  if (!isRecord(value)) return [];
  const { reviewBooks, books } = value;
  if (Array.isArray(reviewBooks)) return reviewBooks;
  if (Array.isArray(books)) return books;
  const byDate = Object.values(value);
  return byDate.every(isReviewBook) ? (byDate as ReviewBook[]) : [];
}

export type Lesson = { coursePackName: string; courseId: string; courseTitle: string; courseContent: string };

export function learningRecordFrom(
  source: JsonRecord,
  { coursePackName, courseId, courseTitle, courseContent }: Partial<Record<keyof Lesson, unknown>>,
  now: Date,
  random: number,
): LearningRecord {
  const { type, soundmark, us, uk, wid, id, bookName } = source as Partial<LearningRecord>;
  return {
    id: createId('review-item', '-', now.getTime(), random),
    ...normalizeLearningContent(source),
    type: type || 'word',
    soundmark,
    us,
    uk,
    wid,
    originalId: id,
    coursePackName: toText(coursePackName),
    courseId: toText(courseId),
    courseTitle: toText(courseTitle),
    courseContent: toText(courseContent),
    bookName: bookName || toText(coursePackName),
    addedAt: now.toISOString(),
  };
}

/** Files the records that today's book doesn't have yet; the same list when there is none. */
export function addRecords(
  books: readonly ReviewBook[],
  records: readonly LearningRecord[],
  now: Date,
): readonly ReviewBook[] {
  const [date, time] = [utcDay(now), now.toISOString()];
  const today = books.find((book) => book.date === date);
  const known = today?.items ?? [];
  const added = new Map<string, LearningRecord>();
  for (const record of records) {
    const word = wordOf(record);
    if (hasCompleteLearningContent(record) && !wordsOf(known).has(word) && !added.has(word)) added.set(word, record);
  }
  if (!added.size) return books;
  const items = [...known, ...added.values()];
  if (today) return books.map((book) => (book === today ? { ...book, items, updatedAt: time } : book)) as ReviewBook[];
  return [{ id: `review-${date}`, date, items, createdAt: time, updatedAt: time } as ReviewBook, ...books];
}

/** Whole days since the beginning of a UTC day. */
export const getDaysAgo = (date: string, now = Date.now()): number => Math.floor((now - Date.parse(date)) / DAY);
