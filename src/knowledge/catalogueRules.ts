/*
 * Decides which catalogue entries are shown and in what order. Handbook entries defined here join
 * the loaded articles, the filter narrows them, and the result is split into a featured part and
 * the rest. The functions build new arrays and leave the catalogue unchanged.
 */
import { routeTable } from '@/app/routeTable';
import { inNarrowLetters } from '@/platform/answerTyping';
import type { KnowledgeCatalog, KnowledgeCatalogEntry, HandbookSection } from './knowledgeFiles';

/**
 * Not just a label: `findArticles` compares the chosen category with it to skip the filter by
 * category.
 */
export const ALL_CATEGORIES = '全部分类';
export const HANDBOOK_CATEGORY = routeTable.KnowledgeHandbook.title;

export const FEATURED_COUNT = 4;

/**
 * The section marks an entry as part of the handbook and decides where a tap leads; the id only
 * serves as a key.
 */
const handbookEntry = (section: HandbookSection, title: string, description: string): KnowledgeCatalogEntry => ({
  id: `handbook-${section}`,
  title,
  category: HANDBOOK_CATEGORY,
  subcategory: '',
  level: '基础',
  description,
  detailJson: '',
  exampleCount: 0,
  exerciseCount: 0,
  handbookSection: section,
});

const handbookEntries = [
  handbookEntry('phonics', '自然拼读', '按字母和组合学习发音规则与示范视频'),
  handbookEntry('british', '英式发音示范', '查看 BBC 英式音标的口型与发音示范'),
  handbookEntry('american', '美式发音示范', '查看美式音标的口型与发音示范'),
];

/**
 * A loaded category with the handbook's name is dropped, or its chip would appear twice.
 */
export const categoryChips = ({ categories }: KnowledgeCatalog): string[] => [
  ALL_CATEGORIES,
  HANDBOOK_CATEGORY,
  ...categories.filter((name) => name !== HANDBOOK_CATEGORY),
];

export type ArticleFilter = { category: string; subcategory: string; search: string };

/** `featured` articles are shown at once, the `rest` after a tap on 展开全部. */
export function findArticles({ articles }: KnowledgeCatalog, { category, subcategory, search }: ArticleFilter) {
  const isWhole = category === ALL_CATEGORIES;
  const query = inNarrowLetters(search).trim().toLowerCase();
  const found = (category === HANDBOOK_CATEGORY ? handbookEntries : [...(isWhole ? handbookEntries : []), ...articles])
    .filter((entry) => isWhole || entry.category === category)
    .filter((entry) => !subcategory || entry.subcategory === subcategory)
    .filter((entry) => !query || searchText(entry).includes(query));
  // A search shows every match at once, with nothing folded away.
  if (query) return { featured: found, rest: [] };
  // Take three handbook entries, articles A1 and A2 in one category and B1 in another. The first
  // of each gives the three, A1 and B1; cut to four, B1 joins A2 in the rest.
  const featured = (isWhole ? firstOfEachCategory(found) : found).slice(0, FEATURED_COUNT);
  // `includes` compares by identity, which works because `featured` holds the same objects as
  // `found`.
  return { featured, rest: found.filter((entry) => !featured.includes(entry)) };
}

/**
 * The description isn't searched, so a word found only there gives no match.
 */
const searchText = ({ title, category, subcategory, level }: KnowledgeCatalogEntry) =>
  [title, category, subcategory, level].filter(Boolean).join(' ').toLowerCase();

/** All articles of the category `HANDBOOK_CATEGORY`, then the first article of every other category. */
function firstOfEachCategory(found: KnowledgeCatalogEntry[]): KnowledgeCatalogEntry[] {
  const seen = new Set<string>();
  const others = found.filter(({ category }) => {
    // Entries without a category count as one group, so just the first of them is taken.
    const name = category || '未分类';
    if (name === HANDBOOK_CATEGORY || seen.has(name)) return false;
    seen.add(name);
    return true;
  });
  return [...found.filter(({ category }) => category === HANDBOOK_CATEGORY), ...others];
}

/**
 * The position is the last resort, since it changes with the filter.
 */
export const getArticleKey = ({ id, detailJson }: KnowledgeCatalogEntry, place: number): string =>
  id || detailJson || String(place);
