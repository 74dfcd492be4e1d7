/*
 * Turns stored mastered elements into flat rows, then filters and sorts them for display. Loose
 * input is converted to texts in masteredRows, so the later steps can rely on strings.
 */
import { toLocalDateKey } from '@/app/values/days';
import { asList, asRecord, compareTexts, firstNonEmpty, toText } from '@/app/values/values';

export type MasteredRow = { id: string; word: string; wid: unknown; meaning: string; masteredAt: string };

export const masteredRows = (elements: unknown): MasteredRow[] =>
  asList(elements).map((value) => {
    // The word and its meaning sit in the nested content, the id and dates on the element itself.
    // Missing texts become empty, not "undefined".
    const element = asRecord(value);
    const { english, wid, meaning } = asRecord(element.content);
    return {
      id: toText(element.id),
      word: String(english || ''),
      wid,
      meaning: String(meaning || ''),
      masteredAt: firstNonEmpty(element.masteredAt, element.createdAt),
    };
  });

/**
 * Matches beginnings only: "ap" finds "Apple" but not "grape". A blank query keeps all rows.
 */
export function filterMastered(rows: readonly MasteredRow[], searchQuery: string, sortOrder: string): MasteredRow[] {
  const query = searchQuery.trim().toLowerCase();
  const direction = sortOrder === 'asc' ? 1 : -1;
  // filter returns a new array, so sorting leaves the caller's memoized rows untouched.
  return rows
    .filter(({ word }) => !query || word.trim().toLowerCase().startsWith(query))
    .sort((one, other) => direction * compareTexts(one.masteredAt, other.masteredAt));
}

export const formatMasteredDate = (value: string): string => toLocalDateKey(value) || '-';

export const BADGE_TEXT = { MASTERED: '已掌握' };
export const EMPTY_STATE = {
  title: '暂无掌握的单词',
  description: '在学习过程中标记"已掌握"的单词会显示在这里',
};
