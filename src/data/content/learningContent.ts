import { asRecord } from '@/app/values/values';

// Finds the English and the Chinese of any item, whichever names its fields have.

export type LearningContent = { english: string; chinese: string };

const firstOf = (...values: unknown[]): string =>
  values.map((value) => String(value ?? '').trim()).find((text) => text !== '') ?? '';

/** Some items have their texts in `content`. */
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
