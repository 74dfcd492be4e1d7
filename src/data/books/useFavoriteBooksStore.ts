/*
 * Holds the favourite books in a zustand store and leaves saving and syncing to createLearnerBook,
 * which is given the rules for these books. The actions check their input, build a new list with
 * the functions of favoriteRules and pass it to change. They build on each other: toggleFavorite
 * uses addFavorite and removeFavorite, which end in addToBook and removeFromBook. Each reads the
 * books with get() when it runs, so it starts from what earlier calls left in the store.
 */
import { create, type StateCreator } from 'zustand';
import { isRecord, toText } from '@/app/values/values';
import { hasCompleteLearningContent } from '@/data/content/learningContent';
import { favoriteBookApi } from '@/data/collections/learnerBookApi';
import { RULES } from '@/data/collections/merge';
import { countItems, readBooks, withoutIncomplete } from './bookRules';
import { createLearnerBook, FIRST_STATE, type LearnerBookActions, type LearnerBookState } from './createLearnerBook';
import {
  BOOK_NAME_TAKEN,
  addToBook,
  changeBook,
  createBook,
  DEFAULT_BOOK_ID,
  type FavoriteBook,
  favoriteBookKind,
  type FavoriteCandidate,
  favoriteFrom,
  findFavorite,
  groupFavoritesByDay,
  type ListedFavorite,
  listFavorites,
  makeDefault,
  newDefaultBook,
  ownIdentifier,
  packNameOf,
} from './favoriteRules';

import { withLazyMembers } from './withLazyMembers';

/**
 * Either the item alone, with pack and course among its fields, or the pack, the course and the
 * item one after another.
 */
type FavoriteArguments = [item: unknown] | [packName: unknown, courseId: unknown, item: unknown];

type FavoriteBooksState = LearnerBookState &
  LearnerBookActions & {
    favoriteBooks: readonly FavoriteBook[];
    favoriteList: readonly ListedFavorite[];
    totalFavoritesCount: number;
    isDownloading: boolean;
    isUploading: boolean;
    setup(force?: boolean, options?: { skipDailySync?: boolean }): Promise<void>;
    /** Resolves to null when a book with this name exists. */
    createBook(name: string, color?: string): Promise<FavoriteBook | null>;
    setAsDefaultBook(bookId: string): Promise<boolean>;
    removeBook(bookId: string): Promise<boolean>;
    renameBook(bookId: string, name: string): Promise<boolean>;
    addToBook(bookId: string | null | undefined, ...args: FavoriteArguments): Promise<boolean>;
    /**
     * True even if no item had this id: the caller learns that it is gone, not that it was there.
     */
    removeFromBook(bookId: string, itemId: string): Promise<true>;
    addFavorite(...args: FavoriteArguments): Promise<boolean>;
    removeFavorite(idOrEnglish: unknown): Promise<boolean>;
    /** Resolves to true when the item was added, false when it was removed. */
    toggleFavorite(...args: FavoriteArguments): Promise<boolean>;
    isFavorite(idOrEnglish: unknown): boolean;
    getFavoritesByDate(): Record<string, ListedFavorite[]>;
  };

/**
 * The count is set together with the books, so the two can't drift apart.
 */
const stateOf = (favoriteBooks: readonly FavoriteBook[]) => ({
  favoriteBooks,
  totalFavoritesCount: countItems(favoriteBookKind, favoriteBooks),
});

function readArguments(
  args: FavoriteArguments,
): { item: FavoriteCandidate; coursePackName: string; courseId: string } | null {
  // An object in first place is the item itself. A text there needs a second argument to count as
  // a pack name: a lone "cat" is no record and gives null, while a lone blank value gives an empty
  // item.
  const isPositional = !isRecord(args[0]) && (args.length > 1 || !args[0]);
  const item = isPositional ? (args[2] ?? {}) : args[0];
  if (!isRecord(item)) return null;
  const candidate: FavoriteCandidate = item;
  return isPositional
    ? { item: candidate, coursePackName: toText(args[0]), courseId: toText(args[1]) }
    : { item: candidate, coursePackName: packNameOf(candidate), courseId: toText(candidate.courseId) };
}

const listOnDemand = { favoriteList: ({ favoriteBooks }: FavoriteBooksState) => listFavorites(favoriteBooks) };

