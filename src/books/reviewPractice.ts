import type { ReviewItem } from '@/app/routeTable';
import { shanghaiDay, toLocalDateKey } from '@/app/values/days';
import { asList, asRecord, compareTexts, type JsonRecord, toText } from '@/app/values/values';
import { buildQuestionKey } from '@/study/content/items';
import { answersOfCurrentReview, REVIEW_BOOK_COURSE_PACK_ID } from '@/study/reviewAnswers';
import { buildReviewData, getReviewCourseId } from './bookLesson';

// Finds out which words of a review book are practised, from the stored answers.

/** In the older form, the course id of a review of all books that were due today. */
const REVIEW_BOOK_ALL_COURSE_ID = 'review-book-today-all';

type Book = { id?: unknown; date?: unknown; items?: unknown };
type Progress = JsonRecord & { completedQuestions?: unknown };

const wordsOf = (book?: Book | null): ReviewItem[] => buildReviewData(asList(book?.items).map(asRecord));

/** The key under which a lesson stores the answer to a word. */
const buildReviewQuestionKey = (word: ReviewItem): string => buildQuestionKey(word, REVIEW_BOOK_COURSE_PACK_ID);

const keysOf = (words: readonly ReviewItem[]): Set<string> => new Set(words.map(buildReviewQuestionKey));

export const getReviewBookItemCount = (book?: Book | null): number => asList(book?.items).length;

const recordsOf = (book: Book | null | undefined, progress: readonly Progress[]): readonly Progress[] => {
  const courseIds = [getReviewCourseId(book), REVIEW_BOOK_ALL_COURSE_ID];
  return progress.filter(
    ({ coursePackId, courseId }) => coursePackId === REVIEW_BOOK_COURSE_PACK_ID && courseIds.includes(toText(courseId)),
  );
};

const isCompletedToday = ({ completionCount, lastCompletedAt }: Progress, now: number): boolean =>
  Number(completionCount) > 0 && toLocalDateKey(toText(lastCompletedAt)) === shanghaiDay(now);

/** The answers of a finished lesson are deleted, but its session names what it asked. Without one, it was the book. */
function keysFinishedToday(record: Progress, book: Book | null | undefined, now: number): unknown[] {
  if (!isCompletedToday(record, now)) return [];
  const ofToday = asList(record.sessions)
    .map(asRecord)
    .filter(({ sessionDate }) => sessionDate === shanghaiDay(now));
  if (!ofToday.length) return [...keysOf(wordsOf(book))];
  return ofToday.flatMap(({ questionKeys }) => asList(questionKeys));
}

/** Two spellings of a word can have one id: then a lesson asks only one of them. */
function wordsWithout(keys: readonly unknown[], book?: Book | null): ReviewItem[] {
  const [asked, words] = [new Set(keys), wordsOf(book)];
  const done = new Set(words.flatMap((word) => (asked.has(buildReviewQuestionKey(word)) ? [word.id] : [])));
  return words.filter(({ id }) => !done.has(id));
}

/** Counts entries with the same key once. */
export function getReviewBookCompletedCount(
  book: Book | null | undefined,
  progress: readonly Progress[] = [],
  now = Date.now(),
): number {
  const asked = recordsOf(book, progress).flatMap((record) => [
    ...keysFinishedToday(record, book, now),
    ...Object.keys(answersOfCurrentReview(record.completedQuestions, getReviewCourseId(book), now)),
  ]);
  return keysOf(wordsOf(book)).size - keysOf(wordsWithout(asked, book)).size;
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
