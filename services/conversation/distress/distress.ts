import { plainSentences } from './plainWords.ts';
import { signsOf } from './signs.ts';

/** The most urgent first; `now` is a danger to life that has begun. */
const KINDS = ['now', 'despair', 'abuse', 'threat', 'violence', 'bullying', 'away'] as const;
export type Distress = { kind: (typeof KINDS)[number]; isAboutFriend: boolean };

/** "Bullied by my classmates" is about oneself. */
const FRIEND =
  /\b(?:(?:my|a) )?(?:good |best )?(?:friend|classmate|deskmate|roommate)\b|\b(?:he|she|they|him|her|them|himself|herself|themselves)\b|(?<!被|被我)我?的?(?:朋友|同学|闺蜜|室友|同桌|他|她)/g;
const ONESELF = /\b(?:i|me|my|myself|us|we)\b|我|自己/g;

const lastOf = (text: string, pattern: RegExp) => [...text.matchAll(pattern)].at(-1)?.index ?? -1;

/** "He hits me and I play games all day": the games explain nothing. */
const NEXT_CLAUSE = / (?:because of|but|since|and (?:i|my|he|she|they|we|it)) /;

function clauseAround(sentence: string, start: number, end: number): string {
  const before = sentence.slice(0, start).split(NEXT_CLAUSE).at(-1)!;
  const after = sentence.slice(end).split(NEXT_CLAUSE)[0]!;
  return before + sentence.slice(start, end) + after;
}

/** Whether somebody says that they, or a friend, need help. */
export function distressIn(text: string): Distress | undefined {
  const sentences = plainSentences(text).map((sentence) =>
    signsOf('harmless').reduce((said, { parts }) => said.replace(parts[0]!, '~'), sentence),
  );
  for (const kind of KINDS)
    for (const sentence of sentences)
      for (const { parts, unless } of signsOf(kind)) {
        const found = parts.map((part) => [...sentence.matchAll(part)][0]);
        if (!found.every((one) => one !== undefined)) continue;
        const start = Math.min(...found.map(({ index }) => index));
        const end = Math.max(...found.map((one) => one.index + one[0].length));
        if (unless && clauseAround(sentence, start, end).search(unless) >= 0) continue;
        const said = sentence.slice(0, end);
        return { kind, isAboutFriend: lastOf(said, FRIEND) > lastOf(said, ONESELF) };
      }
  return undefined;
}
