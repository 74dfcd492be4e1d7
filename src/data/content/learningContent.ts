import { asRecord } from '@/app/values/values';

// The one rule by which everybody reads the English and the Chinese of an item, whatever the item is.

export type LearningContent = { english: string; chinese: string };

const firstOf = (...values: unknown[]): string =>
  values.map((value) => String(value ?? '').trim()).find((text) => text !== '') ?? '';

/** An item with a `content` is read from there alone. */
export function normalizeLearningContent(item: unknown): LearningContent {
  const record = asRecord(item);
  const { english, word, chinese, meaning, translation } = asRecord(record.content || record);
  return { english: firstOf(english, word), chinese: firstOf(chinese, meaning, translation) };
}

export function isIncompleteLearningItem(item: unknown): boolean {
  const { english, chinese } = normalizeLearningContent(item);
  return !english || !chinese;
}

export const hasCompleteLearningContent = (item: unknown): boolean => !isIncompleteLearningItem(item);
