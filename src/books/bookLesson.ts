import { type NavigationAction, StackActions } from '@react-navigation/native';
import { showToast } from '@/app/components/notify';
import type { RouteParams } from '@/app/navigation';
import type { ReviewItem } from '@/app/routeTable';
import { firstNonEmpty, type JsonRecord } from '@/app/values/values';
import { isMarked, masteredNames } from '@/data/books/masteredRules';
import { useMasteredElementsStore } from '@/data/books/useMasteredElementsStore';
import { reviewItemOf } from '@/study/content/reviewItems';
import type { BookSource } from '@/study/leaveStudy';
import { REVIEW_BOOK_COURSE_PACK_ID } from '@/study/reviewAnswers';
import { formatDateTitle } from './bookDates';

// Starts a lesson with the words of one of the learner's books.

type Entry = JsonRecord;

type BookLesson = { courseId: string; coursePackId: string; courseTitle: string; source: BookSource };

export const buildReviewData = (entries: readonly Entry[] = []): ReviewItem[] =>
  entries
    .map((entry, index) =>
      reviewItemOf(entry, firstNonEmpty(entry.originalId, entry.id, entry.wid) || `books-review-${index}`),
    )
    .filter(({ english }) => english);

export const favoriteLessonItems = (entries: readonly Entry[]): ReviewItem[] =>
  entries.map((entry, index) => reviewItemOf(entry, firstNonEmpty(entry.id, entry.wid) || `favorite-${index}`));

export const mistakeLessonItems = (entries: readonly Entry[]): ReviewItem[] =>
  entries.map((entry, index) => {
    const texts = {
      english: firstNonEmpty(entry.word, entry.english),
      chinese: firstNonEmpty(entry.meaning, entry.chinese),
    };
    return reviewItemOf({ ...entry, ...texts, type: 'word' }, firstNonEmpty(entry.id) || `mistake-${index}`);
  });

/** From the book's id, which is the same on all devices. */
export const getReviewCourseId = (book: { id?: unknown; date?: unknown } | null | undefined): string =>
  `${REVIEW_BOOK_COURSE_PACK_ID}-${firstNonEmpty(book?.id, book?.date)}`;

export const reviewLesson = (book: { id?: unknown; date?: unknown }): BookLesson => ({
  courseId: getReviewCourseId(book),
  coursePackId: REVIEW_BOOK_COURSE_PACK_ID,
  courseTitle: `复习本 - ${formatDateTitle(book.date)}`,
  source: 'review-book',
});

export const favoriteLesson = (book: { id: string; name?: string }): BookLesson => ({
  courseId: `favorite-book-${book.id}`,
  coursePackId: 'favorite-book',
  courseTitle: `收藏本 - ${book.name ?? ''}`,
  source: 'favorite-book',
});

export const MISTAKE_LESSON: BookLesson = {
  courseId: 'mistake-book-all',
  coursePackId: 'mistake-book',
  courseTitle: '错题复习',
  source: 'mistake-book',
};

type Navigator = { dispatch(action: NavigationAction): void };

/** Returns false only if there are no words. */
export function startBookLesson(navigation: Navigator, lesson: BookLesson, reviewData: readonly ReviewItem[]): boolean {
  if (!reviewData.length) return false;
  const mastered = masteredNames(useMasteredElementsStore.getState().masteredElements);
  if (reviewData.every((item) => isMarked(mastered, item))) {
    showToast('这里的词你都已掌握，不用再练了');
    return true;
  }
  const params = { ...lesson, mode: 'wordMode', reviewData } satisfies RouteParams<'Lesson'>;
  navigation.dispatch(StackActions.replace('Lesson', params));
  return true;
}
