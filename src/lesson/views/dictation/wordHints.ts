import { firstText, toText } from '@/app/values/values';
import type { Item } from '@/lesson/engine/items';
import { resolveDictationFitMeanings } from '@/text/dictationFit';
import { alignHintPartsToWordTokens } from '@/text/tokens';

// The lines above and below the words of a dictated sentence: how each is spoken, and what it means.

export function phoneticOf(item: Item | undefined, pronunciation: string): string {
  const [first, second] = pronunciation === 'british' ? [item?.uk, item?.us] : [item?.us, item?.uk];
  return withoutSlashes(firstText(first, second, item?.soundmark));
}

const withoutSlashes = (text: string): string => text.trim().replace(/^\/+|\/+$/g, '');

const between = (phonetic: string): string => (phonetic ? `/${phonetic}/` : '');

/** One for each word, or none at all when nobody can tell whose they are. */
export function phoneticsOf(
  item: Item | undefined,
  words: readonly string[],
  pronunciation: string,
): readonly string[] {
  const phonetic = phoneticOf(item, pronunciation);
  if (words.length < 2) return [between(phonetic)];
  const parts = phonetic.split(/\s+/).filter(Boolean);
  return alignHintPartsToWordTokens(
    parts.map((part) => between(withoutSlashes(part))),
    words,
  );
}

export const meaningsOf = (item: Item | undefined, words: readonly string[]): readonly string[] =>
  words.length < 2 ? [toText(item?.chinese)] : resolveDictationFitMeanings(item ?? {}, words);
