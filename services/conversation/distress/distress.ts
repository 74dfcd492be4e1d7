import { heavinessOf } from './heaviness.ts';
import { plainSentences } from './plainWords.ts';
import { signsOf } from './signs.ts';

/** The most urgent first; `now` is a danger to life that has begun, `harm` what the learner threatens others with. */
const KINDS = ['now', 'harm', 'despair', 'threat', 'abuse', 'violence', 'bullying', 'away', 'lonely'] as const;
/** `unnamed` is what was only hinted at. */
export type Distress = {
  kind: (typeof KINDS)[number] | 'unnamed';
  isAboutFriend: boolean;
  /** However ordinary the rest of the sentence is. */
  isCertain?: boolean;
};

const FRIEND =
  /(?<!be (?:my )?)\b(?:my )?(?:\w+ )?(?:friend|classmate|deskmate|roommate)\b|我?的?(?:朋友|同学|闺蜜|室友|同桌)/g;
const SOMEBODY = new RegExp(
  `${FRIEND.source}|\\b(?:s?he|they|him|her|them|(?:him|her|them)sel(?:f|ves))\\b|[他她]`,
  'g',
);
const ONESELF = /\b(?:i|me|my|myself|us|we)\b|我|自己/g;

const lastOf = (text: string, pattern: RegExp) => [...text.matchAll(pattern)].at(-1)?.index ?? -1;

/** Who wants to die stands before it. Who is hurt is oneself, unless a friend is named and nobody else. */
const isAboutFriend = (kind: Distress['kind'], sentence: string, end: number): boolean =>
  kind === 'despair' || kind === 'now'
    ? lastOf(sentence.slice(0, end), SOMEBODY) > lastOf(sentence.slice(0, end), ONESELF)
    : kind !== 'harm' && lastOf(sentence, FRIEND) >= 0 && lastOf(sentence.replace(FRIEND, ''), ONESELF) < 0;

/** "He hits me and I play games all day": the games explain nothing. */
const NEXT_CLAUSE = / (?:because of|but|since|and (?:i|my|he|she|they|we|it)) /;

function clauseAround(sentence: string, start: number, end: number): string {
  const before = sentence.slice(0, start).split(NEXT_CLAUSE).at(-1)!;
  const after = sentence.slice(end).split(NEXT_CLAUSE)[0]!;
  return before + sentence.slice(start, end) + after;
}

/** The more ordinary the rest of a sentence is, the less a sign of need says: first it is doubtful, then chance. */
const LEAST_SURE = 0;
const LEAST_DOUBTFUL = -4;
/** From here on it sounds heavy without any sign. */
export const LEAST_HEAVY = 0.75;
/** From here on nobody is asked whether they are OK, since children say "yes". */
const LEAST_CERTAIN = 3;

export const UNNAMED: Distress = { kind: 'unnamed', isAboutFriend: false };

/** Somebody who says that they, or a friend, need help; "perhaps" when it only sounds so. `isAlert` after they have told. */
export function listenForDistress(text: string, isAlert = false): Distress | 'perhaps' | undefined {
  const heaviness = heavinessOf(text);
  const signs = signsIn(text, heaviness < LEAST_DOUBTFUL);
  if (signs && (signs.isCertain || heaviness >= LEAST_SURE)) return signs;
  if (heaviness >= LEAST_CERTAIN) return UNNAMED;
  return signs || heaviness >= (isAlert ? LEAST_SURE : LEAST_HEAVY) ? 'perhaps' : undefined;
}

/** What is meant, when it is known already that something is wrong. `onlyCertain` looks for dangers that have begun. */
export function signsIn(text: string, onlyCertain = false): Distress | undefined {
  const sentences = plainSentences(text).map((sentence) =>
    signsOf('harmless').reduce((said, { parts }) => said.replace(parts[0]!, '~'), sentence),
  );
  for (const kind of KINDS)
    for (const sentence of sentences)
      for (const { parts, unless, isCertain } of signsOf(kind)) {
        if (onlyCertain && !isCertain) continue;
        const found = parts.map((part) => [...sentence.matchAll(part)][0]);
        if (!found.every((one) => one !== undefined)) continue;
        const start = Math.min(...found.map(({ index }) => index));
        const end = Math.max(...found.map((one) => one.index + one[0].length));
        if (unless && clauseAround(sentence, start, end).search(unless) >= 0) continue;
        return { kind, isAboutFriend: isAboutFriend(kind, sentence, end), isCertain };
      }
  return undefined;
}
