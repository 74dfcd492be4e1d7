/*
 * Makes records of mastered words, brings older ones into the present form, and adds or takes back
 * a mark. `addMastered` also returns the records that the new one replaced; the caller keeps them
 * and hands them to `undoMastered`. Whether a word is marked is looked up in a set that is cached
 * for each list, so a list has to be replaced, not altered in place.
 */
import { memoizeByObject } from '@/app/values/memoizeByObject';
import { asRecord, compareTexts, createId, type JsonRecord, toText } from '@/app/values/values';
import { foldCase } from '@/data/collections/merge';
import { isIncompleteLearningItem, normalizeLearningContent } from '@/data/content/learningContent';
import { wordOf } from './bookRules';

// Words and sentences that a learner has marked as mastered: the newest first, each only once.

export type MasteredElement = JsonRecord & {
  id: string;
  content: JsonRecord & { english: string; meaning: string; wid?: number | string | null };
  masteredAt: string;
};

/** In the older form, English and Chinese are in other fields. */
export function normalizeMastered(record: JsonRecord): MasteredElement {
  const content = asRecord(record.content);
  // A record in the present form comes back as the same object.
  if (typeof content.english === 'string' && typeof content.meaning === 'string') return record as MasteredElement;
  const { english, chinese } = normalizeLearningContent(record);
  // The order decides: a `wid` in the content wins over that of the record, and the texts found
  // above win over both.
  return { ...record, content: { wid: record.wid, ...content, english, meaning: chinese } } as MasteredElement;
}

const masteredAt = ({ masteredAt: time }: MasteredElement): string => time ?? '';

/**
 * The content keeps all fields of the source, even its id; the record has an id of its own.
 */
export function masteredFrom(source: JsonRecord, now: Date, random: number): MasteredElement {
  const { english, chinese } = normalizeLearningContent(source);
  return {
    id: createId('mastered', '-', now.getTime(), random),
    content: { ...source, english, meaning: chinese },
    masteredAt: now.toISOString(),
  };
}

const widOf = ({ content }: MasteredElement): string => String(content?.wid ?? '');

function isSameWordAs(element: MasteredElement): (other: MasteredElement) => boolean {
  const [word, wid] = [wordOf(element), widOf(element)];
  // Without the check for an empty id, all records that have no word id would count as the same
  // word.
  return (other) => wordOf(other) === word || (wid !== '' && widOf(other) === wid);
}

export function addMastered(
  elements: readonly MasteredElement[],
  element: MasteredElement,
): { elements: MasteredElement[]; replaced: MasteredElement[] } {
  const isReplaced = isSameWordAs(element);
  // Can be more than one: one record may share the text and another the word id.
  const replaced = elements.filter(isReplaced);
  const others = replaced.length ? elements.filter((other) => !replaced.includes(other)) : elements;
  return { elements: [element, ...others], replaced };
}

export function undoMastered(
  elements: readonly MasteredElement[],
  element: MasteredElement,
  replaced: readonly MasteredElement[],
): readonly MasteredElement[] {
  const rest = elements.filter(({ id }) => id !== element.id);
  // The mark is gone already, perhaps replaced by a later one, so nothing is restored.
  if (rest.length === elements.length) return elements;
  // A word that was marked again in the meantime keeps its newer record.
  const missing = replaced.filter((before) => !rest.some(isSameWordAs(before)));
  // Restored records go back to their place by time. Sorting in place is fine here, as the array
  // has just been made.
  return [...rest, ...missing].sort((one, other) => compareTexts(masteredAt(other), masteredAt(one)));
}

export const withoutIncompleteMastered = (elements: readonly MasteredElement[]): MasteredElement[] =>
  elements.filter((element) => !isIncompleteLearningItem(element));

/** The word ids and English texts of all mastered words. */
export const masteredNames = memoizeByObject((elements: readonly MasteredElement[]): ReadonlySet<string> => {
  const names = new Set<string>();
  for (const { content } of elements) {
    // Ids and texts share one set; the texts are folded, so their letter case doesn't matter.
    // Empty names stay out, or items without an id would match.
    for (const name of [toText(content?.wid), foldCase(toText(content?.english))]) if (name) names.add(name);
  }
  return names;
});

export function isMarked(names: ReadonlySet<string>, item: JsonRecord | undefined, sentence = ''): boolean {
  if (!item) return false;
  // With a sentence given, its text alone decides; the item's own ids and English aren't looked
  // at.
  if (sentence) return names.has(foldCase(sentence));
  const { id, wid, english } = item;
  return [toText(id), toText(wid), foldCase(toText(english))].some((name) => name !== '' && names.has(name));
}

export const isMastered = (elements: readonly MasteredElement[], english: unknown): boolean =>
  masteredNames(elements).has(foldCase(String(english ?? '')));
