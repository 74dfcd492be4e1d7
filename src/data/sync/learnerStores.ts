import { useFavoriteBooksStore } from '@/data/books/useFavoriteBooksStore';
import { useMasteredElementsStore } from '@/data/books/useMasteredElementsStore';
import { useMistakeBooksStore } from '@/data/books/useMistakeBooksStore';
import { useReviewBooksStore } from '@/data/books/useReviewBooksStore';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { useLearningStore } from '@/data/time/useLearningStore';
import { DailySyncService } from '@/data/collections/DailySyncService';
import { claimForAccount } from '@/data/collections/deviceOwner';
import type { User } from '@/data/learner/learner';
import { leaveSettings, loadSyncedSettings } from './settingsCopy';

// Loads, counts and empties all stores with a learner's data.

export const BOOK_STORES = [
  useMistakeBooksStore,
  useFavoriteBooksStore,
  useReviewBooksStore,
  useMasteredElementsStore,
] as const;

/** Like `Promise.all`, but rejects only when all work has ended. */
export async function allOf(work: readonly Promise<unknown>[]): Promise<void> {
  const results = await Promise.allSettled(work);
  for (const result of results) if (result.status === 'rejected') throw result.reason;
}

export async function loadLearnerData(userId?: string): Promise<void> {
  await allOf([
    useCourseStore.getState().loadProgressFromLocal(), // first, as Home shows it
    ...BOOK_STORES.map((store) => store.getState().loadFromStorage()),
    useLearningStore.getState().setup(false, userId),
    loadSyncedSettings(),
  ]);
}

/** The number of entries in each store. */
export function countLearnerData() {
  const counts = {
    mistakes: useMistakeBooksStore.getState().totalMistakesCount,
    reviews: useReviewBooksStore.getState().totalReviewCount,
    favorites: useFavoriteBooksStore.getState().totalFavoritesCount,
    courses: useCourseStore.getState().progress.length,
    mastered: useMasteredElementsStore.getState().totalMasteredElementsCount,
    days: useLearningStore.getState().learningDailyTimeList.length,
  };
  return { ...counts, total: Object.values(counts).reduce((total, count) => total + count, 0) };
}

const COLLECTION_STORES = [...BOOK_STORES, useCourseStore] as const;

export const hasPendingUpload = (): boolean => COLLECTION_STORES.some((store) => store.getState().hasPendingUpload);

/** How often the learner has changed something since the app's start. */
export const countChanges = (): number =>
  COLLECTION_STORES.reduce((count, store) => count + store.getState().dataRevision, 0);

/** Whether each collection was downloaded to this device at least once. */
export const hasMetCloud = (): boolean =>
  BOOK_STORES.every((store) => store.getState().hasMetCloud) &&
  useCourseStore.getState().hasMetCloud &&
  useLearningStore.getState().hasMetCloud;

/** Whether the device holds anything that a learner did. */
export async function hasLearnerData(): Promise<boolean> {
  await loadLearnerData();
  return hasPendingUpload() || countLearnerData().total > 0;
}

/** Empties all stores in memory; the disk keeps its data. */
export function forgetInMemory(): void {
  for (const store of BOOK_STORES) store.getState().reset();
  useCourseStore.getState().reset();
  useLearningStore.getState().reset();
  leaveSettings();
  DailySyncService.forget();
}

/** Before a sign-in: removes what a deleted account with the same phone number has left on this device. */
export async function forgetDeletedAccount({ id, _id, deletedIds }: User): Promise<void> {
  if (id && (await claimForAccount(id, { _id, deletedIds }))) forgetInMemory();
}

/** At a sign-out: saves pending changes, then empties all stores in memory. */
export async function forgetLearnerData(): Promise<void> {
  await allOf([
    ...BOOK_STORES.map((store) => store.getState().forget()),
    useCourseStore.getState().forget(),
    useLearningStore.getState().forget(),
  ]);
  leaveSettings();
  DailySyncService.forget();
}
