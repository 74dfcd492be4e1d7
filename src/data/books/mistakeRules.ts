/*
 * Files wrong answers, reads stored books and answers questions about them, with functions that
 * return new lists and leave the given ones alone. A source from a screen becomes a mistake in
 * mistakeFrom, and addMistake then puts it in the book of the UTC day, together with the counts of
 * older copies. Stored data goes through readMistakeBooks first, as the other functions expect an
 * array of mistakes in each book. Books are filed by UTC day, while the learner's day is that of
 * Shanghai.
 */
import { memoizeByObject } from '@/app/values/memoizeByObject';
import { shanghaiDay, utcDay } from '@/app/values/days';
import { forEachInChunks } from '@/app/values/slices';
import {
  asList,
  asRecord,
  createId,
  firstNonEmpty,
  isRecord,
  type JsonRecord,
  toCount,
  toText,
} from '@/app/values/values';
import { normalizeLearningContent } from '@/data/content/learningContent';
import { foldCase, missesOf } from '@/data/collections/merge';
import { type BookItem, type BookKind, newestFirst, readBooks, shanghaiDayOf, wordOf, wordsOf } from './bookRules';

// The words that a learner got wrong, in a book for each day. Each word is only in its latest book.

export type Mistake = BookItem & {
  type: string;
  soundmark: string;
  us: string;
  uk: string;
  bookName: string;
  courseName: string;
  courseTitle: string;
  wid?: number;
  originalId?: string | number;
  addedAt: string;
  coursePackName: string;
  courseId: string;
  wrongCount: number;
  /** A random id for each wrong answer, so that a merge counts none twice. */
  misses?: readonly string[];
};

export type MistakeBook = JsonRecord & {
  id: string;
  /** A UTC day, "2026-05-09". */
  date: string;
  mistakes: readonly Mistake[];
  createdAt: string;
  updatedAt: string;
};

export const mistakeBookKind: BookKind<MistakeBook, Mistake> = {
  itemsOf: ({ mistakes }) => mistakes,
  withItems: (book, mistakes) => ({ ...book, mistakes }),
};

/**
 * An item stands for at least one miss, so a missing or zero count is taken as 1.
 */
const wrongCountOf = (item: JsonRecord): number => toCount(item.wrongCount) || 1;

/**
 * Gives each word to the newest book that has it. Books are visited newest first but returned in
 * the order given, and those left without words are dropped.
 */
function normalizeToLatestDate(books: readonly MistakeBook[]): MistakeBook[] {
  const placed = new Set(['']); // drops items without English
  const left = new Map<MistakeBook, readonly Mistake[]>();
  for (const book of newestFirst(books)) {
    const words = [...wordsOf(book.mistakes)];
    const isRepeating = words.some((word) => placed.has(word));
    // An untouched array is passed on as it is, so the comparison below can return the same book
    // object instead of a copy. The book's words join the placed ones only after this line, or it
    // would lose them itself.
    left.set(book, isRepeating ? book.mistakes.filter((item) => !placed.has(wordOf(item))) : book.mistakes);
    for (const word of words) placed.add(word);
  }
  return books.flatMap((book) => {
    const mistakes = left.get(book) ?? [];
    if (!mistakes.length) return [];
    return [mistakes === book.mistakes ? book : { ...book, mistakes }];
  });
}

/** In the older form, a book's words are its `items`. */
const withMistakes = (value: unknown): unknown => {
  if (!isRecord(value) || value.mistakes || !value.items) return value;
  const { items, ...book } = value;
  return { ...book, mistakes: items };
};

export async function readMistakeBooks(list: unknown): Promise<MistakeBook[]> {
  const books = readBooks(mistakeBookKind, asList(list).map(withMistakes)).filter(({ date }) => date);
  await forEachInChunks(books, ({ mistakes }) => wordsOf(mistakes));
  return normalizeToLatestDate(books);
}

/** Screens have different names for the same field, such as `bookName` and `coursePackTitle`. */
export function mistakeFrom(source: unknown, now: Date, random: number): Mistake {
  const item = asRecord(source);
  const bookName = firstNonEmpty(item.bookName, item.coursePackTitle, item.coursePackName);
  const courseName = firstNonEmpty(item.courseName, item.courseContent, item.courseTitle, item.unitTitle);
  const courseTitle = firstNonEmpty(item.courseTitle, item.courseName, item.unitTitle, courseName);
  // Number(null) and Number('') are both 0, which would pass for a real wid.
  const hasWid = item.wid !== undefined && item.wid !== null && item.wid !== '';
  // The new id is set after the spread, while the source's id lives on as originalId, by which
  // removeMistakes can still find the item. The caller must supply a fresh random each time, as
  // the id of the miss is made from it: 0.5 is "0.i" in base 36 and gives "i".
  return {
    ...normalizeLearningContent(item),
    type: firstNonEmpty(item.type) || 'word',
    soundmark: firstNonEmpty(item.phonetic, item.soundmark),
    us: firstNonEmpty(item.us),
    uk: firstNonEmpty(item.uk),
    bookName,
    courseName,
    courseTitle,
    ...(hasWid && { wid: Number(item.wid) }),
    id: createId('mistake', '-', now.getTime(), random),
    originalId: (item.originalId || item.id) as Mistake['originalId'],
    addedAt: now.toISOString(),
    coursePackName: firstNonEmpty(bookName, courseTitle, courseName) || '学习练习',
    courseId: firstNonEmpty(item.courseId) || 'unknown-course',
    wrongCount: 1,
    misses: [random.toString(36).slice(2, 11)],
  };
}

