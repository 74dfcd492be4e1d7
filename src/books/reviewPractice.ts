import { shanghaiDay, toLocalDateKey } from '@/app/values/days';
import { asList, asRecord, compareTexts, firstNonEmpty, type JsonRecord, toText } from '@/app/values/values';
import { normalizeLearningContent } from '@/data/content/learningContent';
import { answersOfCurrentReview, REVIEW_BOOK_COURSE_PACK_ID } from '@/study/reviewAnswers';
import { getReviewCourseId } from './bookLesson';

// Counts the practised words of a review book, from the stored answers.

/** In the older form, the course id of a review of all books that were due today. */
const REVIEW_BOOK_ALL_COURSE_ID = 'review-book-today-all';

type Book = { id?: unknown; date?: unknown; items?: unknown };
type Progress = JsonRecord & { completedQuestions?: unknown };

/** The key under which a lesson stores the answer to a word. */
function buildReviewQuestionKey(item: unknown): string {
  const { english } = normalizeLearningContent(item);
  if (!english) return '';
  const record = asRecord(item);
  const wid = record.wid || asRecord(record.content).wid;
  return `${firstNonEmpty(record.type) || 'word'}:${wid || english}:${english}`;
}

export const getReviewBookItemCount = (book?: Book | null): number => asList(book?.items).length;

const isCompletedToday = ({ completionCount, lastCompletedAt }: Progress, now: number): boolean =>
  Number(completionCount) > 0 && toLocalDateKey(toText(lastCompletedAt)) === shanghaiDay(now);

export function getReviewBookCompletedCount(
  book: Book | null | undefined,
  progress: readonly Progress[] = [],
  now = Date.now(),
): number {
  const keys = new Set(asList(book?.items).map(buildReviewQuestionKey).filter(Boolean));
  const courseIds = [getReviewCourseId(book), REVIEW_BOOK_ALL_COURSE_ID];
  const practised = new Set<string>();
  for (const record of progress) {
    if (record.coursePackId !== REVIEW_BOOK_COURSE_PACK_ID || !courseIds.includes(toText(record.courseId))) continue;
    if (isCompletedToday(record, now)) return keys.size; // a lesson asks all words of its book
    const answers = answersOfCurrentReview(record.completedQuestions, getReviewCourseId(book), now);
    for (const key of keys) if (key in answers) practised.add(key);
  }
  return practised.size;
}

export const getReviewBooksCompletedCount = (books: readonly Book[] = [], progress: readonly Progress[] = []): number =>
  books.reduce((sum, book) => sum + getReviewBookCompletedCount(book, progress), 0);

export const sortReviewBooksForPractice = <Kind extends Book>(books: readonly Kind[] = []): Kind[] =>
  [...books].sort((one, other) => compareTexts(toText(one.date), toText(other.date)));
