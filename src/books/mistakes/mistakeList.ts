/*
 * Flattens mistake books into entries and prepares them for display. The usual path is
 * listMistakes, then onePerWord, then buildVisibleMistakeList, which applies a MistakeFilter; the
 * other functions make labels, dates and keys for single entries. The level limits are constants
 * shared by labels, ranges and badge levels, so a change to them reaches all three.
 */
import { shanghaiDayOf } from '@/data/books/bookRules';
import { foldCase } from '@/data/collections/merge';
import { asList, asRecord, compareTexts, firstNonEmpty, type JsonRecord, toText } from '@/app/values/values';

// The mistake book as a single list, which can be filtered, searched and sorted.

export type MistakeListEntry = JsonRecord & { bookId: string; date: string; english?: string };

export const PRIMARY_SORT_FIELDS = [
  { value: 'date', label: '错题日期' },
  { value: 'count', label: '错题次数' },
] as const;

/** The smallest numbers of mistakes for the filter's medium and high levels. */
const MEDIUM = 3;
const HIGH = 6;

/**
 * "custom" has to stay last, because the count menu cuts off the last option. The labels come out
 * as 1-2, 3-5 and 6 or more.
 */
export const COUNT_FILTER_OPTIONS = [
  { value: 'all', label: '全部' },
  { value: 'low', label: `1-${MEDIUM - 1}次错误` },
  { value: 'medium', label: `${MEDIUM}-${HIGH - 1}次错误` },
  { value: 'high', label: `${HIGH}次及以上` },
  { value: 'custom', label: '自定义次数' },
] as const;

export type SortField = (typeof PRIMARY_SORT_FIELDS)[number]['value'];
export type SortOrder = 'asc' | 'desc';
export type CountFilter = (typeof COUNT_FILTER_OPTIONS)[number]['value'];

export const EMPTY_STATE = {
  title: '暂无错题',
  description: '默写时写错的单词和句子会自动加入错题本',
  buttonText: '即刻学习',
};

/**
 * Falls back to items only if mistakes is null or undefined; an empty mistakes list stays empty.
 * bookId and date come after the spread, so they replace fields of the same name.
 */
export const listMistakes = (books: readonly JsonRecord[]): MistakeListEntry[] =>
  books.flatMap((book) =>
    asList(book.mistakes ?? book.items)
      .map(asRecord)
      .map((item) => ({ ...item, bookId: toText(book.id), date: shanghaiDayOf(item, book) })),
  );

/**
 * Zero and unreadable numbers are skipped too: wrongCount 0 with mistakeCount "4" gives 4, and
 * with neither the entry counts as one mistake.
 */
export const getMistakeCount = ({ wrongCount, mistakeCount }: JsonRecord): number =>
  Number(wrongCount) || Number(mistakeCount) || 1;

export type MistakeLevel = 'low' | 'medium' | 'high';

/**
 * Checks the higher limit first: 6 is high, 5 is medium and 2 is low.
 */
export const getMistakeLevel = (count: number): MistakeLevel =>
  count >= HIGH ? 'high' : count >= MEDIUM ? 'medium' : 'low';

export function formatDateText(value: unknown): string {
  const text = toText(value);
  const moment = new Date(text);
  // Text that can't be parsed is shown unchanged. A date-only text is parsed as UTC, so
  // toISOString returns the same day in any time zone.
  return !text ? '-' : Number.isNaN(moment.getTime()) ? text : moment.toISOString().slice(0, 10);
}

/**
 * Needs both names, or the result is empty. If they're equal, the set leaves one, so the name
 * isn't shown twice.
 */
export function getSourceText(entry: JsonRecord): string {
  const book = firstNonEmpty(entry.bookName, entry.coursePackName, entry.sourceBookName);
  const course = firstNonEmpty(entry.courseName, entry.courseTitle, entry.unitTitle);
  return book && course ? [...new Set([book, course])].join(' / ') : '';
}

/**
 * The index keeps apart entries without ids that share a word and a day.
 */
