import { asList } from '@/app/values/values';
import { useFavoriteBooksStore } from '@/data/books/useFavoriteBooksStore';
import { useMasteredElementsStore } from '@/data/books/useMasteredElementsStore';
import { useMistakeBooksStore } from '@/data/books/useMistakeBooksStore';
import { useReviewBooksStore } from '@/data/books/useReviewBooksStore';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { useLearningStore } from '@/data/time/useLearningStore';
import { DailySyncService } from '@/data/collections/DailySyncService';
import { claimForAccount } from '@/data/collections/deviceOwner';
import type { User } from '@/data/learner/learner';
import { hasUnsentSettings, leaveSettings, rememberSettingsAtStart } from './settingsCopy';

// Functions that work on all stores with a learner's data.

export const BOOK_STORES = [
  useMistakeBooksStore,
  useFavoriteBooksStore,
  useReviewBooksStore,
  useMasteredElementsStore,
] as const;

/** Like `Promise.all`, but waits for all work before it rejects. */
export async function allOf(work: readonly Promise<unknown>[]): Promise<void> {
  const results = await Promise.allSettled(work);
  for (const result of results) if (result.status === 'rejected') throw result.reason;
}

export async function loadLearnerData(userId?: string): Promise<void> {
  await allOf([
    useCourseStore.getState().loadProgressFromLocal(), // first, as Home shows it
    ...BOOK_STORES.map((store) => store.getState().loadFromStorage()),
    useLearningStore.getState().setup(false, userId),
    rememberSettingsAtStart(),
  ]);
}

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

export async function hasUnsentChanges(): Promise<boolean> {
  const { hasPendingChanges } = await DailySyncService.ensureSyncStatusReady();
  if (hasPendingChanges || hasPendingUpload() || (await hasUnsentSettings())) return true;
  try {
    await allOf(BOOK_STORES.map((store) => store.getState().loadFromStorage()));
  } catch {
    return true; // books that can't be read can have unsent changes
  }
  return hasPendingUpload();
}

export function onEachChange(listener: () => void): void {
  for (const store of COLLECTION_STORES)
    store.subscribe(({ dataRevision }, before) => {
      if (dataRevision > before.dataRevision) listener();
    });
}

export const countChanges = (): number =>
  COLLECTION_STORES.reduce((count, store) => count + store.getState().dataRevision, 0);

export const hasDownloadedAll = (): boolean =>
  BOOK_STORES.every((store) => store.getState().wasDownloaded) &&
  useCourseStore.getState().wasDownloaded &&
  useLearningStore.getState().wasDownloaded;

export async function hasLocalDataToUpload(): Promise<boolean> {
  await loadLearnerData();
  return hasPendingUpload() || countLearnerData().total > 0;
}

/** Work that a full disk has refused is only in memory: it stays if it's by the learner who `isIn` already. */
export function forgetInMemory(isIn = false): void {
  if (!isIn) for (const store of [...COLLECTION_STORES, useLearningStore]) store.getState().reset();
  leaveSettings();
  DailySyncService.forget();
}

/** The new owner of a phone number must not see the data of a deleted account. */
export async function forgetDeletedAccount({ id, _id, deletedIds }: User): Promise<void> {
  if (id && (await claimForAccount(id, { _id, deletedIds: asList(deletedIds) }))) forgetInMemory();
}

/** Saves pending changes, then empties all stores in memory. */
export async function forgetLearnerData(): Promise<void> {
  await allOf([
    ...BOOK_STORES.map((store) => store.getState().forget()),
    useCourseStore.getState().forget(),
    useLearningStore.getState().forget(),
  ]);
  leaveSettings();
  DailySyncService.forget();
}
