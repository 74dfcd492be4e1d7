import { utcDay } from '@/app/values/days';
import { asList, asRecord, createId, firstText, isRecord, type JsonRecord, toCount, toText } from '@/app/values/values';
import { normalizeLearningContent } from '@/data/content/learningContent';
import type { Row, Shape } from '@/data/sync/changes';
import { mergeByDate } from '@/data/sync/mergeRules';
import { type BookItem, type BookKind, bookShape, newestFirst, readBooks, remembered, wordOf } from './bookRules';

// The words that a learner got wrong: a book for each day. A word sits only in its latest book; its misses add up.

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
  /** The time of the first miss, when that was in an earlier book. */
  firstMissedAt?: string;
  /** Tells this miss from one on another device: equal counts alone don't say whether they are the same. */
  missedAt?: string;
};

export type MistakeBook = JsonRecord & {
  id: string;
  /** The UTC day on which it was begun. */
  date: string;
  mistakes: readonly Mistake[];
  createdAt: string;
  updatedAt: string;
};

export const mistakeBookKind: BookKind<MistakeBook, Mistake> = {
  itemsOf: ({ mistakes }) => mistakes,
  withItems: (book, mistakes) => ({ ...book, mistakes }),
  nameOf: ({ date }) => date,
  wordsStandOnce: true,
};

/** A count that was never kept stands for one miss. */
const wrongCountOf = (item: JsonRecord | undefined): number => (item ? toCount(item.wrongCount) || 1 : 0);

const wrongCountIn = (row: Row | null): number => wrongCountOf(row && 'item' in row ? row.item : undefined);

const firstMiss = ({ firstMissedAt, addedAt }: Partial<Mistake>): string => firstMissedAt || addedAt || '';

/** Removed and missed again since: the earlier misses are forgiven. */
const isNew = (row: Row, before: Row | null): boolean =>
  before !== null && 'item' in row && 'item' in before && firstMiss(row.item) !== firstMiss(before.item);

const withCount = (row: Row, count: number): Row =>
  'item' in row ? { ...row, item: { ...row.item, wrongCount: Math.max(1, count) } } : row;

export const mistakeShape: Shape<MistakeBook> = {
  ...bookShape(mistakeBookKind),
  listOf: (rows) => newestFirst(bookShape(mistakeBookKind).listOf(rows)),
  settle({ before, mine, theirs }) {
    const latest = mine.book >= theirs.book ? mine : theirs;
    const common = isNew(mine, before) && isNew(theirs, before) ? 0 : wrongCountIn(before);
    return withCount(latest, wrongCountIn(mine) + wrongCountIn(theirs) - common);
  },
  rest: (changed, before) =>
    withCount(changed, wrongCountIn(changed) - (isNew(changed, before) ? 0 : wrongCountIn(before))),
};

/** Leaves each word only in its latest book, the first of that day. Items without a word of their own go. */
export function normalizeToLatestDate(books: readonly MistakeBook[]): MistakeBook[] {
  const latest = new Map<string, MistakeBook>();
  for (const book of books) {
    for (const item of book.mistakes) {
      const known = latest.get(wordOf(item));
      if (!known || known.date < book.date) latest.set(wordOf(item), book);
    }
  }
  latest.delete('');
  return books.flatMap((book) => {
    const mistakes = book.mistakes.filter((item) => latest.get(wordOf(item)) === book);
    if (!mistakes.length) return [];
    return [mistakes.length === book.mistakes.length ? book : { ...book, mistakes }];
  });
}

/** Early versions kept the words of a book under `items`. */
const withMistakes = (value: unknown): unknown => {
  if (!isRecord(value) || value.mistakes || !value.items) return value;
  const { items, ...book } = value;
  return { ...book, mistakes: items };
};

export const readMistakeBooks = (list: unknown): MistakeBook[] =>
  normalizeToLatestDate(readBooks(mistakeBookKind, asList(list).map(withMistakes)).filter(({ date }) => date));

/** The first meeting of two copies of which nobody knows what they have in common. */
export function mergeMistakeBooks(mine: readonly MistakeBook[], theirs: readonly MistakeBook[]): MistakeBook[] {
  const counts = new Map<string, number>();
  for (const item of [...mine, ...theirs].flatMap(({ mistakes }) => mistakes))
    counts.set(wordOf(item), Math.max(counts.get(wordOf(item)) ?? 0, wrongCountOf(item)));
  return normalizeToLatestDate(mergeByDate(mine, theirs, 'mistakes')).map((book) => ({
    ...book,
    mistakes: book.mistakes.map((item) => ({ ...item, wrongCount: counts.get(wordOf(item)) ?? 1 })),
  }));
}

