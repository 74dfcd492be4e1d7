import { allWords, isKnown } from './grammar/wordKinds.ts';
import { isPinyin } from './spelling.ts';

const consonantClustersIn = (word: string) =>
  Array.from({ length: Math.max(0, word.length - 2) }, (_, i) => word.slice(i, i + 3)).filter(
    (three) => !/[aeiouy]/.test(three),
  );
const knownClusters = new Set([...allWords].flatMap(consonantClustersIn));

const isPronounceable = (word: string) =>
  consonantClustersIn(word).every((cluster) => knownClusters.has(cluster)) && !/q[^aiu]/.test(word);

/** Unknown words are only nonsense if nobody can pronounce them: "asdf", but not "Labubu". */
export function isNonsense(text: string): boolean {
  // Units after a number aren't nonsense: "30 rmb".
  const words =
    text
      .toLowerCase()
      .replace(/\d\s*[a-z]{1,3}\b/g, '')
      .match(/[a-z]{2,}/g) ?? [];
  return !words.some((word) => isKnown(word) || isPinyin(word)) && words.some((word) => !isPronounceable(word));
}