/**
 * Keeps the id, time and content of the known item and fills only names that were blank.
 */
const missedAgainToday = (known: Mistake, mistake: Mistake): Mistake => ({
  ...known,
  bookName: known.bookName || mistake.bookName,
  courseName: known.courseName || mistake.courseName,
  courseTitle: known.courseTitle || mistake.courseTitle,
});

/** Takes the textbook's name from the earlier mistake, since a lesson on the mistake book doesn't know it. */
function withTextbookOf(earlier: Mistake | undefined, mistake: Mistake): Mistake {
  if (mistake.bookName || !earlier?.bookName) return mistake;
  const { bookName, courseName, courseTitle, coursePackName, courseId } = earlier;
  return { ...mistake, bookName, courseName, courseTitle, coursePackName, courseId };
}

/**
 * Counts one more miss and leaves the word in no book but that of the UTC day. Misses from other
 * books are added in, so the total survives the move from day to day.
 */
export function addMistake(books: readonly MistakeBook[], mistake: Mistake, now: Date): MistakeBook[] {
  const [date, time, word] = [utcDay(now), now.toISOString(), wordOf(mistake)];
  const isThis = (item: Mistake) => wordOf(item) === word;
  const today = books.find((book) => book.date === date);
  const before = books.filter((book) => book !== today && wordsOf(book.mistakes).has(word));

  const copies = before.flatMap(({ mistakes }) => mistakes.filter(isThis));
  const known = today?.mistakes.find(isThis);
  const all = [...copies, ...(known ? [known] : []), mistake];
  // Today's item goes first; otherwise it is the first copy in list order, the latest one if the
  // books run newest first.
  const last = known ?? copies[0];
  // A book runs from 8:00 to 8:00 in Shanghai, so an item in today's book may be from the day
  // before there. Missed at 20:00 and again at 7:30, the word takes the new time and counts for
  // the new day.
  const isAgainToday = known && shanghaiDayOf(known, { date }) === shanghaiDay(now);
  // The count and the misses come after the spreads, which carry those of a single item. Copies
  // with 3 and 1 and the new mistake give 5.
  const missed = {
    ...last, // keeps fields that only a later version of the app knows
    ...(isAgainToday ? missedAgainToday(known, mistake) : withTextbookOf(last, mistake)),
    wrongCount: all.reduce((count, item) => count + wrongCountOf(item), 0),
    misses: all.flatMap((item) => missesOf(item).ids),
  };

  const earlier = today?.mistakes ?? [];
  const mistakes = known ? earlier.map((item) => (item === known ? missed : item)) : [...earlier, missed];
  const book = {
    ...(today ?? { id: `book-${date}`, date, createdAt: time }),
    mistakes,
    updatedAt: time,
  } as MistakeBook;

  const changed = today ? books.map((other) => (other === today ? book : other)) : [book, ...books];
  if (!before.length) return changed;
  // The list of earlier books holds the original objects and never today's, so this search by
  // identity can't strip the word from the book just made.
  return changed.flatMap((other) => {
    if (!before.includes(other)) return [other];
    const left = other.mistakes.filter((item) => !isThis(item));
    return left.length ? [{ ...other, mistakes: left, updatedAt: time }] : [];
  });
}

export function removeMistakes(
  books: readonly MistakeBook[],
  idsOrEnglish: readonly unknown[],
  now: Date,
  bookId?: string,
): MistakeBook[] {
  // Blank keys are dropped, or they could match items that have no originalId. Ids are compared
  // exactly, English in any letter case.
  const texts = new Set(idsOrEnglish.map(toText).filter(Boolean));
  const words = new Set([...texts].map(foldCase));
  const isMeant = ({ id, originalId, english }: Mistake) =>
    texts.has(toText(id)) || texts.has(toText(originalId)) || words.has(foldCase(toText(english)));
  return books.flatMap((book) => {
    if (bookId !== undefined && book.id !== bookId) return [book];
    const mistakes = book.mistakes.filter((item) => !isMeant(item));
    // Nothing was removed, so the book keeps its object and its updatedAt.
    if (mistakes.length === book.mistakes.length) return [book];
    return mistakes.length ? [{ ...book, mistakes, updatedAt: now.toISOString() }] : [];
  });
}

/**
 * Looks words up by their spelling as stored, without folding case. If a spelling occurs twice,
 * the later entry in the list sets the time.
 */
const timesByText = memoizeByObject(
  (books: readonly MistakeBook[]) =>
    new Map(books.flatMap(({ mistakes }) => mistakes.map(({ english, addedAt }) => [english, addedAt]))),
);

export const isInMistakeBook = (books: readonly MistakeBook[], english: string): boolean =>
  timesByText(books).has(english);

/** Returns 0 if the word isn't in the mistake book. */
export const timeAdded = (books: readonly MistakeBook[], english = ''): number =>
  Date.parse(timesByText(books).get(english) ?? '') || 0;

export const groupByDate = (books: readonly MistakeBook[]): { date: string; items: readonly Mistake[] }[] =>
  newestFirst(books).flatMap(({ date, mistakes }) => (mistakes.length ? [{ date, items: mistakes }] : []));

export type ListedMistake = Mistake & { bookId: string; date: string };

/**
 * Each item carries the id of its book, which removeMistakes takes to limit itself to that book.
 */
export const listMistakes = memoizeByObject((books: readonly MistakeBook[]) =>
  books.flatMap(({ id, date, mistakes }) => mistakes.map((item): ListedMistake => ({ ...item, bookId: id, date }))),
);