/** What the callers of the store know of a wrongly answered word, under the names that they have for it. */
export function mistakeFrom(source: unknown, now: Date, random: number): Mistake {
  const item = asRecord(source);
  const bookName = firstText(item.bookName, item.coursePackTitle, item.coursePackName);
  const courseName = firstText(item.courseName, item.courseContent, item.courseTitle, item.unitTitle);
  const courseTitle = firstText(item.courseTitle, item.courseName, item.unitTitle, courseName);
  const hasWid = item.wid !== undefined && item.wid !== null && item.wid !== '';
  return {
    ...normalizeLearningContent(item),
    type: firstText(item.type) || 'word',
    soundmark: firstText(item.phonetic, item.soundmark),
    us: firstText(item.us),
    uk: firstText(item.uk),
    bookName,
    courseName,
    courseTitle,
    ...(hasWid && { wid: Number(item.wid) }),
    id: createId('mistake', '-', now.getTime(), random),
    originalId: (item.originalId || item.id) as Mistake['originalId'],
    addedAt: now.toISOString(),
    coursePackName: firstText(bookName, courseTitle, courseName) || '学习练习',
    courseId: firstText(item.courseId) || 'unknown-course',
    wrongCount: 1,
  };
}

/** Missed again today: the word keeps its place and what is known of it. */
const missedAgain = (known: Mistake, mistake: Mistake, wrongCount: number): Mistake => ({
  ...known,
  wrongCount,
  missedAt: mistake.addedAt,
  bookName: known.bookName || mistake.bookName,
  courseName: known.courseName || mistake.courseName,
  courseTitle: known.courseTitle || mistake.courseTitle,
});

export function addMistake(books: readonly MistakeBook[], mistake: Mistake, now: Date): MistakeBook[] {
  const [date, time, word] = [utcDay(now), now.toISOString(), wordOf(mistake)];
  const isThis = (item: Mistake) => wordOf(item) === word;
  const today = books.find((book) => book.date === date);
  const isBefore = (book: MistakeBook) => book !== today && book.mistakes.some(isThis);

  const copies = books.filter(isBefore).flatMap(({ mistakes }) => mistakes.filter(isThis));
  const known = today?.mistakes.find(isThis);
  const wrongCount = copies.reduce((count, copy) => count + wrongCountOf(copy), wrongCountOf(known) + 1);

  const mistakes = known
    ? (today?.mistakes ?? []).map((item) => (item === known ? missedAgain(known, mistake, wrongCount) : item))
    : [
        ...(today?.mistakes ?? []),
        { ...mistake, wrongCount, ...(copies[0] && { firstMissedAt: firstMiss(copies[0]) }) },
      ];
  const book = {
    ...(today ?? { id: `book-${date}`, date, createdAt: time }),
    mistakes,
    updatedAt: time,
  } as MistakeBook;

  const others = books.flatMap((other) => {
    if (other === today) return [book];
    if (!isBefore(other)) return [other];
    const left = other.mistakes.filter((item) => !isThis(item));
    return left.length ? [{ ...other, mistakes: left, updatedAt: time }] : [];
  });
  return today ? others : [book, ...others];
}

/** `key` is the id of the item or of its source, or its English. */
export function removeMistake(books: readonly MistakeBook[], key: unknown, now: Date, bookId?: string): MistakeBook[] {
  const text = String(key);
  const isIt = ({ id, originalId, english }: Mistake) =>
    String(id) === text || String(originalId) === text || toText(english).toLowerCase() === text.toLowerCase();
  return books.flatMap((book) => {
    if (bookId !== undefined && book.id !== bookId) return [book];
    const mistakes = book.mistakes.filter((item) => !isIt(item));
    if (mistakes.length === book.mistakes.length) return [book];
    return mistakes.length ? [{ ...book, mistakes, updatedAt: now.toISOString() }] : [];
  });
}

const textsIn = remembered(
  (books: readonly MistakeBook[]) => new Set(books.flatMap(({ mistakes }) => mistakes.map(({ english }) => english))),
);

export const isMistake = (books: readonly MistakeBook[], english: string): boolean => textsIn(books).has(english);

export const groupByDate = (books: readonly MistakeBook[]): { date: string; items: readonly Mistake[] }[] =>
  newestFirst(books).flatMap(({ date, mistakes }) => (mistakes.length ? [{ date, items: mistakes }] : []));

export type ListedMistake = Mistake & { bookId: string; date: string };

export const listMistakes = remembered((books: readonly MistakeBook[]) =>
  books.flatMap(({ id, date, mistakes }) => mistakes.map((item): ListedMistake => ({ ...item, bookId: id, date }))),
);
