import { asList, asRecord, isRecord, type JsonRecord, toText } from '@/app/values/values';
import { normalizeLearnSentenceDisplayText } from '@/text/tokens';
import { safeParse } from '@/dictionary/documentFields';

// The words of a sentence as chips. A word that comes twice has two, and either is right in either place.

export type WordChipItem = {
  id: string;
  /** With the punctuation that touches it. */
  text: string;
  /** Its part of speech, when the course knows it. */
  pos: string;
};

const stripTrailingPunct = (text: string): string =>
  text
    .trim()
    .replace(/[.,!?;:，。！？；：、·—"']+$/, '')
    .trim();

/** Parts of speech by the word as it is written, and by the word alone. */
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

/** Only the order counts: equal words may stand for one another. */
export const isRightOrder = (words: readonly WordChipItem[], sentence: readonly string[]): boolean => {
  const textOf = new Map(words.map(({ id, text }) => [id, text]));
  return (
    words.length > 0 &&
    words.length === sentence.length &&
    words.every(({ text }, index) => textOf.get(sentence[index]!) === text)
  );
};
