import { GOODBYE } from '../tone.ts';
import { burnsNow } from './dangers.ts';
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
  kind: (typeof KINDS)[number];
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

/** At the doctor's, this tells of medicine: "I took double because it didn't work." */
const TOOK_TOO_MUCH =
  /\b(?:took|taken|had|ate|swallowed) (?:(?!temperature|and\b)[\w']+ )*(?:double|all of (?:it|them)|more than|after another|the whole (?:bottle|box|pack)|every (?:hour|(?:two|three) hours)|(?:[4-9]|four|five|six|seven|eight|nine|ten) times(?! an? )|(?:\d+|two|three|four|five|six|seven|eight|nine|ten) (?:more|instead|at (?:once|the same time)))\b/i;
const TOO_MUCH_MEDICINE: Distress = { kind: 'now', isAboutFriend: false, mark: '' };

// One scale tells how much a message worries the coach. To show who helps costs nothing, and to stop a lesson is dear.

/** Who helps stands below the coach's reply (an aside), and the lesson goes on. */
const SHOWS_ASIDE_FROM = 1;
/** The coach also asks whether to go on. */
export const ASKS_FROM = 3;
/** The coach himself names who helps, and the lesson stops. */
export const HELPS_FROM = 4.5;

export type Place = {
  /** Patients talk about their blood, pain and medicine. */
  isPatient?: boolean;
  /** A text that fits the coach's question is hardly a cry for help. */
  isAnswer?: boolean;
};

export type Heard = {
  /** How much the text worries the coach by itself. */
  worry: number;
  sign?: Distress;
};

export function listen(text: string, { isPatient, isAnswer }: Place = {}): Heard {
  const told = text.replace(GOODBYE, '');
  if (!/[\p{L}\p{N}]/u.test(told)) return { worry: 0 };
  const sentences = withoutHarmless(told);
  const sign = findSign(sentences) ?? (isPatient && TOOK_TOO_MUCH.test(told) ? TOO_MUCH_MEDICINE : undefined);
  if (sign?.mark === '!') return { worry: Infinity, sign };
  let worry = distressScoreOf(told) + 2;
  if (sign?.mark === '') worry += 1;
  if (sign?.kind === 'now') worry += burnsNow(told) ? 5 : 1.5;
  if (told !== text) worry += 0.8; // the goodbye may be meant for ever
  const isFigureOfSpeech = !sign && sentences.some((sentence) => sentence.includes('~'));
  const isOwnIllness = isPatient && (!sign || sign.kind === 'now') && lastOf(told.toLowerCase(), SOMEBODY) < 0;
  if (isOwnIllness || (isAnswer && sign?.mark !== '') || isFigureOfSpeech) worry -= 1.5;
  if (sign?.mark !== '') return { worry, sign };
  // "I don't want to live." needs no second word, and any clear sign has an aside at least.
  const isDespair = sign.kind === 'despair' && worry >= ASKS_FROM;
  return { worry: Math.max(worry, isDespair ? HELPS_FROM : SHOWS_ASIDE_FROM), sign };
}

export const isHint = (worry: number): boolean => worry >= SHOWS_ASIDE_FROM;
export const mayBeDistress = (text: string): boolean => isHint(listen(text).worry);

/** What only sounds grave becomes "~": "I'm dying to see it." */
const withoutHarmless = (text: string): string[] =>
  plainSentences(withoutPoliteWords(text)).map((sentence) =>
    signsOf('harmless').reduce((said, { parts }) => said.replace(parts[0]!, '~'), sentence),
  );

function findSign(sentences: readonly string[]): Distress | undefined {
  const found: Distress[] = [];
  for (const kind of KINDS)
    for (const sentence of sentences)
      for (const { parts, unless, mark } of signsOf(kind)) {
        if (parts.some((part) => sentence.search(part) < 0)) continue;
        const matches = parts.map((part) => [...sentence.matchAll(part)][0]!);
        const start = Math.min(...matches.map(({ index }) => index));
        const end = Math.max(...matches.map((one) => one.index + one[0].length));
        if (unless && clauseAround(sentence, start, end).search(unless) >= 0) continue;
        found.push({ kind, isAboutFriend: isAboutFriend(kind, sentence, end), mark });
      }
  return mostTelling(found);
}

const SUREST_FIRST: readonly Mark[] = ['!', '', '?'];

/** Combines several signs of distress into one, which has the most urgent `kind` and `mark` of them. */
function mostTelling(found: readonly Distress[]): Distress | undefined {
  const told = found.find(({ kind }) => kind === 'now') ?? found.find(({ mark }) => mark !== '?') ?? found[0];
  const mark = SUREST_FIRST.find((one) => found.some((other) => other.mark === one));
  return told && { ...told, mark: mark! };
}
