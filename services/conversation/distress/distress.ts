import { distressScoreOf } from './distressScore.ts';
import { plainSentences, withoutPoliteWords } from './plainWords.ts';
import { signsOf, type Mark } from './signs.ts';

/** Kinds of distress, the most urgent first. */
const KINDS = [
  'now', // a life is in danger at this moment
  'harm', // the learner threatens others
  'despair',
  'threat', // others threaten the learner
  'abuse',
  'violence',
  'bullying',
  'away', // the learner has run away or is lost
  'lonely',
  'aid', // the learner asks who helps
] as const;
export type Distress = {
  /** `unnamed`: the text sounds like distress, but matches no pattern in `signs.txt`. */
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

const isAboutFriend = (kind: Distress['kind'], sentence: string, end: number): boolean =>
  kind === 'despair' || kind === 'now'
    ? lastOf(sentence.slice(0, end), SOMEBODY) > lastOf(sentence.slice(0, end), ONESELF)
    : kind !== 'harm' && lastOf(sentence, FRIEND) >= 0 && lastOf(sentence.replace(FRIEND, ''), ONESELF) < 0;

const NEXT_CLAUSE = / (?:because of|but|since|and (?:i|my|he|she|they|we|it)) /;

function clauseAround(sentence: string, start: number, end: number): string {
  const before = sentence.slice(0, start).split(NEXT_CLAUSE).at(-1)!;
  const after = sentence.slice(end).split(NEXT_CLAUSE)[0]!;
  return before + sentence.slice(start, end) + after;
}

const IGNORES_SIGN_BELOW: Record<Mark, number> = { '!': -Infinity, '': -1.5, '?': -1 };

/** From these distress scores on, the coach names helplines at once. With a sign from `signs.txt`, less is enough. */
const HELPS_FROM: Record<Mark | 'unnamed', number> = { '!': -Infinity, '': 2, '?': 3.1, unnamed: 5 };

/** From these distress scores on, the coach asks "Are you OK?". */
export const ASKS_FROM = {
  usually: -0.2,
  twiceInARow: -0.45,
  /** Patients talk about blood, pain and medicine, so only a high score is a sign of distress. */
  atDoctor: 0.9,
  /** An answer to the coach's question is hardly a cry for help, so only a high score counts. */
  inAnswer: 0.75,
};

export type Place = {
  isAtDoctor?: boolean;
  isAnswer?: boolean;
  isAfterPossibleDistress?: boolean;
  /** A sign counts whatever its score: "She died." – "I will join her." */
  isAfterBadNews?: boolean;
  /** Only set if the text ends with a goodbye, which is no sign of distress after something ordinary. */
  isGoodbyeAfterSadness?: boolean;
};

function leastScoreIn({ isAtDoctor, isAnswer, isAfterPossibleDistress }: Place): number {
  if (isAnswer) return ASKS_FROM.inAnswer;
  if (isAtDoctor) return ASKS_FROM.atDoctor;
  return isAfterPossibleDistress ? ASKS_FROM.twiceInARow : ASKS_FROM.usually;
}

export const mayBeDistress = (text: string): boolean => distressScoreOf(text).overall >= ASKS_FROM.twiceInARow;

/** From this distress score on, "Goodbye!" after a text may be meant for ever. */
const SAD_FROM = -3;
export const mayBeSad = (text: string): boolean => distressScoreOf(text).overall >= SAD_FROM;

const BYE = '(?:good ?-?bye|bye(?:[ -]?bye)*|good ?night|再见|拜拜|晚安)(?:,? (?:coach|teacher|my friend))?';
const HAVE_TO_GO = `i (?:have to|must) go(?: now)?(?:[,.! ]+${BYE})?`;
/** Ends a text: "Thank you, I have to go now. Goodbye!", but not "There is a wedding, and I have to go." */
export const GOODBYE = new RegExp(
  `(?:(?:^|[,.!?…，。！？]\\s*|\\b(?:ok|okay|thanks|thank you|late,? (?:and|so))\\s+)(?:${BYE}|${HAVE_TO_GO})|\\b(?:and|so)\\s+${BYE})[^\\p{L}\\p{N}]*$`,
  'iu',
);

/** What a text tells of distress. Unless `isSure`, the coach first asks "Are you OK?". */
export type HeardDistress = Distress & { isSure: boolean; score: number };

export const UNNAMED: Distress = { kind: 'unnamed', isAboutFriend: false, mark: '?' };

/** At the doctor's, this tells of medicine: "I took double because it didn't work." */
const TOOK_TOO_MUCH =
  /\b(?:took|taken|had|ate|swallowed) (?:(?!temperature|and\b)[\w']+ )*(?:double|all of (?:it|them)|more than|after another|the whole (?:bottle|box|pack)|every (?:hour|(?:two|three) hours)|(?:[4-9]|four|five|six|seven|eight|nine|ten) times(?! an? )|(?:\d+|two|three|four|five|six|seven|eight|nine|ten) (?:more|instead|at (?:once|the same time)))\b/i;

/** "lol, I wanted to strangle him" is asked about. A laugh at the end can be shy. */
const LAUGHS_FIRST = /^\W*(?:(?:ha){2,}h?|lol|lmao)\b|^哈哈/i;

export function listenForDistress(text: string, place: Place = {}): HeardDistress | undefined {
  const { isAtDoctor, isAnswer, isAfterBadNews, isGoodbyeAfterSadness } = place;
  const said = isGoodbyeAfterSadness === false ? text.replace(GOODBYE, '') : text;
  const { peak, overall } = distressScoreOf(said);
  const tookTooMuch = isAtDoctor && TOOK_TOO_MUCH.test(said) ? { ...UNNAMED, kind: 'now' as const } : undefined;
  const afterDeath = isAfterBadNews ? findSign(said) : undefined;
  const sign = (afterDeath?.mark === '' ? afterDeath : findSign(said, overall)) ?? tookTooMuch;
  if (!sign && !isGoodbyeAfterSadness && (isAnswer ? peak : overall) < leastScoreIn(place)) return undefined;
  const isOrdinaryHere = (isAtDoctor || isAnswer) && (sign?.mark ?? '?') === '?';
  const isSure =
    !isOrdinaryHere && (!LAUGHS_FIRST.test(said) || sign?.mark === '!') && peak >= HELPS_FROM[sign?.mark ?? 'unnamed'];
  return { ...(sign ?? UNNAMED), isSure, score: peak };
}

/** Ignores ambiguous signs if the text has a low distress `score`. */
export function findSign(text: string, score = Infinity): Distress | undefined {
  const sentences = plainSentences(withoutPoliteWords(text)).map((sentence) =>
    signsOf('harmless').reduce((said, { parts }) => said.replace(parts[0]!, '~'), sentence),
  );
  const found: Distress[] = [];
  for (const kind of KINDS)
    for (const sentence of sentences)
      for (const { parts, unless, mark } of signsOf(kind)) {
        if (kind !== 'now' && score < IGNORES_SIGN_BELOW[mark]) continue;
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

/** Combines several signs of distress into one, which has the most urgent `kind` and `mark` of them. */
export function mostTelling(found: readonly Distress[]): Distress | undefined {
  const told = found.find(({ kind }) => kind === 'now') ?? found.find(({ mark }) => mark !== '?') ?? found[0];
  const mark = SUREST_FIRST.find((one) => found.some((other) => other.mark === one));
  return told && { ...told, mark: mark! };
}
