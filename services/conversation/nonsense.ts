import { allWords, isKnown } from './grammar/wordKinds.ts';
import { isChinese } from './spelling.ts';

/** The groups of three consonants in a word, such as the "str" of "street". */
const clustersIn = (word: string) =>
  Array.from({ length: Math.max(0, word.length - 2) }, (_, i) => word.slice(i, i + 3)).filter(
    (three) => !/[aeiouy]/.test(three),
  );
const knownClusters = new Set([...allWords].flatMap(clustersIn));

const isPronounceable = (word: string) =>
  clustersIn(word).every((cluster) => knownClusters.has(cluster)) && !/q[^aiu]/.test(word);

/** Whether a text has only unknown words, and one that nobody can pronounce: "asdf qwer", but not "Labubu". */
export function isNonsense(text: string): boolean {
  // Units after a number aren't checked: "30 rmb".
  const words =
    text
      .toLowerCase()
      .replace(/\d\s*[a-z]{1,3}\b/g, '')
      .match(/[a-z]{2,}/g) ?? [];
  return !words.some((word) => isKnown(word) || isChinese(word)) && words.some((word) => !isPronounceable(word));
}
