import type { ReviewItem } from '@/app/routeTable';
import { asList, asRecord, firstNonEmpty, type JsonRecord, toText } from '@/app/values/values';
import { normalizeLearningContent } from '@/data/content/learningContent';
import type { BookSource } from '../leaveStudy';

// Finds the words for a lesson that practises one of the learner's books.

const PREFIXES: Record<BookSource, string> = {
  'mistake-book': 'mistake',
  'favorite-book': 'favorite',
  'review-book': 'review',
};

export function reviewItemOf(entry: JsonRecord, id: string): ReviewItem {
  const content = normalizeLearningContent(entry);
  return {
    id,
    english: firstNonEmpty(entry.english, entry.word, content.english),
    chinese: firstNonEmpty(entry.chinese, entry.meaning, content.chinese),
    soundmark: firstNonEmpty(entry.soundmark, entry.phonetic),
    type: firstNonEmpty(entry.type) || 'word',
    wid: firstNonEmpty(entry.wid, asRecord(entry.content).wid),
    us: toText(entry.us),
    uk: toText(entry.uk),
    isMastered: false,
  };
}

function normalizeReviewItem(entry: unknown, index: number, prefix: string): ReviewItem {
  const source = asRecord(entry);
  // Saved answers are found by the item's type, so it must be the same as in `mistakeLessonItems`.
  const type = prefix === PREFIXES['mistake-book'] ? 'word' : source.type;
  return reviewItemOf(
    { ...source, type },
    firstNonEmpty(source.originalId, source.id, source.wid) || `${prefix}-${index}`,
  );
}

export type LearnerBooks = {
  mistakeBooks: readonly JsonRecord[];
  favoriteBooks: readonly JsonRecord[];
  reviewBooks: readonly JsonRecord[];
  reviewBooksToShow: readonly JsonRecord[];
};

const nameIn = (courseId: string, source: BookSource): string => courseId.replace(`${source}-`, '');

function entriesOf(source: BookSource, courseId: string, books: LearnerBooks): unknown[] {
  const name = nameIn(courseId, source);
  if (source === 'mistake-book') {
    const chosen = name === 'all' ? books.mistakeBooks : books.mistakeBooks.filter(({ date }) => date === name);
    return chosen.flatMap(({ mistakes, items }) => asList(mistakes ?? items));
  }
  if (source === 'favorite-book') return asList(books.favoriteBooks.find(({ id }) => id === name)?.items);
  // Searches all review books, since a lesson that is reloaded on the next day may no longer be due.
  const reviews = [...books.reviewBooksToShow, ...books.reviewBooks];
  return asList(reviews.find(({ id, date }) => id === name || date === name)?.items);
}

/** After a reload, `chosen` is missing: then the book's current words are used. */
export const reviewItemsOf = (
  source: BookSource,
  courseId: string,
  chosen: readonly ReviewItem[] | undefined,
  books: LearnerBooks,
): readonly ReviewItem[] =>
  chosen?.length
    ? chosen
    : entriesOf(source, courseId, books).map((entry, index) => normalizeReviewItem(entry, index, PREFIXES[source]));
