// No page uses this file yet (see knip.config.ts).

import { toLocalDateKey } from '@/app/values/days';
import { asList, asRecord, getStableHash, isRecord, type JsonRecord, toText } from '@/app/values/values';
import { type FlatCategoryBook, flattenCategoryBooks, normalizeText } from './catalogue';

// Recommends one book a day: the next of a series, a related one, or one for beginners.

type Source = 'next-book' | 'same-series' | 'same-category' | 'behavior-related' | 'cold-start';

export type RecommendedPayload = {
  bookId: string;
  title: string;
  subtitle: string;
  cover: unknown;
  /** Shown to the learner: why this book was chosen. */
  reason: string;
  source: Source;
  rawBook: FlatCategoryBook;
};

type Choice = { book: FlatCategoryBook; source: Source; reason: string };
type Books = readonly FlatCategoryBook[];

// ---- Comparing books

/** Created when first needed, since loading the order of Chinese characters is slow on Android. */
let chineseOrder: Intl.Collator | undefined;

/** Compares titles: Chinese by pinyin, numbers by value. */
function naturalCompare(one: FlatCategoryBook, other: FlatCategoryBook): number {
  // Base sensitivity treats titles that differ only in case or accents as equal; a stable sort
  // then leaves them in the catalogue's order.
  chineseOrder ??= new Intl.Collator('zh-Hans-CN', { numeric: true, sensitivity: 'base' });
  return chineseOrder.compare(one.title, other.title);
}

/**
 * One common id is enough, since a book may carry up to three.
 */
const isSameBook = (one: FlatCategoryBook, other: FlatCategoryBook): boolean =>
  one.ids.some((id) => other.ids.includes(id));

/** The same seed always picks the same item. */
const pickStable = <Item>(list: readonly Item[], seed: string): Item | undefined =>
  list[getStableHash(seed) % list.length];

// ---- The next book of a series

/** Ids of the packs that the learner has begun, the latest first. */
const activePacks = (activeCourseMap: unknown): string[] =>
  Object.entries(asRecord(activeCourseMap))
    .map(([packId, course]) => ({ packId: packId.trim(), savedAt: Number(asRecord(course).savedAt) || 0 }))
    .filter(({ packId }) => packId)
    .sort((one, other) => other.savedAt - one.savedAt)
    .map(({ packId }) => packId);

/**
 * A book counts as begun if any of its ids is among the packs, whichever of them the pack was
 * stored under.
 */
const getUnownedBooks = (books: Books, packs: readonly string[]): Books =>
  books.filter(({ ids }) => !ids.some((id) => packs.includes(id)));

/**
 * Looks in ever wider circles around the book studied last: later volumes, the rest of its series,
 * then its category. `books` also holds begun books, which are needed to find the current one's
 * place, but only `candidates` may be suggested.
 */
function findNextSeriesBook(current: FlatCategoryBook, books: Books, candidates: Books): Choice | undefined {
  const { title, categoryName, publisherName } = current;
  const isOfSeries = (book: FlatCategoryBook) =>
    book.categoryName === categoryName && book.publisherName === publisherName;

  // A next volume is sought only if both names are known. `filter` returns a new array, so sorting
  // it leaves `books` in the catalogue's order.
  const series = categoryName && publisherName ? books.filter(isOfSeries).sort(naturalCompare) : [];
  const place = series.findIndex((book) => isSameBook(book, current));
  // Passes over volumes that aren't candidates. Among volumes 2, 3 and 10 with 3 as the current
  // one, the slice holds only 10. A `place` of -1 has to be caught first, or the slice would begin
  // at the first volume.
  const next = place < 0 ? undefined : series.slice(place + 1).find((book) => candidates.includes(book));
  if (next) return { book: next, source: 'next-book', reason: `根据你最近学习的《${title}》推荐下一本` };

  // Reached when no candidate follows: after volume 10, volumes 2 and 3 remain and 2 is suggested.
  const [sibling] = candidates.filter(isOfSeries).sort(naturalCompare);
  if (sibling) return { book: sibling, source: 'same-series', reason: `与你最近学习的《${title}》属于同一体系` };

  const [relative] = candidates
    .filter((book) => categoryName && book.categoryName === categoryName)
    .sort(naturalCompare);
  return relative && { book: relative, source: 'same-category', reason: `与你最近学习的内容同属${categoryName}` };
}

// ---- Books that resemble the learner's favourites, reviews and mistakes

const TELLING = ['bookName', 'coursePackTitle', 'coursePackName', 'title', 'word', 'category', 'type'];

/**
 * Fields that are missing or empty leave no extra spaces in the text.
 */
const tellingText = (item: JsonRecord): string =>
  TELLING.map((field) => toText(item[field]))
    .filter(Boolean)
    .join(' ');

/** One text for each entry in the learner's favourites, reviews and mistakes, with its word, titles and category. */
const collectBehaviorTexts = (...shelves: unknown[]): string[] =>
  shelves
    .flatMap(asList)
    .map(asRecord)
    .flatMap((book) => [book, ...asList(book.items), ...asList(book.mistakes)])
    .filter(isRecord)
    .map(tellingText)
    .filter(Boolean);

/**
 * Too general to point to a book. They are compared with whole words, so 英语 is dropped while 商务英语
 * stays.
 */
