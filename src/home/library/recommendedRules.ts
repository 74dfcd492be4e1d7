import { splitIntoRows } from '@/app/values/lists';
import { firstNonEmpty } from '@/app/values/values';
import { bookRules, type CategoryBook, collectBooksFromCategoryNode, packIdOf } from '../shared/catalogue';

/** A book with the names of the categories above it. */
export type RecommendedBook = CategoryBook & {
  id: string;
  name: string;
  categoryPath: readonly string[];
  courseType: string;
};

/** All books of a catalogue; a book in two categories comes twice. */
export const collectBooks = (
  tree: unknown,
  categoryPath: readonly string[] = [],
  courseType: 'sentence' | 'word' = 'sentence',
): RecommendedBook[] =>
  collectBooksFromCategoryNode(tree, bookRules.recommended).map(({ book, path }) => ({
    ...book,
    id: packIdOf(book),
    name: firstNonEmpty(book.bookName, book.name, book.title),
    categoryPath: [...categoryPath, ...path],
    courseType,
  }));

const NARROWEST = 126;
const WIDEST = 168;
const MOST_COLUMNS = 6;

/** As many columns as fit, but a sixth only once five covers have reached their greatest width. */
function getRecommendedBookColumns(contentWidth: number, gap: number): number {
  for (let columns = MOST_COLUMNS; columns > 1; columns -= 1) {
    const needed = columns === MOST_COLUMNS ? 5 * WIDEST + 4 * gap : columns * NARROWEST + (columns - 1) * gap;
    if (contentWidth >= needed) return columns;
  }
  return 1;
}

export const chunkBooksByColumns = <Book>(books: readonly Book[], columns: number): Book[][] =>
  splitIntoRows(books, columns);

const LEAST_WIDTH = 280;

export function recommendedGrid(measuredWidth: number) {
  const width = Math.max(LEAST_WIDTH, measuredWidth);
  const gap = width < 520 ? 12 : 14;
  const columns = getRecommendedBookColumns(width, gap);
  const share = Math.floor((width - gap * (columns - 1)) / columns);
  const cardWidth = Math.max(NARROWEST, share); // no upper limit, so that a row fills the page's width
  return { gap, columns, cardWidth, cardHeight: Math.round(cardWidth * 1.42) };
}
