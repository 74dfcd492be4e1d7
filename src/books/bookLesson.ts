import { type NavigationAction, StackActions } from '@react-navigation/native';
import type { RouteParams } from '@/app/navigation';
import type { ReviewItem } from '@/app/routeTable';
import { asRecord, firstText, type JsonRecord, toText } from '@/app/values/values';
import { normalizeLearningContent } from '@/data/content/learningContent';
import { monthAndDay } from './bookDates';

// A lesson over one of the learner's books: what each book calls its words, and where the lesson is filed.

type Entry = JsonRecord;

type BookLesson = { courseId: string; coursePackId: string; courseTitle: string; source: Source };
type Source = 'review-book' | 'mistake-book' | 'favorite-book';

/** A record as another version of the app has kept it may have its texts elsewhere. */
function itemOf(fields: { id: string; english: unknown; chinese: unknown }, entry: Entry): ReviewItem {
  const { english, chinese } = normalizeLearningContent(entry);
  return {
    id: fields.id,
    english: toText(fields.english) || english,
    chinese: toText(fields.chinese) || chinese,
    soundmark: firstText(entry.soundmark, entry.phonetic),
    type: firstText(entry.type) || 'word',
    wid: firstText(entry.wid, asRecord(entry.content).wid),
    us: toText(entry.us),
    uk: toText(entry.uk),
    isMastered: false,
  };
}

/** Words without English can't be asked. */
export const buildReviewData = (entries: readonly Entry[] = []): ReviewItem[] =>
  entries
    .map((entry, index) => {
      const id = firstText(entry.originalId, entry.id, entry.wid) || `books-review-${index}`;
      const english = firstText(entry.english, entry.word);
      return itemOf({ id, english, chinese: firstText(entry.chinese, entry.meaning) }, entry);
    })
    .filter(({ english }) => english);

export const favoriteLessonItems = (entries: readonly Entry[]): ReviewItem[] =>
  entries.map((entry, index) => {
    const id = firstText(entry.id, entry.wid) || `favorite-${index}`;
    return itemOf(
      { id, english: firstText(entry.english, entry.word), chinese: firstText(entry.chinese, entry.meaning) },
      entry,
    );
  });

export const mistakeLessonItems = (entries: readonly Entry[]): ReviewItem[] =>
  entries.map((entry, index) => {
    const texts = { english: firstText(entry.word, entry.english), chinese: firstText(entry.meaning, entry.chinese) };
    return itemOf({ id: firstText(entry.id) || `mistake-${index}`, ...texts }, { ...entry, type: 'word' });
  });

export const REVIEW_BOOK_COURSE_PACK_ID = 'review-book';

/** Filed by the book's own name, which is the same on every device. */
export const getReviewCourseId = (book: { id?: unknown; date?: unknown } | null | undefined): string =>
  `${REVIEW_BOOK_COURSE_PACK_ID}-${firstText(book?.id, book?.date)}`;

export const reviewLesson = (book: { id?: unknown; date?: unknown }): BookLesson => ({
  courseId: getReviewCourseId(book),
  coursePackId: REVIEW_BOOK_COURSE_PACK_ID,
  courseTitle: `复习本 - ${monthAndDay(book.date)}`,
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

/** False when there is nothing to ask. The lesson stands where the books stood, and leads back to them. */
export function startBookLesson(navigation: Navigator, lesson: BookLesson, reviewData: readonly ReviewItem[]): boolean {
  if (!reviewData.length) return false;
  const params = { ...lesson, mode: 'wordMode', reviewData } satisfies RouteParams<'Lesson'>;
  navigation.dispatch(StackActions.replace('Lesson', params));
  return true;
}