const STOP_WORDS = ['英语', '课程', '学习', '练习', '复习', '收藏', '错题', '默认收藏本'];
/**
 * Looked for anywhere in a text, since Chinese words aren't separated by spaces: 商务英语 yields both
 * itself and 商务.
 */
const KEYWORDS = '面试 商务 外贸 口语 听力 单词 语法 写作 阅读 新课标 人教 小学 初中 高中'.split(' ');
const TERMS_USED = 8;

/**
 * Returns a set, so a term counts once per text however often it occurs there. Pieces of a single
 * character are dropped.
 */
function tokenizeBehaviorText(text: string): Set<string> {
  const words = text.split(/[\s\\,，。:：/|_-]+/).filter((word) => word.length >= 2 && !STOP_WORDS.includes(word));
  return new Set([...words, ...KEYWORDS.filter((keyword) => text.includes(keyword))]);
}

/** The words that occur in the most texts. */
function leadingTerms(texts: readonly string[]): string[] {
  const counts = new Map<string, number>();
  for (const text of texts)
    for (const term of tokenizeBehaviorText(text)) counts.set(term, (counts.get(term) ?? 0) + 1);
  // Terms with equal counts keep the order in which they were first seen, because the map
  // preserves it and the sort is stable. The same texts thus give the same terms.
  return [...counts]
    .sort(([, one], [, other]) => other - one)
    .slice(0, TERMS_USED)
    .map(([term]) => term);
}

/**
 * Scores each candidate by the number of leading terms in its `searchText`, and lets the seed pick
 * among those with the highest score.
 */
function findBehaviorBasedBook(texts: readonly string[], candidates: Books, seed: string): Choice | undefined {
  const terms = leadingTerms(texts);
  const scored = candidates.map((book) => ({ book, matches: terms.filter((term) => book.searchText.includes(term)) }));
  // The 0 covers an empty list, for which `Math.max` would return -Infinity. A best score of 0
  // means that nothing matches, and the beginners' step takes over.
  const best = Math.max(0, ...scored.map(({ matches }) => matches.length));
  if (!best) return undefined;
  const closest = scored
    .filter(({ matches }) => matches.length === best)
    .sort((one, other) => naturalCompare(one.book, other.book));
  // `closest` can't be empty here, and its books have at least one match. `matches` keeps the
  // order of `terms`, so the reason names the matching term found in the most texts.
  const chosen = pickStable(closest, seed);
  return (
    chosen && {
      book: chosen.book,
      source: 'behavior-related',
      reason: `根据你最近关注的“${chosen.matches[0]}”推荐`,
    }
  );
}

// ---- Books for beginners

const BEGINNER_WORDS = ['小学', '新课标', '人教', '同步'];

/**
 * Without an easy book, all candidates take part. For an empty list the index is NaN, which yields
 * undefined and therefore no choice.
 */
function findColdStartBook(candidates: Books, seed: string): Choice | undefined {
  const easy = candidates.filter(({ searchText }) => BEGINNER_WORDS.some((word) => searchText.includes(word)));
  const book = pickStable(easy.length ? easy : candidates, seed);
  return book && { book, source: 'cold-start', reason: '适合作为入门学习内容' };
}

const buildRecommendedPayload = ({ book, source, reason }: Choice): RecommendedPayload => ({
  bookId: book.id,
  title: book.title,
  subtitle: [book.categoryName, book.publisherName].filter(Boolean).join(' · '),
  cover: book.cover,
  reason,
  source,
  rawBook: book,
});

type Learner = {
  activeCourseMap?: unknown;
  categoryBooksData?: unknown;
  favoriteBooks?: unknown;
  reviewBooks?: unknown;
  mistakeBooks?: unknown;
  todayDateKey?: string;
  userId?: string;
};

/** Null only for an empty catalogue. */
export function getDailyRecommendedBook(learner: Learner = {}): RecommendedPayload | null {
  const { activeCourseMap, categoryBooksData, favoriteBooks, reviewBooks, mistakeBooks } = learner;
  const books = flattenCategoryBooks(categoryBooksData);
  // Day and learner together, such as "2026-03-10:me", settle the draw among equally good books.
  // The series step doesn't use the seed, so its result changes only with the catalogue or the
  // packs.
  const seed = `${learner.todayDateKey || toLocalDateKey(Date.now())}:${normalizeText(learner.userId) || 'guest'}`;

  const packs = activePacks(activeCourseMap);
  const unowned = getUnownedBooks(books, packs);
  // Once every book has been begun, all become candidates again; otherwise such a learner would
  // get no suggestion.
  const candidates = unowned.length ? unowned : books;
  // Only the latest pack is looked up. If the catalogue lacks it, older packs aren't tried and the
  // series step is skipped. The "" for a learner without packs matches nothing, because
  // `getBookIds` drops empty ids.
  const current = books.find(({ ids }) => ids.includes(packs[0] ?? ''));

  // A later step runs only if the ones before it give undefined, so favourites count only when the
  // latest pack leads to no book.
  const choice =
    (current && findNextSeriesBook(current, books, candidates)) ??
    findBehaviorBasedBook(collectBehaviorTexts(favoriteBooks, reviewBooks, mistakeBooks), candidates, seed) ??
    findColdStartBook(candidates, seed);
  return choice ? buildRecommendedPayload(choice) : null;
}
