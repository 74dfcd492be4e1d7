import '../../../index.ts';
import { useFavoriteBooksStore } from '@/data/books/useFavoriteBooksStore';
import { useMasteredElementsStore } from '@/data/books/useMasteredElementsStore';
import { useMistakeBooksStore } from '@/data/books/useMistakeBooksStore';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { AppSyncService } from '@/data/sync';

// The app, and what its learner does, as lessons and signing in do it. Each ends once it's on the disk.

const word = (count: number) => ({
  id: `bench-${count}`,
  wid: 900_000 + count,
  type: 'word',
  english: `benchmark ${count}`,
  chinese: '基准；参照',
  soundmark: 'ˈbɛntʃˌmɑrk',
});

const learner = {
  async answer(count: number) {
    const now = Date.now();
    const answer = { s: now - 3000, e: now, time: 3, accuracyRate: 1 };
    const questions = { [`word:${900_000 + count}:benchmark`]: answer };
    await useCourseStore.getState().updateCompletedQuestions('pack-1', 'course-1', questions, 'dictation');
  },
  async miss(count: number) {
    await useMistakeBooksStore.getState().addMistake('三年级上册', 'course-1', word(count));
  },
  async favour(count: number) {
    await useFavoriteBooksStore.getState().addFavorite('三年级上册', 'course-1', word(count));
  },
  async master(count: number) {
    await useMasteredElementsStore.getState().addElement(word(count));
  },
  async signIn() {
    await AppSyncService.initialSync(true);
  },
};

export type Deed = keyof typeof learner;

Object.assign(globalThis, { learner });
