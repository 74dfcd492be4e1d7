import { asList, asRecord, isRecord, type JsonRecord, toText } from '@/app/values/values';
import { normalizeLearnSentenceDisplayText } from '@/text/tokens';
import { safeParse } from '@/dictionary/documentFields';

// The words of a sentence, which the learner puts in order.

export type WordChipItem = {
  id: string;
  /** The word with its punctuation. */
  text: string;
  /** The word's part of speech; empty if the course doesn't have it. */
  pos: string;
};

const stripTrailingPunct = (text: string): string =>
  text
    .trim()
    .replace(/[.,!?;:，。！？；：、·—"']+$/, '')
    .trim();

/** The part of speech of each word, listed both with and without punctuation. */
function buildWordPosMap({ struct, structureList }: JsonRecord): ReadonlyMap<string, string> {
  const source = safeParse(struct || structureList);
  const entries = asList(isRecord(source) ? source.tokens : source).map(asRecord);
  const labels = new Map<string, string>();
  for (const { word, text, pos } of entries) {
    const name = toText(isRecord(source) ? word : text);
    const label = toText(pos);
    if (!name || !label) continue;
    labels.set(name, label);
    const bare = stripTrailingPunct(name);
    if (bare) labels.set(bare, label);
  }
  return labels;
}

export function splitSentenceToWords(item: JsonRecord): WordChipItem[] {
  const labels = buildWordPosMap(item);
  return normalizeLearnSentenceDisplayText(item.english)
    .split(/\s+/)
    .filter(Boolean)
    .map((text, index) => ({
      id: `w-${index}`,
      text,
      pos: labels.get(text) ?? labels.get(stripTrailingPunct(text)) ?? '',
    }));
}

/** Compares texts instead of ids, because two equal words can swap places. */
export const isRightOrder = (words: readonly WordChipItem[], sentence: readonly string[]): boolean => {
  const textOf = new Map(words.map(({ id, text }) => [id, text]));
  return (
    words.length > 0 &&
    words.length === sentence.length &&
    words.every(({ text }, index) => textOf.get(sentence[index]!) === text)
  );
};
