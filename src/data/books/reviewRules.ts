/*
 * Files right answers by UTC day, but works out by the Shanghai day what is due. addRecords puts
 * what learningRecordFrom makes into the stored books; booksByShanghaiDay regroups these for
 * dueBooks, which picks the days to repeat. The regrouped books look like stored ones, but their
 * id and date mean the Shanghai day, so they don't belong in addRecords, which looks for the UTC
 * date.
 */
import { addDays, daysBetween, shanghaiDay, utcDay } from '@/app/values/days';
import { memoizeByObject } from '@/app/values/memoizeByObject';
import { createId, isRecord, type JsonRecord, toText } from '@/app/values/values';
import { hasCompleteLearningContent, normalizeLearningContent } from '@/data/content/learningContent';
import { type BookItem, type BookKind, newestFirst, shanghaiDayOf, wordOf, wordsOf } from './bookRules';

// The words that a learner answers right on a day form a review book.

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
  /** `study/reviewAnswers.ts` reads the date from this id, "review-2026-05-09". */
  id: string;
  date: string;
  items: readonly LearningRecord[];
  createdAt: string;
  updatedAt: string;
};

export const reviewBookKind: BookKind<ReviewBook, LearningRecord> = {
  itemsOf: ({ items }) => items,
  withItems: (book, items) => ({ ...book, items }),
};

/**
 * Must stay in ascending order: the last entry is taken as the longest wait, and lastDueDay
 * searches from the end.
 */
export const DUE_AFTER_DAYS = [1, 2, 4, 7];
/** One extra day, since books are stored by UTC day, which begins at 8:00 in Shanghai. */
const KEPT_DAYS = DUE_AFTER_DAYS.at(-1)! + 1;
const FEWEST_RECENT_BOOKS = 3;

export const booksByShanghaiDay = memoizeByObject((books: readonly ReviewBook[]): readonly ReviewBook[] => {
  const days = new Map<string, { book: ReviewBook; words: Map<string, LearningRecord> }>();
  // Oldest first, so the record from the earlier book wins when a word occurs twice on one day.
  // The day also takes its other fields from the earliest book with a record for it.
  for (const book of newestFirst(books).reverse()) {
    for (const item of book.items) {
      // A book of the 9th with records at 12:00 and 23:30 UTC is split: the second was learned at
      // 7:30 on the 10th in Shanghai.
      const [date, word] = [shanghaiDayOf(item, book), wordOf(item)];
      const day = days.get(date) ?? { book, words: new Map<string, LearningRecord>() };
      days.set(date, day);
      if (word && !day.words.has(word)) day.words.set(word, item);
    }
  }
  return newestFirst(
    [...days].map(([date, { book, words }]) => ({ ...book, id: `review-${date}`, date, items: [...words.values()] })),
  );
});

export function dueBooks(
  books: readonly ReviewBook[],
  isMastered: (item: LearningRecord) => boolean,
  now: Date,
): ReviewBook[] {
  // On the 10th these are the 9th, 8th, 6th and 3rd.
  const dueDates = DUE_AFTER_DAYS.map((count) => addDays(shanghaiDay(now), -count));
  const due = new Set<string>();
  return booksByShanghaiDay(books).flatMap((book) => {
    if (!dueDates.includes(book.date)) return [];
    // Books come newest first, so a word due from two days is kept in the later one.
    const items = book.items.filter((item) => !due.has(wordOf(item)) && !isMastered(item));
    for (const item of items) due.add(wordOf(item));
    return items.length ? [{ ...book, items }] : [];
  });
}

/**
 * Finds the latest review day that has come. Learned on the 3rd, a word is due on the 4th, 5th,
 * 7th and 10th, so on the 8th the answer is the 7th. Before the first of them it is the day of
 * learning.
 */
export function lastDueDay(learnedOn: string, now: number): string {
  const today = shanghaiDay(now);
  return DUE_AFTER_DAYS.map((count) => addDays(learnedOn, count)).findLast((day) => day <= today) ?? learnedOn;
}

/** If nearly all books look old, the device's clock is probably wrong: the latest ones are kept. */
export function dropOldBooks(books: readonly ReviewBook[], now: Date): readonly ReviewBook[] {
  // On the 10th this is the 2nd. Dates in the form "2026-05-02" sort correctly as text, so they
  // are compared without parsing.
  const oldest = addDays(shanghaiDay(now), -KEPT_DAYS);
  const [recent, old] = [books.filter(({ date }) => date >= oldest), books.filter(({ date }) => date < oldest)];
  const spared = recent.length < FEWEST_RECENT_BOOKS ? newestFirst(old).slice(0, KEPT_DAYS + 1) : [];
  // True when nothing is old and also when all old books are spared: the caller gets the same list
  // back.
  if (spared.length === old.length) return books;
  return books.filter((book) => book.date >= oldest || spared.includes(book));
}

const isReviewBook = (value: unknown): boolean => isRecord(value) && ('date' in value || 'items' in value);

/** Versions of the app have stored the books in several formats. */
export function normalizeReviewBooks(value: unknown): ReviewBook[] {
  if (Array.isArray(value)) return value;
  if (!isRecord(value)) return [];
  const { reviewBooks, books } = value;
  if (Array.isArray(reviewBooks)) return reviewBooks;
  if (Array.isArray(books)) return books;
  const byDate = Object.values(value);
  // An empty record gives an empty list, and one value that isn't a book rejects the others too.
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

export function addRecords(
  books: readonly ReviewBook[],
  records: readonly LearningRecord[],
  now: Date,
): readonly ReviewBook[] {
  const [date, time] = [utcDay(now), now.toISOString()];
  const today = books.find((book) => book.date === date);
  const known = today?.items ?? [];
  // Records of the evening before can be in this same book, and they must not stop a word from
  // counting again today.
  const learnedToday = known.filter((item) => shanghaiDayOf(item, { date }) === shanghaiDay(now));
  const added = new Map<string, LearningRecord>();
  for (const record of records) {
    const word = wordOf(record);
    // The same word may come twice in one call, so the new records are checked as well; the first
    // one wins.
    if (hasCompleteLearningContent(record) && !wordsOf(learnedToday).has(word) && !added.has(word))
      added.set(word, record);
  }
  if (!added.size) return books;
  const items = [...known, ...added.values()];
  if (today) return books.map((book) => (book === today ? { ...book, items, updatedAt: time } : book)) as ReviewBook[];
  return [{ id: `review-${date}`, date, items, createdAt: time, updatedAt: time } as ReviewBook, ...books];
}

export const getDaysAgo = (date: string, now = Date.now()): number => daysBetween(date, shanghaiDay(now));