const createState: StateCreator<FavoriteBooksState> = (set, get) => {
  const { actions, change, setup, refuse } = createLearnerBook<FavoriteBook, FavoriteBooksState>(
    {
      name: 'favoriteBook',
      key: '@favorite_books',
      rule: RULES.favoriteBook,
      entriesOf: ({ favoriteBooks }) => favoriteBooks,
      stateOf,
      // Without stored books there is still the default book, so that addFavorite has one to fill.
      initialEntries: () => [newDefaultBook(new Date())],
      read: (value) => readBooks(favoriteBookKind, value),
      // An empty download gives the default book rather than no book at all.
      receive: (books) => (books.length ? readBooks(favoriteBookKind, books) : [newDefaultBook(new Date())]),
      // Favourites don't age, so no book is dropped.
      prune: (books) => books,
      count: (books) => countItems(favoriteBookKind, books),
      withoutIncomplete: (books, now) => withoutIncomplete(favoriteBookKind, books, now),
      download: favoriteBookApi.getFavorites,
      upload: favoriteBookApi.syncFavorites,
      hasArrivedWhole: () => true,
      busyFlags: { download: 'isDownloading', upload: 'isUploading', setup: 'isLoading', sync: 'isSyncing' },
    },
    set,
    get,
  );

  return {
    ...FIRST_STATE,
    favoriteList: [],
    ...stateOf([newDefaultBook(new Date())]),
    isDownloading: false,
    isUploading: false,
    ...actions,
    setup,

    async createBook(name, color = 'pink') {
      const { favoriteBooks } = get();
      // Names must match exactly to count as taken. The check comes before the book is made, so
      // nothing is saved in this case.
      if (favoriteBooks.some((book) => book.name === name)) {
        console.warn(BOOK_NAME_TAKEN);
        return null;
      }
      const book = createBook(name, color, new Date(), Math.random());
      await change([...favoriteBooks, book]);
      return book;
    },

    async setAsDefaultBook(bookId) {
      const { favoriteBooks } = get();
      if (bookId === DEFAULT_BOOK_ID) return false;
      if (!favoriteBooks.some(({ id }) => id === bookId)) {
        console.warn('找不到指定的收藏本');
        return false;
      }
      await change(makeDefault(favoriteBooks, bookId, new Date()));
      return true;
    },

    async removeBook(bookId) {
      if (bookId === DEFAULT_BOOK_ID) {
        console.warn('不能删除默认收藏本');
        return false;
      }
      // An id that isn't there removes nothing, and the result is still true.
      await change(get().favoriteBooks.filter(({ id }) => id !== bookId));
      return true;
    },

    async renameBook(bookId, name) {
      if (bookId === DEFAULT_BOOK_ID) {
        console.warn('不能重命名默认收藏本');
        return false;
      }
      await change(changeBook(get().favoriteBooks, bookId, new Date(), () => ({ name })));
      return true;
    },

    async addToBook(bookId, ...args) {
      const given = readArguments(args);
      if (!given) return false;
      // Incomplete content is refused before the book is looked for, so refuse runs whichever book
      // was meant.
      if (!hasCompleteLearningContent(given.item)) {
        refuse();
        return false;
      }
      const { favoriteBooks } = get();
      const target = bookId || DEFAULT_BOOK_ID;
      // The default book is exempt from this check; another id must be in the list.
      if (target !== DEFAULT_BOOK_ID && !favoriteBooks.some(({ id }) => id === target)) {
        console.warn('收藏本不存在');
        return false;
      }
      const now = new Date();
      const books = addToBook(favoriteBooks, target, favoriteFrom(given.item, given, now, Math.random()), now);
      // No list means that nothing was added, so there is nothing to save.
      if (!books) return false;
      await change(books);
      return true;
    },

    async removeFromBook(bookId, itemId) {
      const without = changeBook(get().favoriteBooks, bookId, new Date(), ({ items }) => ({
        items: items.filter(({ id }) => id !== itemId),
      }));
      await change(without);
      return true;
    },

    addFavorite: (...args) => get().addToBook(DEFAULT_BOOK_ID, ...args),

    async removeFavorite(idOrEnglish) {
      // The search gives one item and its book, so a single call removes one entry and not copies
      // in other books.
      const found = findFavorite(get().favoriteBooks, idOrEnglish);
      return found !== null && get().removeFromBook(found.bookId, found.itemId);
    },

    async toggleFavorite(...args) {
      // The same identifier serves for the question and for the removal, so both look for the same
      // item.
      const identifier = ownIdentifier(readArguments(args)?.item ?? {});
      // This can be false too, if the item was refused.
      if (!get().isFavorite(identifier)) return get().addFavorite(...args);
      await get().removeFavorite(identifier);
      return false;
    },

    isFavorite: (idOrEnglish) => findFavorite(get().favoriteBooks, idOrEnglish) !== null,
    getFavoritesByDate: () => groupFavoritesByDay(get().favoriteBooks),
  };
};

/**
 * favoriteList isn't part of stateOf. It is worked out from the books by listOnDemand, so the
 * actions needn't keep it up to date.
 */
export const useFavoriteBooksStore = create(withLazyMembers(listOnDemand, createState));
