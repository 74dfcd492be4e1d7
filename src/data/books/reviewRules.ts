import { addDays, daysBetween, shanghaiDay, utcDay } from '@/app/values/days';
import { memoizeByObject } from '@/app/values/memoizeByObject';
import { createId, isRecord, type JsonRecord, toText } from '@/app/values/values';
import { hasCompleteLearningContent, normalizeLearningContent } from '@/data/content/learningContent';
import { type BookItem, type BookKind, dayAdded, newestFirst, wordOf, wordsOf } from './bookRules';

// The words that a learner has answered right, in a book for each day. A book is due on each of `DUE_AFTER_DAYS`, and
// deleted after the last one. Books are stored by UTC day, which begins at 8 in the morning in Shanghai: `booksByDay`
// sorts the words by days in Shanghai.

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
  /**
   * Lessons over the book and their answers are stored under this id, "review-2026-05-09". `study/reviewAnswers.ts`
   * reads its date, and `study/content/reviewItems.ts` finds the book by it.
   */
  id: string;
  /** When the words of this book were learned: a UTC day in stored books, a day in Shanghai in `booksByDay`. */
  date: string;
  items: readonly LearningRecord[];
  createdAt: string;
  updatedAt: string;
};

export const reviewBookKind: BookKind<ReviewBook, LearningRecord> = {
  itemsOf: ({ items }) => items,
  withItems: (book, items) => ({ ...book, items }),
};

export const DUE_AFTER_DAYS = [1, 2, 4, 7];
/** One day longer than reviews are due: words learned before 8 a.m. in Shanghai are in the previous day's book. */
const KEPT_DAYS = DUE_AFTER_DAYS.at(-1)! + 1;
const DAYS_UNTIL_BELIEVED = 3;

/** Sorts the words into new books, by the day in Shanghai on which they were learned. The newest book comes first. */
export const booksByDay = memoizeByObject((books: readonly ReviewBook[]): readonly ReviewBook[] => {
  const days = new Map<string, { book: ReviewBook; words: Map<string, LearningRecord> }>();
  for (const book of newestFirst(books).reverse()) {
    for (const item of book.items) {
      const [date, word] = [dayAdded(item) || book.date, wordOf(item)];
      const day = days.get(date) ?? { book, words: new Map<string, LearningRecord>() };
      days.set(date, day);
      if (word && !day.words.has(word)) day.words.set(word, item);
    }
  }
  return newestFirst(
    [...days].map(([date, { book, words }]) => ({ ...book, id: `review-${date}`, date, items: [...words.values()] })),
  );
});

/** Today's reviews: all words that were learned `DUE_AFTER_DAYS` ago and aren't mastered, each in only one book. */
export function dueBooks(
  books: readonly ReviewBook[],
  isMastered: (item: LearningRecord) => boolean,
  now: Date,
): ReviewBook[] {
  const dueDates = DUE_AFTER_DAYS.map((count) => addDays(shanghaiDay(now), -count));
  const due = new Set<string>();
  return booksByDay(books).flatMap((book) => {
    if (!dueDates.includes(book.date)) return [];
    const items = book.items.filter((item) => !due.has(wordOf(item)) && !isMastered(item));
    for (const item of items) due.add(wordOf(item));
    return items.length ? [{ ...book, items }] : [];
  });
}

/** The latest day so far on which the words learned on `date` were due; `date` itself if there was none. */
export function lastDueDay(date: string, now: number): string {
  const today = shanghaiDay(now);
  return DUE_AFTER_DAYS.map((count) => addDays(date, count)).findLast((day) => day <= today) ?? date;
}

/**
 * Drops books that are too old to be due again. If nearly all books look old, the device's clock may be years ahead, so
 * the latest ones are kept.
 */
export function dropOldBooks(books: readonly ReviewBook[], now: Date): readonly ReviewBook[] {
  const oldest = addDays(shanghaiDay(now), -KEPT_DAYS);
  const [recent, old] = [books.filter(({ date }) => date >= oldest), books.filter(({ date }) => date < oldest)];
  const spared = recent.length < DAYS_UNTIL_BELIEVED ? newestFirst(old).slice(0, KEPT_DAYS + 1) : [];
  if (spared.length === old.length) return books;
  return books.filter((book) => book.date >= oldest || spared.includes(book));
}

const isReviewBook = (value: unknown): boolean => isRecord(value) && ('date' in value || 'items' in value);

/** The books of a stored value, whose format has changed over the versions. */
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

/** Adds the words that today's book doesn't have yet; gives the same list when there are none. */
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

/** How many days ago a date was, by the calendar in Shanghai; 0 for today. */
export const getDaysAgo = (date: string, now = Date.now()): number => daysBetween(date, shanghaiDay(now));
