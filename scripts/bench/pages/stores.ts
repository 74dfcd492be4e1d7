/*
 * Starts the app and also puts its stores and its synchronisation service on `globalThis`, where
 * scripts evaluated in the page can reach them.
 */
import '../../../index.ts';
import { useFavoriteBooksStore } from '@/data/books/useFavoriteBooksStore';
import { useMasteredElementsStore } from '@/data/books/useMasteredElementsStore';
import { useMistakeBooksStore } from '@/data/books/useMistakeBooksStore';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { AppSyncService } from '@/data/sync';

Object.assign(globalThis, {
  stores: { useCourseStore, useMistakeBooksStore, useFavoriteBooksStore, useMasteredElementsStore, AppSyncService },
});
