/*
 * Starts the app and puts `learner` on `globalThis`, so that the benchmark can act from outside by
 * calling its functions. They go straight to the app's stores and services, not through its
 * screens, so what is measured is the work behind an action.
 */
import '../../../index.ts';
import { useFavoriteBooksStore } from '@/data/books/useFavoriteBooksStore';
import { useMasteredElementsStore } from '@/data/books/useMasteredElementsStore';
import { useMistakeBooksStore } from '@/data/books/useMistakeBooksStore';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { DailySyncService } from '@/data/collections/DailySyncService';
import { useLearningStore } from '@/data/time/useLearningStore';
import { AppSyncService, UserDataSyncService } from '@/data/sync';

/**
 * The current time makes the word a new one, so that adding it isn't a repetition of an earlier
 * call.
 */
const newWord = () => ({
  id: `bench-${Date.now()}`,
  wid: Date.now(),
  type: 'word',
  english: `benchmark ${Date.now()}`,
  chinese: '基准；参照',
  soundmark: 'ˈbɛntʃˌmɑrk',
});

/** The benchmark calls these functions in the page to act as a learner. */
const learner = {
  async answer() {
    const now = Date.now();
    // The time in the key makes each answer one to another question.
    const questions = { [`word:${now}:benchmark`]: { s: now - 3000, e: now, time: 3, accuracyRate: 1 } };
    await useCourseStore.getState().updateCompletedQuestions('pack-1', 'course-1', questions, 'dictation');
  },
  async answer2000Times() {
    // Stops at 1,999, so that the answer that follows is the 2,000th.
    for (let count = 1; count < 2000; count++) {
      const questions = { [`word:${count}:benchmark`]: { s: count, e: count, time: 3, accuracyRate: 1 } };
      // Spreads the answers over 30 courses, each in a pack of its own: answers 1, 31 and 61 go to
      // `pack-1` and `course-1`.
      const saved = useCourseStore
        .getState()
        .updateCompletedQuestions(`pack-${count % 30}`, `course-${count % 30}`, questions, 'dictation');
      // Waits at 99, 199 and so on, so that no more than 100 saves are started at a time. The last
      // answer, 1,999, is among those awaited.
      if (count % 100 === 99) await saved;
    }
  },
  async miss() {
    await useMistakeBooksStore.getState().addMistake('三年级上册', 'course-1', newWord());
  },
  async favour() {
    await useFavoriteBooksStore.getState().addFavorite('三年级上册', 'course-1', newWord());
  },
  async master() {
    await useMasteredElementsStore.getState().addElement(newWord());
  },
  async endLesson() {
    // Gives the upload something new to send.
    await learner.answer();
    await UserDataSyncService.syncUpAfterLesson();
  },
  /** Merges the cloud's data into those on the phone, as the app does once a day. */
  async joinDaily() {
    // Puts the last full download back to 0 and keeps the rest of the status, so that the join is
    // due again at each call.
    await DailySyncService.saveSyncStatus({ ...DailySyncService.getSyncStatus(), fullDownloadAt: 0 });
    useLearningStore.getState().pauseLearning(); // no lesson is open at a start
    await AppSyncService.joinDaily();
  },
  async signIn() {
    await AppSyncService.initialSync(true);
  },
};

export type Learner = typeof learner;

Object.assign(globalThis, { learner });
