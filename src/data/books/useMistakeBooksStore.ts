/*
 * Keeps the books of mistakes in a zustand store, with the number of mistakes worked out whenever
 * the books are set. The book factory supplies storage and server actions, while the methods here
 * turn their arguments into a new list of books and pass it to `change`. The flat `mistakeList`
 * takes no part in these writes: `withLazyMembers` derives it from the books on reading.
 */
import { create, type StateCreator } from 'zustand';
import { asRecord } from '@/app/values/values';
import { hasCompleteLearningContent } from '@/data/content/learningContent';
import { mistakeBookApi } from '@/data/collections/learnerBookApi';
import { RULES } from '@/data/collections/merge';
import { countItems, withoutIncomplete } from './bookRules';
import { createLearnerBook, FIRST_STATE, type LearnerBookActions, type LearnerBookState } from './createLearnerBook';
import {
  addMistake,
  groupByDate,
  isInMistakeBook,
  type ListedMistake,
  listMistakes,
  type Mistake,
  type MistakeBook,
  mistakeBookKind,
  mistakeFrom,
  readMistakeBooks,
  removeMistakes,
} from './mistakeRules';
import { withLazyMembers } from './withLazyMembers';

type MistakeBooksState = LearnerBookState &
  LearnerBookActions & {
    mistakeBooks: readonly MistakeBook[];
    totalMistakesCount: number;
    mistakeList: readonly ListedMistake[];
    setup(force?: boolean, options?: { skipDailySync?: boolean }): Promise<void>;
    /** Resolves to false if English or Chinese is missing. */
    addMistake(...given: [item: unknown] | [packName: unknown, courseId: unknown, item: unknown]): Promise<boolean>;
    removeMistake(...given: [idOrEnglish: unknown] | [bookId: string, idOrEnglish: unknown]): Promise<void>;
    /** One write for all words: thousands of single writes would take minutes. */
    removeMistakes(idsOrEnglish: readonly unknown[]): Promise<void>;
    removeBook(bookId: string): Promise<void>;
    isMistake(english: string): boolean;
    getMistakesGroupedByDate(): { date: string; items: readonly Mistake[] }[];
  };

const stateOf = (mistakeBooks: readonly MistakeBook[]) => ({
  mistakeBooks,
  totalMistakesCount: countItems(mistakeBookKind, mistakeBooks),
});

/** Computed only when read: a new list after each mistake would slow lessons down. */
const listOnDemand = { mistakeList: ({ mistakeBooks }: MistakeBooksState) => listMistakes(mistakeBooks) };

const createState: StateCreator<MistakeBooksState> = (set, get) => {
  const { actions, change, setup, refuse } = createLearnerBook<MistakeBook, MistakeBooksState>(
    {
      name: 'mistakeBook',
      key: '@mistake_books',
      rule: RULES.mistakeBook,
      entriesOf: ({ mistakeBooks }) => mistakeBooks,
      stateOf,
      initialEntries: () => [],
      read: readMistakeBooks,
      receive: readMistakeBooks,
      prune: (books) => books,
      // Counts the mistakes inside the books, not the books: two books with three and four
      // mistakes count as 7.
      count: (books) => countItems(mistakeBookKind, books),
      withoutIncomplete: (books, now) => withoutIncomplete(mistakeBookKind, books, now),
      download: mistakeBookApi.getMistakes,
      upload: mistakeBookApi.syncMistakes,
      hasArrivedWhole: () => true,
    },
    set,
    get,
  );
  // The empty `mistakeList` only completes the state's type: `withLazyMembers` puts a getter in
  // its place on this same object.
  return {
    ...FIRST_STATE,
    mistakeList: [],
    ...stateOf([]),
    ...actions,
    setup,

    async addMistake(...given) {
      // The number of arguments decides which form was used, not their values, so an undefined
      // pack name still needs its place in the long form.
      const [packName, courseId, item] = given.length === 1 ? [undefined, undefined, given[0]] : given;
      // The order of the spreads sets who wins: the item's own `coursePackName` beats the
      // argument, but a given `courseId` beats the item's. With 'c2' as argument and 'c1' in the
      // item the result is 'c2'; with an empty argument it stays 'c1'.
      const source = { coursePackName: packName, ...asRecord(item), ...(courseId ? { courseId } : {}) };
      if (!hasCompleteLearningContent(source)) {
        refuse();
        return false;
      }
      // One moment serves both the mistake and its book, so the two cannot fall on different days
      // around midnight.
      const now = new Date();
      await change(addMistake(get().mistakeBooks, mistakeFrom(source, now, Math.random()), now));
      return true;
    },

    async removeMistake(...given) {
      const [bookId, idOrEnglish] = given.length === 1 ? [undefined, given[0]] : given;
      await change(removeMistakes(get().mistakeBooks, [idOrEnglish], new Date(), bookId));
    },

    async removeMistakes(idsOrEnglish) {
      await change(removeMistakes(get().mistakeBooks, idsOrEnglish, new Date()));
    },

    async removeBook(bookId) {
      const { mistakeBooks } = get();
      // An unknown id ends here without a write; `filter` would otherwise return an equal but new
      // list and pass it to `change`.
      if (mistakeBooks.some(({ id }) => id === bookId)) await change(mistakeBooks.filter(({ id }) => id !== bookId));
    },

    isMistake: (english) => isInMistakeBook(get().mistakeBooks, english),
    getMistakesGroupedByDate: () => groupByDate(get().mistakeBooks),
  };
};

export const useMistakeBooksStore = create(withLazyMembers(listOnDemand, createState));
