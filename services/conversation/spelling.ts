import { isContraction } from './grammar/sentence.ts';
import { isKnown, isFunctionWord, KINDS, usualNames, usualWords, wordOf } from './grammar/wordKinds.ts';

const PINYIN =
  // oxlint-disable-next-line house/no-exponential-pattern -- LONGEST_PINYIN keeps the tested words short
  /^(?:[bpm](?:[aiou]|ai|ei|ao|ou|an|en|ang|eng|ie|iao|ian|in|ing|iu)|f(?:[aou]|ei|ou|an|en|ang|eng)|[dtnl](?:[aeiuv]|ai|ei|ao|ou|an|en|ang|eng|ong|ie|iao|iu|ian|in|iang|ing|uo|ui|uan|un|ue)|[gkh](?:[aeu]|ai|ei|ao|ou|an|en|ang|eng|ong|uang|uai|uan|ua|uo|ui|un)|[jqx](?:i|ia|ie|iao|iu|ian|in|iang|ing|iong|u|ue|uan|un)|(?:[zcs]h?|r)(?:[aeiu]|ai|ei|ao|ou|an|en|ang|eng|ong|uang|uai|uan|ua|uo|ui|un)|y(?:[aeiou]|ao|ou|an|in|ang|ing|ong|ue|uan|un)|w(?:[aou]|ai|ei|an|en|ang|eng)|[aoe]|ai|ao|ou|an|en|ang|er)+$/;

/** The pattern would take exponential time for longer words. */
const LONGEST_PINYIN = 30;

export const isPinyin = (word: string): boolean => word.length <= LONGEST_PINYIN && PINYIN.test(word);

/** Shorter words aren't corrected, as they are often names: "lisa". */
const LEAST_LETTERS = 5;
/** Words up to this length must end like their correction: "messi" isn't "mess". */
const SHORT_WORD = 6;

/** Double letters are often misspelt: "tommorow". */
export const withoutDoubles = (word: string) => word.replace(/(.)\1/g, '$1');

const usualByLetter = Map.groupBy(
  [...usualWords, ...usualNames.keys()].map((word) => ({ word, short: withoutDoubles(word) })),
  ({ word }) => word[0],
);

const oftenBeginsSentence = (word: string) => isFunctionWord(word) || wordOf(word).kinds.includes(KINDS.adv);

export function meantWord(written: string, isFirstInSentence = false): string | undefined {
  const word = written.toLowerCase();
  const meant = /^[A-Z]?[a-z]+$/.test(written) ? likeliestWord(word) : undefined;
  const name = meant && usualNames.get(meant);
  const mayBeName = written !== word;
  if (!meant || name || !mayBeName) return name ?? meant;
  return isFirstInSentence && oftenBeginsSentence(meant) ? meant.charAt(0).toUpperCase() + meant.slice(1) : undefined;
}

function likeliestWord(word: string): string | undefined {
  if (word.length < LEAST_LETTERS || isContraction(word)) return undefined;
  if (isPinyin(word) || isKnown(word)) return undefined;
  const short = withoutDoubles(word);
  const near = (usualByLetter.get(word[0]) ?? []).filter(
    (usual) => (word.length > SHORT_WORD || usual.word.at(-1) === word.at(-1)) && isOneSlip(short, usual.short),
  );
  // Learners misspell double letters most often, then the order of letters, then vowels.
  const isLikely = [
    (usual: string) => withoutDoubles(usual) === short,
    (usual: string) => sortedLetters(usual) === sortedLetters(word),
    (usual: string) => withoutVowels(usual) === withoutVowels(word),
  ].find((one) => near.some((usual) => one(usual.word)));
  return (isLikely ? near.find((usual) => isLikely(usual.word)) : near[0])?.word;
}

const sortedLetters = (word: string) => [...word].sort().join('');
const withoutVowels = (word: string) => withoutDoubles(word.replace(/[aeiouy]/g, ''));

/** Whether the Damerau–Levenshtein distance of two words is at most 1. */
export function isOneSlip(one: string, other: string): boolean {
  const most = Math.min(one.length, other.length);
  let start = 0;
  while (start < most && one[start] === other[start]) start += 1;
  let end = 0;
  while (end < most - start && one.at(-1 - end) === other.at(-1 - end)) end += 1;
  const [rest, otherRest] = [one, other].map((word) => word.slice(start, word.length - end)) as [string, string];
  return (
    Math.max(rest.length, otherRest.length) <= 1 || (rest.length === 2 && rest === [...otherRest].reverse().join(''))
  );
}
