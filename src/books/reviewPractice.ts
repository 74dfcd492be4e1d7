import type { ReviewItem } from '@/app/routeTable';
import { shanghaiDay, toLocalDateKey } from '@/app/values/days';
import { asList, asRecord, compareTexts, type JsonRecord, toText } from '@/app/values/values';
import { type Item, preparedItems } from '@/study/content/items';
import { answersOfCurrentReview, REVIEW_BOOK_COURSE_PACK_ID } from '@/study/reviewAnswers';
import { buildReviewData, getReviewCourseId } from './bookLesson';

// Finds out which words of a review book are practised, from the stored answers.

/** In the older form, the course id of a review of all books that were due today. */
const REVIEW_BOOK_ALL_COURSE_ID = 'review-book-today-all';

type Book = { id?: unknown; date?: unknown; items?: unknown };
type Progress = JsonRecord & { completedQuestions?: unknown };

const wordsOf = (book?: Book | null): ReviewItem[] => buildReviewData(asList(book?.items).map(asRecord));

/** Two spellings of a word can have one id: then a lesson asks only one of them. */
const questionsOf = (book?: Book | null): Item[] => preparedItems(wordsOf(book), getReviewCourseId(book));

export const getReviewBookItemCount = (book?: Book | null): number => asList(book?.items).length;

const recordsOf = (book: Book | null | undefined, progress: readonly Progress[]): readonly Progress[] => {
  const courseIds = [getReviewCourseId(book), REVIEW_BOOK_ALL_COURSE_ID];
  return progress.filter(
    ({ coursePackId, courseId }) => coursePackId === REVIEW_BOOK_COURSE_PACK_ID && courseIds.includes(toText(courseId)),
  );
};

/** The answers of a finished lesson are deleted, but its session names what it asked. Without one, it was the book. */
function keysFinishedToday(
  { completionCount, lastCompletedAt, sessions }: Progress,
  book: Book | null | undefined,
  now: number,
): unknown[] {
  const today = shanghaiDay(now);
  if (!(Number(completionCount) > 0 && toLocalDateKey(toText(lastCompletedAt)) === today)) return [];
  const ofToday = asList(sessions)
    .map(asRecord)
    .filter(({ sessionDate }) => sessionDate === today);
  if (!ofToday.length) return questionsOf(book).map(({ key }) => key);
  return ofToday.flatMap(({ questionKeys }) => asList(questionKeys));
}

function wordsWithout(keys: readonly unknown[], book?: Book | null): ReviewItem[] {
  const asked = new Set(keys);
  const open = new Set(questionsOf(book).flatMap(({ key, id }) => (asked.has(key) ? [] : [id])));
  return wordsOf(book).filter(({ id }) => open.has(id));
}

export function getReviewBookCompletedCount(
  book: Book | null | undefined,
  progress: readonly Progress[] = [],
  now = Date.now(),
): number {
  const asked = recordsOf(book, progress).flatMap((record) => [
    ...keysFinishedToday(record, book, now),
    ...Object.keys(answersOfCurrentReview(record.completedQuestions, getReviewCourseId(book), now)),
  ]);
  return wordsOf(book).length - wordsWithout(asked, book).length;
}

/** After a finished review only the words that came later, for example from another device; else the whole book. */
export function wordsToReview(book: Book, progress: readonly Progress[], now = Date.now()): ReviewItem[] {
  const finished = recordsOf(book, progress).flatMap((record) => keysFinishedToday(record, book, now));
  const later = wordsWithout(finished, book);
  return later.length ? later : wordsOf(book);
}

export const getReviewBooksCompletedCount = (books: readonly Book[] = [], progress: readonly Progress[] = []): number =>
  books.reduce((sum, book) => sum + getReviewBookCompletedCount(book, progress), 0);

export const sortReviewBooksForPractice = <Kind extends Book>(books: readonly Kind[] = []): Kind[] =>
  [...books].sort((one, other) => compareTexts(toText(one.date), toText(other.date)));
