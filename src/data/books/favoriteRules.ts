/*
 * Turns what a screen knows of a word into a favourite, puts it into a book and finds it again.
 * `favoriteFrom` makes the item, `addToBook` checks and adds it, and `changeBook` does the
 * replacing and stamps the time. Changes give new lists and leave the old ones alone. The lookups
 * and the flat list further down depend on that: they are cached by the object they get, so a list
 * altered in place could go on giving old answers.
 */
import { memoizeByObject } from '@/app/values/memoizeByObject';
import { utcDay } from '@/app/values/days';
import { createId, type JsonRecord } from '@/app/values/values';
import { foldCase } from '@/data/collections/merge';
import { normalizeLearningContent } from '@/data/content/learningContent';
import { type BookItem, type BookKind, wordOf, wordsOf } from './bookRules';

// Favourite books: a learner's own lists of words and sentences.

export const DEFAULT_BOOK_ID = 'default';
/**
 * Also tells whether the learner has renamed the default book: `makeDefault` gives a new name to a
 * former default book that still has this one.
 */
export const DEFAULT_BOOK_NAME = '默认收藏本';
export const MAX_BOOK_NAME_LENGTH = 20;
export const BOOK_NAME_TAKEN = '收藏本名称已存在';

export type Favorite = BookItem & {
  type: 'word' | 'sent';
  soundmark: string;
  us: string;
  uk: string;
  wid: number | string | null;
  /**
   * The id that the word had on its screen; `id` belongs to the favourite itself.
   */
  originalId?: number | string;
  addedAt: string;
  coursePackName: string;
  courseId: string;
  courseTitle: string;
};

export type FavoriteBook = JsonRecord & {
  id: string;
  /** The id before the book first became or ceased to be the default book: `merge.ts` pairs books by it. */
  firstId?: string;
  name: string;
  items: readonly Favorite[];
  createdAt: string;
  updatedAt: string;
  color: string;
};

/** Screens have different names for the same field, such as `chinese` and `meaning`. */
export type FavoriteCandidate = {
  english?: string;
  word?: string;
  chinese?: string;
  translation?: string;
  meaning?: string;
  content?: unknown;
  type?: string;
  phonetic?: string;
  soundmark?: string;
  us?: string;
  usPhonetic?: string;
  phoneticUs?: string;
  uk?: string;
  ukPhonetic?: string;
  phoneticUk?: string;
  wid?: number | string | null;
  wordId?: number | string;
  word_id?: number | string;
  id?: number | string;
  originalId?: number | string;
  example?: string;
  courseId?: string;
  courseTitle?: string;
  title?: string;
  coursePackName?: string;
  packName?: string;
  coursePackTitle?: string;
};

/**
 * `withItems` leaves `updatedAt` as it is, unlike `changeBook`.
 */
export const favoriteBookKind: BookKind<FavoriteBook, Favorite> = {
  itemsOf: ({ items }) => items,
  withItems: (book, items) => ({ ...book, items }),
  staysWhenEmpty: true,
};

const newBook = (id: string, name: string, color: string, now: Date): FavoriteBook => {
  const time = now.toISOString();
  return { id, name, items: [], createdAt: time, updatedAt: time, color };
};

/**
 * The fixed id makes default books that were created apart on two devices the same book when they
 * are merged.
 */
export const newDefaultBook = (now: Date): FavoriteBook => newBook(DEFAULT_BOOK_ID, DEFAULT_BOOK_NAME, 'pink', now);

/**
 * Takes the name as it is: its length and whether it's taken are for the caller to check.
 */
export const createBook = (name: string, color: string, now: Date, random: number): FavoriteBook =>
  newBook(createId('fb', '_', now.getTime(), random), name, color, now);

/**
 * Any type but `word` and `sent` is ignored. The text then decides: 'How are you' has spaces and
 * is a sentence, 'cat' is a word, and a single word with an end mark, such as 'Really?', is a
 * sentence too.
 */
const typeOf = (type: string | undefined, english: string): Favorite['type'] =>
  type === 'word' || type === 'sent' ? type : /[\s.!?。！？]/.test(english) ? 'sent' : 'word';

export const packNameOf = ({ coursePackName, packName, coursePackTitle }: FavoriteCandidate): string =>
  coursePackName || packName || coursePackTitle || '';

/**
 * The course pack and course come from the second argument, even if the candidate has its own.
 */
export function favoriteFrom(
  candidate: FavoriteCandidate,
  { coursePackName, courseId }: Pick<Favorite, 'coursePackName' | 'courseId'>,
  now: Date,
  random: number,
): Favorite {
  // Of several names for one field, the first that isn't empty wins. `||` also passes over empty
  // texts and a 0, so `{ wid: 0, wordId: 5 }` gives a `wid` of 5.
  const { type, soundmark, phonetic, us, usPhonetic, phoneticUs, uk, ukPhonetic, phoneticUk } = candidate;
  const { wid, wordId, word_id, id, originalId, courseTitle, title } = candidate;
  const content = normalizeLearningContent(candidate);
  return {
    id: createId('fb', '_', now.getTime(), random),
    ...content,
    type: typeOf(type, content.english),
    soundmark: soundmark || phonetic || '',
    us: us || usPhonetic || phoneticUs || '',
    uk: uk || ukPhonetic || phoneticUk || '',
    wid: wid || wordId || word_id || id || null,
    originalId: originalId || id,
    addedAt: now.toISOString(),
    coursePackName,
    courseId,
    courseTitle: courseTitle || title || '',
  };
}

