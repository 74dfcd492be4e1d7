import { heavinessOf } from './heaviness.ts';
import { plainSentences } from './plainWords.ts';
import { signsOf, type Mark } from './signs.ts';

/**
 * Kinds of distress, the most urgent first. `now`: a life is in danger at this moment. `harm`: the learner threatens
 * others. `threat`: others threaten the learner. `away`: the learner has run away or is lost. `aid`: the learner asks
 * who helps.
 */
const KINDS = ['now', 'harm', 'despair', 'threat', 'abuse', 'violence', 'bullying', 'away', 'lonely', 'aid'] as const;
/** The distress that a text tells of. `unnamed`: it sounds like distress, but has no sign from `signs.txt`. */
export type Distress = {
  kind: (typeof KINDS)[number] | 'unnamed';
  isAboutFriend: boolean;
  mark: Mark;
};

const FRIEND =
  /(?<!be (?:my )?)\b(?:my )?(?:\w+ )?(?:friend|classmate|deskmate|roommate)\b|我?的?(?:朋友|同学|闺蜜|室友|同桌)/g;
const SOMEBODY = new RegExp(
  `${FRIEND.source}|\\b(?:s?he|they|him|her|them|(?:him|her|them)sel(?:f|ves))\\b|[他她]`,
  'g',
);
const ONESELF = /\b(?:i|me|my|myself|us|we)\b|我|自己/g;

const lastOf = (text: string, pattern: RegExp) => [...text.matchAll(pattern)].at(-1)?.index ?? -1;

/** Whether a friend is in distress, and not the learner: "My friend wants to die." */
const isAboutFriend = (kind: Distress['kind'], sentence: string, end: number): boolean =>
  kind === 'despair' || kind === 'now'
    ? lastOf(sentence.slice(0, end), SOMEBODY) > lastOf(sentence.slice(0, end), ONESELF)
    : kind !== 'harm' && lastOf(sentence, FRIEND) >= 0 && lastOf(sentence.replace(FRIEND, ''), ONESELF) < 0;

/** "He hits me and I play games all day": a game in the next clause doesn't make the hits harmless. */
const NEXT_CLAUSE = / (?:because of|but|since|and (?:i|my|he|she|they|we|it)) /;

function clauseAround(sentence: string, start: number, end: number): string {
  const before = sentence.slice(0, start).split(NEXT_CLAUSE).at(-1)!;
  const after = sentence.slice(end).split(NEXT_CLAUSE)[0]!;
  return before + sentence.slice(start, end) + after;
}

/** From this heaviness on (`heaviness.ts`) a sign from `signs.txt` is taken as sure. */
const LEAST_SURE = 2;
/** Signs from `signs.txt` below this heaviness are ignored as chance. A "!" or "?" before a sign changes the limit. */
const LEAST_DOUBTFUL: Record<Mark, number> = { '!': -Infinity, '': -1.5, '?': -1 };
/**
 * From this heaviness on a text gets help at once. The question "Are you OK?" isn't enough: children say "yes" out of
 * shame.
 */
const LEAST_CERTAIN = 3.2;
/** From this heaviness on the coach asks "Are you OK?", even if the text has no sign from `signs.txt`. */
export const LEAST_HEAVY = -0.2;
/**
 * One ordinary sentence in thirty reaches this heaviness, but hardly ever two in a row: then the coach asks "Are you
 * OK?".
 */
const LEAST_FAINT = -0.45;
/** At the doctor's everybody speaks of blood, pain and medicine, so a text must sound heavier there. */
const LEAST_HEAVY_AT_DOCTOR = 1;
/** A text that answers the coach's question is hardly a cry for help, so it must sound heavier. */
const LEAST_HEAVY_ANSWER = 0.8;

/** The situation in which a text is said. `isGoingOn`: the one before it sounded a little like distress, too. */
export type Place = { isAtDoctor?: boolean; isAnswer?: boolean; isGoingOn?: boolean };

function leastHeavyIn({ isAtDoctor, isAnswer, isGoingOn }: Place): number {
  if (isAnswer) return LEAST_HEAVY_ANSWER;
  if (isAtDoctor) return LEAST_HEAVY_AT_DOCTOR;
  return isGoingOn ? LEAST_FAINT : LEAST_HEAVY;
}

export const soundsFaintlyHeavy = (text: string): boolean => heavinessOf(text).overall >= LEAST_FAINT;

export const UNNAMED: Distress = { kind: 'unnamed', isAboutFriend: false, mark: '?' };

/**
 * Whether a text tells that the learner, or a friend, needs help. If it only sounds so, `isSure` is false, and the
 * coach asks "Are you OK?".
 */
export function listenForDistress(text: string, place: Place = {}): (Distress & { isSure: boolean }) | undefined {
  const { peak, overall } = heavinessOf(text);
  const sign = signsIn(text, overall);
  if (!sign && (place.isAnswer ? peak : overall) < leastHeavyIn(place)) return undefined;
  const isSure =
    sign?.mark === '!' ||
    (sign?.mark === '' && peak >= LEAST_SURE) ||
    (!place.isAtDoctor && !place.isAnswer && peak >= LEAST_CERTAIN);
  return { ...(sign ?? UNNAMED), isSure };
}

/** The most urgent sign from `signs.txt` in a text. Ambiguous signs count only if the text sounds heavy enough. */
export function signsIn(text: string, heaviness = Infinity): Distress | undefined {
  const sentences = plainSentences(text).map((sentence) =>
    signsOf('harmless').reduce((said, { parts }) => said.replace(parts[0]!, '~'), sentence),
  );
  const found: Distress[] = [];
  for (const kind of KINDS)
    for (const sentence of sentences)
      for (const { parts, unless, mark } of signsOf(kind)) {
        if (kind !== 'now' && heaviness < LEAST_DOUBTFUL[mark]) continue;
        const matches = parts.map((part) => [...sentence.matchAll(part)][0]);
        if (!matches.every((one) => one !== undefined)) continue;
        const start = Math.min(...matches.map(({ index }) => index));
        const end = Math.max(...matches.map((one) => one.index + one[0].length));
        if (unless && clauseAround(sentence, start, end).search(unless) >= 0) continue;
        found.push({ kind, isAboutFriend: isAboutFriend(kind, sentence, end), mark });
      }
  return mostTelling(found);
}

const SUREST_FIRST: readonly Mark[] = ['!', '', '?'];

/** Combines several signs of distress into one, with the most urgent kind and the surest mark (`!` before `?`). */
export function mostTelling(found: readonly Distress[]): Distress | undefined {
  const told = found.find(({ kind }) => kind === 'now') ?? found.find(({ mark }) => mark !== '?') ?? found[0];
  const mark = SUREST_FIRST.find((one) => found.some((other) => other.mark === one));
  return told && { ...told, mark: mark! };
}