export const getItemKey = (entry: MistakeListEntry, index: number): string =>
  firstNonEmpty(entry.id, entry.originalId) || `${entry.english}-${entry.date}-${index}`;

/** Lists each word once, with its latest day. */
export function onePerWord(entries: readonly MistakeListEntry[]): MistakeListEntry[] {
  const rows = new Map<string, MistakeListEntry>();
  for (const entry of entries) {
    const word = foldCase(String(entry.english ?? ''));
    const known = rows.get(word);
    // Skips entries without a word. On equal days the first entry stays; a later day replaces the
    // entry but keeps the word's original place in the map.
    if (word && (!known || entry.date > known.date)) rows.set(word, entry);
  }
  return [...rows.values()];
}

/**
 * Both ends are included, so neighbouring ranges mustn't share a number.
 */
const RANGES: Record<Exclude<CountFilter, 'custom'>, readonly [least: number, most: number]> = {
  all: [-Infinity, Infinity],
  low: [1, MEDIUM - 1],
  medium: [MEDIUM, HIGH - 1],
  high: [HIGH, Infinity],
};

/**
 * Only an empty text takes the default; "0" stays 0.
 */
const boundOf = (text: string, empty: number): number => (text === '' ? empty : Number(text));

/**
 * The custom bounds are texts as typed, because an empty field means "no bound given" and differs
 * from 0.
 */
export type MistakeFilter = {
  countFilter: CountFilter;
  primarySortField: SortField;
  primarySortOrder: SortOrder;
  customMinCount: string;
  customMaxCount: string;
  searchQuery: string;
};

/** The filter of a newly opened page: all words, the newest day first. */
export const FIRST_FILTER: MistakeFilter = {
  countFilter: 'all',
  primarySortField: 'date',
  primarySortOrder: 'desc',
  customMinCount: String(HIGH + 1),
  customMaxCount: '',
  searchQuery: '',
};

/**
 * Mirrors the defaults used for filtering: an empty minimum reads as 1, an empty maximum as open.
 * So "" and "5" give 1-5, while "7" and "" give 7 or more.
 */
export function countFilterLabel({ countFilter, customMinCount, customMaxCount }: MistakeFilter): string {
  if (countFilter === 'all') return '错题次数';
  const least = customMinCount || '1';
  const custom = customMaxCount ? `${least}-${customMaxCount}次错误` : `${least}次及以上`;
  const chosen = COUNT_FILTER_OPTIONS.find(({ value }) => value === countFilter)?.label;
  return `错题次数：${countFilter === 'custom' ? custom : chosen}`;
}

export function buildVisibleMistakeList(words: readonly MistakeListEntry[], filter: MistakeFilter): MistakeListEntry[] {
  const { countFilter, customMinCount, customMaxCount } = filter;
  // The custom numbers are ignored unless the custom filter is chosen.
  const [least, most] =
    countFilter === 'custom' ? [boundOf(customMinCount, 1), boundOf(customMaxCount, Infinity)] : RANGES[countFilter];
  const query = filter.searchQuery.trim().toLowerCase();
  const direction = filter.primarySortOrder === 'asc' ? 1 : -1;
  // On the same day, the entry added later comes first in either direction, since direction
  // applies only to the day.
  const byDay = (one: MistakeListEntry, other: MistakeListEntry) =>
    // Compared as texts: parsing 5,000 dates at each sort would be slow.
    direction * compareTexts(one.date, other.date) || compareTexts(toText(other.addedAt), toText(one.addedAt));
  // Filtering makes a new array, so the sort doesn't reorder the caller's words. When sorting by
  // count, equal counts are ordered by day in the same direction.
  return words
    .filter((entry) => {
      const count = getMistakeCount(entry);
      return count >= least && count <= most && (!query || toText(entry.english).toLowerCase().startsWith(query));
    })
    .sort(
      filter.primarySortField === 'date'
        ? byDay
        : (one, other) => direction * (getMistakeCount(one) - getMistakeCount(other)) || byDay(one, other),
    );
}
