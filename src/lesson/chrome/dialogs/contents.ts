/*
 * Turns items into rows for a list and keeps those that pass one of five filters. The filter keys
 * are derived from `CONTENT_FILTERS`, so a key added there doesn't compile until `KEEPS` has a
 * rule for it.
 */
import type { Item } from '@/study/content/items';

export const CONTENT_FILTERS = [
  { key: 'all', label: '全部', isForSentences: true },
  { key: 'mastered', label: '已掌握', isForSentences: false },
  { key: 'unmastered', label: '未掌握', isForSentences: false },
  { key: 'completed', label: '已完成', isForSentences: true },
  { key: 'uncompleted', label: '未完成', isForSentences: true },
] as const;

export type ContentFilter = (typeof CONTENT_FILTERS)[number]['key'];

export type ContentRow = { item: Item; position: number; isCompleted: boolean; isMastered: boolean };

const KEEPS: Record<ContentFilter, (row: ContentRow) => boolean> = {
  all: () => true,
  mastered: ({ isMastered }) => isMastered,
  unmastered: ({ isMastered }) => !isMastered,
  completed: ({ isCompleted }) => isCompleted,
  uncompleted: ({ isCompleted }) => !isCompleted,
};

/**
 * Rows are numbered before they are filtered, so `position` is the index in the full list: if only
 * the third item is mastered, `mastered` gives one row with position 2.
 */
export const contentRows = (
  items: readonly Item[],
  filter: ContentFilter,
  isItemCompleted: (item: Item) => boolean,
  isItemMastered: (item: Item) => boolean,
): ContentRow[] =>
  items
    .map((item, position) => ({ item, position, isCompleted: isItemCompleted(item), isMastered: isItemMastered(item) }))
    .filter(KEEPS[filter]);
