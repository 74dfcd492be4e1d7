import type { Item } from '@/study/content/items';
import { alignHintPartsToWordTokens, resolveDictationFitMeanings } from '@/text/tokens';
import { formatPhonetic, phoneticOf } from '@/dictionary/phonetics';

// Phonetics and meanings for the words of a dictated sentence.

/** The lines above and below the words; undefined if a line isn't shown. */
export type WordHints = { phonetics: readonly string[] | undefined; meanings: readonly string[] | undefined };

/** One phonetic for each word; empty if they can't be matched to the words. */
export function phoneticsOf(
  item: Item | undefined,
  words: readonly string[],
  pronunciation: string,
): readonly string[] {
  const phonetic = phoneticOf(item, pronunciation);
  if (words.length < 2) return [formatPhonetic(phonetic)];
  const parts = phonetic.split(/\s+/).filter(Boolean);
  return alignHintPartsToWordTokens(parts.map(formatPhonetic), words);
}

/** Empty for a single word, since the card already shows its meaning. */
export const meaningsOf = (item: Item | undefined, words: readonly string[]): readonly string[] =>
  words.length < 2 ? [] : resolveDictationFitMeanings(item ?? {}, words);