/** Returns null if the book doesn't exist or already has the word. */
export function addToBook(
  books: readonly FavoriteBook[],
  bookId: string,
  favorite: Favorite,
  now: Date,
): FavoriteBook[] | null {
  // The default book is made when it's first needed and goes in front; any other unknown id ends
  // in null below.
  const all =
    bookId === DEFAULT_BOOK_ID && !books.some(({ id }) => id === bookId) ? [newDefaultBook(now), ...books] : [...books];
  const target = all.find(({ id }) => id === bookId);
  // `wordOf` makes the comparison, so 'CAT' is refused where 'cat' already stands. Null tells the
  // caller that there is nothing to save.
  if (!target || wordsOf(target.items).has(wordOf(favorite))) return null;
  return changeBook(all, bookId, now, ({ items }) => ({ items: [...items, favorite] }));
}

/**
 * Books with another id stay the same objects. `updatedAt` comes last, so `change` can't set it;
 * an unknown id changes no book.
 */
export const changeBook = (
  books: readonly FavoriteBook[],
  bookId: string,
  now: Date,
  change: (book: FavoriteBook) => Partial<FavoriteBook>,
): FavoriteBook[] =>
  books.map((book) => (book.id === bookId ? { ...book, ...change(book), updatedAt: now.toISOString() } : book));

/**
 * The id of the default book moves to another book. `bookId` must belong to an existing book that
 * isn't the default one, since the former default book gives up its id in any case.
 */
export function makeDefault(books: readonly FavoriteBook[], bookId: string, now: Date): FavoriteBook[] {
  // Without padding: 10 May 2026 becomes 2026510.
  const day = [now.getFullYear(), now.getMonth() + 1, now.getDate()].join('');
  // This step has to come first. If the new book got its id before, two books would be called
  // `default` and both would be renamed here.
  const former = changeBook(books, DEFAULT_BOOK_ID, now, ({ name, firstId = DEFAULT_BOOK_ID }) => ({
    id: `book_${now.getTime()}_old_default`,
    firstId,
    name: name === DEFAULT_BOOK_NAME ? `收藏本_${day}` : name,
  }));
  // A `firstId` that is already there stays. A book 'a' becomes `default` with the `firstId` 'a',
  // and still has that `firstId` when another book takes its place.
  return changeBook(former, bookId, now, ({ firstId = bookId }) => ({ id: DEFAULT_BOOK_ID, firstId }));
}

// ---- Is a word a favourite? Cached, since lists check each of their words.

const normal = (value: unknown): string => foldCase(String(value ?? '').trim());

/**
 * Numbers and texts come into one form, so 7 and ' 7 ' are equal. The order counts:
 * `ownIdentifier` takes the first that isn't empty.
 */
const identifiersOf = memoizeByObject(({ id, originalId, wid, english, word }: FavoriteCandidate): string[] =>
  [id, originalId, wid, english, word].map(normal).filter(Boolean),
);

/**
 * Cached by the list of items, not by the book: a book that is merely renamed keeps its list, and
 * with it this set.
 */
const identifiersIn = memoizeByObject(
  (items: readonly Favorite[]) => new Set(items.flatMap((item) => identifiersOf(item as FavoriteCandidate))),
);

export const ownIdentifier = (candidate: FavoriteCandidate): string => identifiersOf(candidate)[0] ?? '';

export type FoundFavorite = { bookId: string; itemId: string };

/**
 * The sets find the book quickly; its items are then searched one by one. A word that stands in
 * several books is found in the first of them. An empty value finds nothing.
 */
export function findFavorite(books: readonly FavoriteBook[], idOrEnglish: unknown): FoundFavorite | null {
  const identifier = normal(idOrEnglish);
  const book = identifier ? books.find(({ items }) => identifiersIn(items).has(identifier)) : undefined;
  const item = book?.items.find((favorite) => identifiersOf(favorite as FavoriteCandidate).includes(identifier));
  return book && item ? { bookId: book.id, itemId: item.id } : null;
}

export type ListedFavorite = Favorite & {
  bookId: string;
  bookName: string;
  word: string;
  meaning: string;
  phonetic: string;
};

/**
 * A word in two books is listed twice, each time with its own book.
 */
export const listFavorites = memoizeByObject((books: readonly FavoriteBook[]) =>
  books.flatMap((book) =>
    book.items.map((item): ListedFavorite => {
      // Stored items may have their texts under these names, which `Favorite` doesn't declare.
      const { word, meaning, phonetic } = item as Partial<ListedFavorite>;
      return {
        ...item,
        bookId: book.id,
        bookName: book.name,
        word: item.english || word || '',
        meaning: item.chinese || meaning || '',
        phonetic: item.soundmark || phonetic || '',
      };
    }),
  ),
);

export function groupFavoritesByDay(books: readonly FavoriteBook[]): Record<string, ListedFavorite[]> {
  const days: Record<string, ListedFavorite[]> = {};
  for (const item of listFavorites(books)) {
    // With neither time there, this parses the text 'undefined', which gives NaN, and the item is
    // left out of the groups.
    const time = Date.parse(String(item.addedAt || item.createdAt));
    if (!Number.isNaN(time)) (days[utcDay(time)] ??= []).push(item);
  }
  return days;
}
