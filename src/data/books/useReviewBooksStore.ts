/*
 * Keeps the review books in a zustand store and works out which of them are due today. What is due
 * depends on three things: the books, the current time and the list in the mastered elements
 * store. New books pass through `change`, while the listeners at the end call `showDueBooks` when
 * the app becomes active or the mastered list is replaced. Both ways use `stateOf`, so the due
 * books and the counts are derived by the same rules.
 */
import { AppState } from 'react-native';
import { create } from 'zustand';
import { asList, asRecord, type JsonRecord } from '@/app/values/values';
import { hasCompleteLearningContent } from '@/data/content/learningContent';
import { reviewBookApi } from '@/data/collections/learnerBookApi';
import { RULES } from '@/data/collections/merge';
import { countItems, readBooks, withoutIncomplete } from './bookRules';
import { createLearnerBook, FIRST_STATE, type LearnerBookActions, type LearnerBookState } from './createLearnerBook';
import { isMarked, masteredNames } from './masteredRules';
import {
  addRecords,
  dropOldBooks,
  dueBooks,
  learningRecordFrom,
  type LearningRecord,
  type Lesson,
  normalizeReviewBooks,
  type ReviewBook,
  reviewBookKind,
} from './reviewRules';
import { useMasteredElementsStore } from './useMasteredElementsStore';

type Learned = Partial<Lesson> & {
  bookName?: string;
  english?: string;
  chinese?: string;
  type?: string;
  soundmark?: string;
  us?: string;
  uk?: string;
  wid?: number | string | null;
  originalId?: number | string;
};

type ReviewBooksState = LearnerBookState &
  LearnerBookActions & {
    reviewBooks: readonly ReviewBook[];
    /** Today's reviews. */
    reviewBooksToShow: readonly ReviewBook[];
    totalReviewCount: number;
    todayReviewCount: number;
    userId: string | null;
    setup(userId?: string | null, force?: boolean, options?: { skipDailySync?: boolean }): Promise<void>;
    setUserId(userId: string | null): void;
    /** Recomputes which books are due, for example after midnight. */
    showDueBooks(): void;
    /** Resolves to the number of added words. */
    addLearningRecords(
      packName: unknown,
      courseId: unknown,
      courseTitle: unknown,
      courseContent: unknown,
      items: unknown,
    ): Promise<number>;
    addLearningRecord(record: Learned): Promise<boolean>;
    getBookById(id: string): ReviewBook | undefined;
    getBookByDate(date: string): ReviewBook | undefined;
  };

/**
 * Reads the other store at the moment of the call, so an answer can be outdated once that list
 * changes; the subscription below then has the due books worked out again. The record's
 * `originalId` is what is compared as `id`.
 */
function isMastered({ originalId, wid, english }: LearningRecord): boolean {
  const names = masteredNames(useMasteredElementsStore.getState().masteredElements);
  return isMarked(names, { id: originalId, wid, english });
}

/**
 * The result is not fixed by the books alone: the same books can give another `reviewBooksToShow`
 * on the next day or after a word was mastered. `totalReviewCount` covers all books,
 * `todayReviewCount` only the due ones.
 */
function stateOf(reviewBooks: readonly ReviewBook[]) {
  const reviewBooksToShow = dueBooks(reviewBooks, isMastered, new Date());
  return {
    reviewBooks,
    reviewBooksToShow,
    totalReviewCount: countItems(reviewBookKind, reviewBooks),
    todayReviewCount: countItems(reviewBookKind, reviewBooksToShow),
  };
}

export const useReviewBooksStore = create<ReviewBooksState>()((set, get) => {
  const { actions, change, setup, refuse } = createLearnerBook<ReviewBook, ReviewBooksState>(
    {
      name: 'reviewBook',
      key: '@review_books',
      rule: RULES.reviewBook,
      entriesOf: ({ reviewBooks }) => reviewBooks,
      stateOf,
      initialEntries: () => [],
      read: (value) => readBooks(reviewBookKind, normalizeReviewBooks(value)),
      // Downloaded books lose the old ones at once, while `read` drops none for their age.
      receive: (books) => [...dropOldBooks(readBooks(reviewBookKind, books), new Date())],
      prune: (books) => dropOldBooks(books, new Date()),
      count: (books) => countItems(reviewBookKind, books),
      withoutIncomplete: (books, now) => withoutIncomplete(reviewBookKind, books, now),
      download: reviewBookApi.getReviews,
      upload: reviewBookApi.syncReviews,
      // A single missing date is enough for the download to count as incomplete.
      hasArrivedWhole: (result) => !asList(asRecord(asRecord(result).verify).missingDates).length,
      ignoresFailedDownloads: true,
    },
    set,
    get,
  );

  // Resolves to the growth of the total, not to the number of sources: with 10 words known and 12
  // in the new books the result is 2, even if three were given. The old total is read before
  // `change`, and the new one is taken from `books`, because the state may have moved on during
  // the wait.
  async function add(sources: readonly JsonRecord[], lesson: Partial<Record<keyof Lesson, unknown>>): Promise<number> {
    const now = new Date();
    const known = get().totalReviewCount;
    const records = sources.map((source) => learningRecordFrom(source, lesson, now, Math.random()));
    const books = addRecords(get().reviewBooks, records, now);
    await change(books);
    return countItems(reviewBookKind, books) - known;
  }

  return {
    ...FIRST_STATE,
    ...stateOf([]),
    ...actions,
    userId: null,
    setUserId: (userId) => set({ userId }),

    showDueBooks: () => set(stateOf(get().reviewBooks)),

    // Without a user id the daily sync is skipped whatever the options say, and an id set earlier
    // stays in place. So `setup(null, true)` passes on `force` with `skipDailySync: true`.
    async setup(userId = null, force = false, { skipDailySync = false } = {}) {
      if (userId) set({ userId });
      await setup(force, { skipDailySync: skipDailySync || !userId });
    },

    async addLearningRecords(coursePackName, courseId, courseTitle, courseContent, items) {
      const sources = asList(items).map(asRecord);
      const complete = sources.filter(hasCompleteLearningContent);
      // Incomplete items are left out and the others still added, unlike in `addLearningRecord`,
      // which refuses its single word.
      if (complete.length < sources.length) console.warn('复习记录缺少英文或中文释义，已跳过添加');
      return add(complete, { coursePackName, courseId, courseTitle, courseContent });
    },

    async addLearningRecord({ originalId, ...record }) {
      if (!hasCompleteLearningContent(record)) {
        refuse();
        return false;
      }
      // The record is passed twice, as the word and as its lesson, since it carries the fields of
      // both. The answer is false if the total did not grow, even though the word was complete.
      return (await add([{ ...record, id: originalId }], record)) > 0;
    },

    getBookById: (id) => get().reviewBooks.find((book) => book.id === id),
    getBookByDate: (date) => get().reviewBooks.find((book) => book.date === date),

    // Must stay below `...actions`, which would otherwise overwrite it and leave the `userId` in
    // place after a reset.
    reset() {
      actions.reset();
      set({ userId: null });
    },
  };
});

// A day can pass in the background without any change to the books, so nothing else would refresh
// what is due.
AppState.addEventListener('change', (state) => {
  if (state === 'active') useReviewBooksStore.getState().showDueBooks();
});

// Compares the lists by identity, so changes to other fields, such as loading flags, cost no
// recomputation. This relies on the mastered list being replaced, not altered in place.
useMasteredElementsStore.subscribe(({ masteredElements }, before) => {
  if (masteredElements !== before.masteredElements) useReviewBooksStore.getState().showDueBooks();
});
