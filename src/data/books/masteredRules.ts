import { createId, type JsonRecord } from '@/app/values/values';
import { isIncompleteLearningItem, normalizeLearningContent } from '@/data/content/learningContent';
import type { Rows, Shape } from '@/data/sync/changes';
import { remembered, wordOf } from './bookRules';

// What a learner has marked as mastered, the newest first. A text stands once, and so does a word id.

export type MasteredElement = JsonRecord & {
  id: string;
  content: JsonRecord & { english: string; meaning: string; wid?: number | string | null };
  masteredAt: string;
};

const masteredAt = ({ masteredAt: time }: MasteredElement): string => time ?? '';

export const masteredShape: Shape<MasteredElement> = {
  rowsOf: (elements): Rows =>
    new Map(elements.map((element) => [wordOf(element) || `#${element.id}`, { book: '', item: element }])),
  listOf: (rows) =>
    [...rows.values()]
      .flatMap((row) => ('item' in row ? [row.item as MasteredElement] : []))
      .sort((one, other) => masteredAt(other).localeCompare(masteredAt(one))),
};

export function masteredFrom(source: JsonRecord, now: Date, random: number): MasteredElement {
  const { english, chinese } = normalizeLearningContent(source);
  return {
    id: createId('mastered', '-', now.getTime(), random),
    content: { ...source, english, meaning: chinese },
    masteredAt: now.toISOString(),
  };
}

const isReplacedBy =
  (element: MasteredElement) =>
  (other: MasteredElement): boolean => {
    const [wid, otherWid] = [element.content.wid ?? null, other.content?.wid ?? null];
    return wordOf(other) === wordOf(element) || (wid !== null && otherWid !== null && String(wid) === String(otherWid));
  };

/** Puts an element at the front, in place of those that are the same word. */
export function addMastered(
  elements: readonly MasteredElement[],
  element: MasteredElement,
): { elements: MasteredElement[]; replaced: MasteredElement[] } {
  const isReplaced = isReplacedBy(element);
  const replaced = elements.filter(isReplaced);
  return { elements: [element, ...elements.filter((other) => !replaced.includes(other))], replaced };
}

/** Takes an element away again and brings back what it had replaced; whatever was added since stays. */
export function undoMastered(
  elements: readonly MasteredElement[],
  element: MasteredElement,
  replaced: readonly MasteredElement[],
): MasteredElement[] {
  const rest = elements.filter(({ id }) => id !== element.id);
  const missing = replaced.filter((before) => !rest.some(isReplacedBy(before)));
  return [...rest, ...missing].sort((one, other) => masteredAt(other).localeCompare(masteredAt(one)));
}

export const withoutIncompleteMastered = (elements: readonly MasteredElement[]): MasteredElement[] =>
  elements.filter((element) => !isIncompleteLearningItem(element));

const masteredTexts = remembered(
  (elements: readonly MasteredElement[]) =>
    new Set(elements.map(({ content }) => String(content?.english ?? '').toLowerCase())),
);

export const isMastered = (elements: readonly MasteredElement[], english: unknown): boolean =>
  masteredTexts(elements).has(String(english ?? '').toLowerCase());
