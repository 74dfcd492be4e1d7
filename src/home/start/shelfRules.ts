import { asRecord, firstNonEmpty, isRecord, type JsonRecord } from '@/app/values/values';
import { normalizeCourseType } from '@/data/courses/activeCourses';
import { bookRules, collectBooksFromCategoryNode, type FoundBook, getBookIds } from '../shared/catalogue';

// Builds the shelf on the start page: a card for each pack that the learner has begun.

export type ShelfCard = { title: string; subtitle: string; badge: string; cover: unknown };

export type ShelfBook = ShelfCard & {
  coursePackId: string;
  /** The lesson last opened in the pack. */
  courseId: string;
  savedAt: number;
  courseType: 'word' | 'sentence';
};

/** A textbook can have several ids, and is found by each of them. */
export type TextbookIndex = ReadonlyMap<string, FoundBook>;

export function indexTextbooks(tree: unknown): TextbookIndex {
  const index = new Map<string, FoundBook>();
  for (const found of collectBooksFromCategoryNode(tree, bookRules.onShelf))
    for (const id of getBookIds(found.book)) if (!index.has(id)) index.set(id, found);
  return index;
}

export type PackIndex = ReadonlyMap<string, JsonRecord>;

export function indexPacks(packs: readonly unknown[]): PackIndex {
  const index = new Map<string, JsonRecord>();
  for (const pack of packs.map(asRecord)) for (const id of getBookIds(pack)) if (!index.has(id)) index.set(id, pack);
  return index;
}

/** The sources of the cards' texts and covers, the preferred ones first. */
export type ShelfSources = {
  textbooks: TextbookIndex;
  packs: PackIndex;
  /** Files of word books; null for one that couldn't be downloaded. */
  documents: ReadonlyMap<string, JsonRecord | null>;
  /** The cards shown when the app was last open, for books whose data isn't loaded yet. */
  remembered: ReadonlyMap<string, ShelfCard>;
};

const DEFAULT_BADGE = 'ENGLISH';

/** The learner's books, sorted by when they were last studied, the latest first. */
export function shelfBooks(activeCourseMap: JsonRecord, sources: ShelfSources): ShelfBook[] {
  return Object.entries(activeCourseMap)
    .map(([packId, value]) => shelfBook(packId, isRecord(value) ? value : { courseId: value }, sources))
    .sort((one, other) => other.savedAt - one.savedAt);
}

function shelfBook(coursePackId: string, active: JsonRecord, sources: ShelfSources): ShelfBook {
  const courseId = typeof active.courseId === 'string' ? active.courseId : '';
  const courseType = normalizeCourseType(active.courseType);
  const { book = {}, path = [] } = sources.textbooks.get(coursePackId) ?? sources.textbooks.get(courseId) ?? {};
  const pack = sources.packs.get(coursePackId) ?? {};
  const document = sources.documents.get(coursePackId) ?? {};
  const before = sources.remembered.get(coursePackId);
  const titles = [book.bookName, book.title, pack.bookName, pack.name, pack.title, document.bookName, document.title];
  const publishers =
    courseType === 'word' ? [] : [book.publisherName, path[1], pack.publisherName, pack.publisher, pack.gradeName];
  const categories = [
    book.categoryName,
    path[0],
    pack.categoryName,
    pack.category,
    pack.stageName,
    document.categoryName,
  ];
  return {
    coursePackId,
    courseId,
    savedAt: Number(active.savedAt) || 0,
    courseType,
    title: firstNonEmpty(...titles, before?.title),
    subtitle: firstNonEmpty(...publishers, document.publish, before?.subtitle),
    badge: firstNonEmpty(...categories, before?.badge, DEFAULT_BADGE),
    cover: book.cover || document.cover || before?.cover || null,
  };
}

// ---- Scrolling the shelf with its arrows

/** An arrow scrolls at least this many points, or to the end. */
const LEAST_STEP = 80;
/** An arrow is shown only when at least this much of the row is hidden. */
const LEAST_HIDDEN_PX = 3;

export type RowPosition = { viewport: number; content: number; offset: number };

const lastOffset = ({ viewport, content }: RowPosition): number => Math.max(0, content - viewport);

export function shelfArrows(position: RowPosition): { left: boolean; right: boolean } {
  const isMeasured = position.viewport > 0;
  return {
    left: isMeasured && position.offset >= LEAST_HIDDEN_PX,
    right: isMeasured && lastOffset(position) - position.offset >= LEAST_HIDDEN_PX,
  };
}

export const isOnlyLastPlaceHidden = (position: RowPosition, cardWidth: number): boolean =>
  shelfArrows(position).right && lastOffset(position) - position.offset < cardWidth;

/** An arrow scrolls by 90% of the visible width. */
export function turnedOffset(position: RowPosition, direction: 'left' | 'right'): number {
  const step = Math.max(LEAST_STEP, Math.round(0.9 * position.viewport));
  return direction === 'right'
    ? Math.min(lastOffset(position), position.offset + step)
    : Math.max(0, position.offset - step);
}
