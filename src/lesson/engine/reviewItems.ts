import type { ReviewItem } from '@/app/routeTable';
import { asList, asRecord, firstText, type JsonRecord, toText } from '@/app/values/values';
import { normalizeLearningContent } from '@/data/content/learningContent';
import type { BookSource } from '@/study/wayBack';

// A lesson over one of the learner's books: which of its entries are asked.

const PREFIXES: Record<BookSource, string> = {
  'mistake-book': 'mistake',
  'favorite-book': 'favorite',
  'review-book': 'review',
};

function normalizeReviewItem(entry: unknown, index: number, prefix: string): ReviewItem {
  const source = asRecord(entry);
  const { originalId, id, wid, english, word, chinese, meaning, soundmark, phonetic, type, us, uk } = source;
  const texts = normalizeLearningContent(source);
  return {
    id: firstText(originalId, id, wid) || `${prefix}-${index}`,
    english: firstText(english, word) || texts.english,
    chinese: firstText(chinese, meaning) || texts.chinese,
    soundmark: firstText(soundmark, phonetic),
    // As in the lesson that the book began: after a reload, what was answered there is found again.
    type: prefix === PREFIXES['mistake-book'] ? 'word' : firstText(type) || 'word',
    wid: firstText(wid, asRecord(source.content).wid),
    us: toText(us),
    uk: toText(uk),
    isMastered: false,
  };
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
  // A lesson that was loaded again the next day goes on, though its book isn't due any more.
  const reviews = [...books.reviewBooksToShow, ...books.reviewBooks];
  return asList(reviews.find(({ id, date }) => id === name || date === name)?.items);
}

/** What the caller chose, else what the book holds now. */
export const reviewItemsOf = (
  source: BookSource,
  courseId: string,
  chosen: readonly ReviewItem[] | undefined,
  books: LearnerBooks,
): readonly ReviewItem[] =>
  chosen?.length
    ? chosen
    : entriesOf(source, courseId, books).map((entry, index) => normalizeReviewItem(entry, index, PREFIXES[source]));
