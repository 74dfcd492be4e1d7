import type { ReviewItem } from '@/app/routeTable';
import { asList, asRecord, firstText, type JsonRecord, toText } from '@/app/values/values';
import { normalizeLearningContent } from '@/data/content/learningContent';
import type { BookSource } from '../leaveStudy';

// Finds the words for a lesson that practises one of the learner's books.

const PREFIXES: Record<BookSource, string> = {
  'mistake-book': 'mistake',
  'favorite-book': 'favorite',
  'review-book': 'review',
};

/** Makes an item from a word in a learner's book. Some versions of the app stored the texts in the word's `content`. */
export function reviewItemOf(entry: JsonRecord, id: string): ReviewItem {
  const content = normalizeLearningContent(entry);
  return {
    id,
    english: firstText(entry.english, entry.word, content.english),
    chinese: firstText(entry.chinese, entry.meaning, content.chinese),
    soundmark: firstText(entry.soundmark, entry.phonetic),
    type: firstText(entry.type) || 'word',
    wid: firstText(entry.wid, asRecord(entry.content).wid),
    us: toText(entry.us),
    uk: toText(entry.uk),
    isMastered: false,
  };
}

function normalizeReviewItem(entry: unknown, index: number, prefix: string): ReviewItem {
  const source = asRecord(entry);
  // The type is part of an answer's key: it must be as in `mistakeLessonItems`, or a reload wouldn't find the answers.
  const type = prefix === PREFIXES['mistake-book'] ? 'word' : source.type;
  return reviewItemOf({ ...source, type }, firstText(source.originalId, source.id, source.wid) || `${prefix}-${index}`);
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
  // Searches books that aren't due too: a lesson that is reloaded on the next day must still find its words.
  const reviews = [...books.reviewBooksToShow, ...books.reviewBooks];
  return asList(reviews.find(({ id, date }) => id === name || date === name)?.items);
}

/** The words that the lesson was opened with; after a reload, those that the book has now. */
export const reviewItemsOf = (
  source: BookSource,
  courseId: string,
  chosen: readonly ReviewItem[] | undefined,
  books: LearnerBooks,
): readonly ReviewItem[] =>
  chosen?.length
    ? chosen
    : entriesOf(source, courseId, books).map((entry, index) => normalizeReviewItem(entry, index, PREFIXES[source]));
