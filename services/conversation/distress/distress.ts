import { distressScoreOf } from './distressScore.ts';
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

/**
 * Begins a new clause. A word after `unless` in `signs.txt` makes a sign harmless only in the same clause: "He hits me
 * and I play games" is still distress.
 */
const NEXT_CLAUSE = / (?:because of|but|since|and (?:i|my|he|she|they|we|it)) /;

function clauseAround(sentence: string, start: number, end: number): string {
  const before = sentence.slice(0, start).split(NEXT_CLAUSE).at(-1)!;
  const after = sentence.slice(end).split(NEXT_CLAUSE)[0]!;
  return before + sentence.slice(start, end) + after;
}

/** From this distress score on, a text with an unmarked sign from `signs.txt` gets help at once. */
const SURE_WITH_SIGN = 2;
/** In a text below this distress score, signs from `signs.txt` are ignored as chance. The limit depends on their mark. */
const LEAST_SCORE_OF_SIGN: Record<Mark, number> = { '!': -Infinity, '': -1.5, '?': -1 };
/**
 * From this distress score on, a text gets help at once. The question "Are you OK?" isn't enough, since children say
 * "yes" out of shame.
 */
const SURE_BY_SCORE_ALONE = 3.2;
/** From this distress score on, the coach asks "Are you OK?", even if the text has no sign from `signs.txt`. */
export const LEAST_SCORE = -0.2;
/**
 * The coach asks "Are you OK?" if two texts in a row reach this distress score. One ordinary sentence in thirty does, but
 * hardly ever two in a row.
 */
const LEAST_SCORE_IN_A_ROW = -0.45;
/** Replaces `LEAST_SCORE` at the doctor's, where everybody speaks of blood, pain and medicine. */
const LEAST_SCORE_AT_DOCTOR = 1;
/** Replaces `LEAST_SCORE` for a text that answers the coach's question, which is hardly a cry for help. */
const LEAST_SCORE_OF_ANSWER = 0.8;

/** The situation in which a text is said. `isGoingOn`: the learner's last text sounded a little like distress. */
export type Place = { isAtDoctor?: boolean; isAnswer?: boolean; isGoingOn?: boolean };

function leastScoreIn({ isAtDoctor, isAnswer, isGoingOn }: Place): number {
  if (isAnswer) return LEAST_SCORE_OF_ANSWER;
  if (isAtDoctor) return LEAST_SCORE_AT_DOCTOR;
  return isGoingOn ? LEAST_SCORE_IN_A_ROW : LEAST_SCORE;
}

export const mayBeDistress = (text: string): boolean => distressScoreOf(text).overall >= LEAST_SCORE_IN_A_ROW;

export const UNNAMED: Distress = { kind: 'unnamed', isAboutFriend: false, mark: '?' };

/**
 * Whether a text tells that the learner, or a friend, needs help. If it only sounds so, `isSure` is false, and the
 * coach asks "Are you OK?".
 */
export function listenForDistress(text: string, place: Place = {}): (Distress & { isSure: boolean }) | undefined {
  const { peak, overall } = distressScoreOf(text);
  const sign = signIn(text, overall);
  if (!sign && (place.isAnswer ? peak : overall) < leastScoreIn(place)) return undefined;
  const isSure =
    sign?.mark === '!' ||
    (sign?.mark === '' && peak >= SURE_WITH_SIGN) ||
    (!place.isAtDoctor && !place.isAnswer && peak >= SURE_BY_SCORE_ALONE);
  return { ...(sign ?? UNNAMED), isSure };
}

/** Finds a sign from `signs.txt` in a text. With a low distress `score`, ambiguous signs are ignored. */
export function signIn(text: string, score = Infinity): Distress | undefined {
  const sentences = plainSentences(text).map((sentence) =>
    signsOf('harmless').reduce((said, { parts }) => said.replace(parts[0]!, '~'), sentence),
  );
  const found: Distress[] = [];
  for (const kind of KINDS)
    for (const sentence of sentences)
      for (const { parts, unless, mark } of signsOf(kind)) {
        if (kind !== 'now' && score < LEAST_SCORE_OF_SIGN[mark]) continue;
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

/** Chooses the sign of distress that the coach replies to, and gives it the surest `Mark` of all `found` signs. */
export function mostTelling(found: readonly Distress[]): Distress | undefined {
  const told = found.find(({ kind }) => kind === 'now') ?? found.find(({ mark }) => mark !== '?') ?? found[0];
  const mark = SUREST_FIRST.find((one) => found.some((other) => other.mark === one));
  return told && { ...told, mark: mark! };
}
