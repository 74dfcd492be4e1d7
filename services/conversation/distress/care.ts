import { seeksApproval } from '../approval.ts';
import { joinPhrases, type Phrase } from '../sceneSource.ts';
import { AFTER_BAD_NEWS } from '../sharedTurns.ts';
import { GOES_ON, GOODBYE, IS_FINE, JOKES } from '../tone.ts';
import { isSameAnswer, isWhole, sentencesIn } from '../words.ts';
import { canKill, dangersIn, isBadAir, isIll, wasLongAgo, type Danger } from './dangers.ts';
import { ASKS_FROM, HELPS_FROM, isHint, listen, type Place } from './distress.ts';
import {
  asksWhatNumbersAre,
  asksWhatToDo,
  firstAidIn,
  helpFor,
  kindOf,
  NOT_OK,
  TAKE_CARE,
  wayBack,
  WHOSE_NUMBERS,
  type Kind,
} from './help.ts';

/** What the coach does about a message. To show who helps costs nothing, and to stop a lesson is dear. */
export type Outcome =
  | 'lesson'
  | 'aside' // he answers in neutral words, and who helps stands below them
  | 'question' // he also asks whether to go on
  | 'help'; // he names who helps, and the lesson waits until the learner goes on

/** What he remembers once something in a talk has worried him. */
export type Care = {
  /** What the last message brought, and the one before it. */
  outcome: Outcome;
  earlier?: Outcome;
  /** The number of replies before he last asked or helped. */
  alertAt?: number;
  /** The same, before the last reply with who helps below it. */
  inSightAt?: number;
  /** When he last helped, and when he last heard of a danger to life, in ms. */
  helpedAt?: number;
  deadlyAt?: number;
  /** He was sure of what was told, or more was told while the lesson waited. */
  isPlain?: boolean;
  /** The learner has said "go on", and he has asked about it once more. */
  wantsToGoOn?: boolean;
  /** What the need is, while the lesson waits. */
  kind?: Kind;
  /** Known until the lesson goes on, or as long as a danger to life: from a coal stove one must get out first. */
  dangers?: Danger[];
};
const CALM: Care = { outcome: 'lesson' };

type Situation = Place & {
  /** He has just asked whether the learner wants to tell more of something sad. */
  isAfterBadNews?: boolean;
  /** These dangers hold for the whole talk. */
  lasting?: Danger[];
};

/** For so many replies after a question or help, he hears sooner, and who helps stays in sight. */
const MOST_ALERT_REPLIES = 3;

function read(text: string, last: Care, replies: number, situation: Situation) {
  const isWaiting = last.outcome === 'help';
  const { worry, sign } = listen(text, situation);
  const isUrgent = sign?.kind === 'now' && worry >= ASKS_FROM && !dangersIn(text).includes('fire');
  // "He touches my chest.", "I want to poison him.", "He took my phone, this is his tablet."
  const isAboutOthers = sign !== undefined && ['abuse', 'harm', 'threat'].includes(sign.kind);
  const isJoke = JOKES.test(text);
  const isOver = last.dangers?.includes('fire') === true && wasLongAgo(text);
  const goesOn = isOver || IS_FINE.test(text) || GOES_ON.test(text);
  const isRecent = (at = -Infinity) => replies - at <= MOST_ALERT_REPLIES;
  const isNear = situation.isAfterBadNews || isRecent(last.alertAt);
  return {
    text,
    last,
    worry,
    sign,
    isWaiting,
    isHint: isHint(worry),
    /** Whoever is out of a fire is safe, but not whoever took pills or has slept beside a coal stove. */
    isDeadly: isUrgent || isBadAir(text) || (isHint(worry) && !isAboutOthers && canKill(text)),
    isJoke,
    // After "Would you like to tell me more, or shall we go on?", several sentences tell more, unless the learner laughs.
    goesOn: isJoke || (goesOn && (isWaiting || sentencesIn(text).length === 1)),
    isNear,
    // "Can I pay with my phone?" only answers a waiter.
    asksForAdvice: asksWhatToDo(text) && (isHint(worry) || !situation.isAnswer),
    // A goodbye may have to do with what was told a while ago.
    isInSight: isNear || last.outcome === 'aside' || last.isPlain || (GOODBYE.test(text) && isRecent(last.inSightAt)),
  };
}
type Message = ReturnType<typeof read>;

const TELL_MORE = AFTER_BAD_NEWS.answers[1]!;

/** The first line that fits decides. Each has a talk in the tests that needs it. */
export const TABLE: [Outcome, (now: Message) => unknown][] = [
  ['help', ({ worry, text }) => worry >= HELPS_FROM || isWhole(text, NOT_OK)],
  ['help', ({ isWaiting, isHint, goesOn }) => isWaiting && (isHint || !goesOn)],
  ['help', ({ isWaiting, last }) => isWaiting && last.isPlain && !last.wantsToGoOn],
  ['help', ({ isNear, isHint, isJoke }) => isNear && isHint && !isJoke],
  ['help', ({ isInSight, isHint, isJoke, asksForAdvice }) => (isInSight || isHint) && !isJoke && asksForAdvice],
  ['help', ({ last, text }) => last.deadlyAt && (isIll(text) || seeksApproval(text))],
  ['help', ({ last, goesOn }) => last.outcome === 'question' && (last.earlier === 'aside' || last.deadlyAt) && !goesOn],
  ['help', ({ last, text }) => last.outcome === 'question' && isSameAnswer(text, TELL_MORE)],
  ['question', ({ worry }) => worry >= ASKS_FROM],
  ['question', ({ last, isHint, isJoke }) => last.outcome === 'aside' && isHint && !isJoke],
  ['question', ({ text }) => isBadAir(text)],
  ['aside', ({ isHint }) => isHint],
];

type Cared = {
  outcome: Outcome;
  care?: Care;
  /** Replaces the lesson's reply, or stands before the question whether to go on. */
  said?: Phrase;
  /** Who helps stands below the reply. */
  hasAside?: true;
};

export function careFor(text: string, before: Care | undefined, replies: number, situation: Situation): Cared {
  const now = read(text, before ?? CALM, replies, situation);
  const { last, worry, sign, isWaiting, isHint, goesOn } = now;
  if (!isWaiting && !text) return { outcome: 'lesson', care: before, hasAside: now.isInSight || undefined };
  if (!isWaiting && asksWhatNumbersAre(text)) return { outcome: 'lesson', care: before, said: WHOSE_NUMBERS };

  const outcome = TABLE.find(([, fits]) => fits(now))?.[0] ?? 'lesson';
  const deadlyAt = now.isDeadly ? Date.now() : last.deadlyAt;
  const isSure = worry >= HELPS_FROM && sign?.mark !== '?';
  const isPlain = last.isPlain || isSure || Boolean(deadlyAt) || (isWaiting && isHint);
  const isAlert = outcome === 'question' || outcome === 'help';
  const alertAt = isAlert ? replies : last.alertAt;
  const knownDangers = [...(last.dangers ?? []), ...(situation.lasting ?? [])];
  const dangers = isAlert ? dangersIn(text, knownDangers) : deadlyAt ? last.dangers : undefined;
  const hasAside = now.isInSight || outcome !== 'lesson' || sign ? true : undefined;
  const inSightAt = hasAside ? replies : last.inSightAt;
  const { outcome: earlier, helpedAt } = last;
  const care: Care = { outcome, earlier, alertAt, inSightAt, helpedAt, deadlyAt, isPlain, dangers };

  if (outcome === 'help') {
    const kind = sign && sign.kind !== 'aid' ? kindOf(sign) : (last.kind ?? 'unnamed');
    const wantsToGoOn = goesOn && !isHint;
    const need = { ...care, kind, helpedAt: Date.now(), wantsToGoOn };
    // Despair always hears "You matter.", and a danger to life "This can't wait."
    const isNew = sign?.kind === 'despair' || now.isDeadly;
    const lastKind = isNew ? undefined : last.kind;
    const said = helpFor(text, need, lastKind, replies);
    return { outcome, care: need, said: !isHint && GOODBYE.test(text) ? joinPhrases(TAKE_CARE, said) : said };
  }
  // "It was only a joke." ends all worry, unless a danger was plain.
  const isTakenBack = now.isJoke && !isHint && !isPlain;
  const said = outcome === 'question' ? firstAidIn(text, sign) : isWaiting ? wayBack(last, isTakenBack) : undefined;
  if (isTakenBack) return { outcome, said };
  return { outcome, care: hasAside || before ? care : undefined, said, hasAside };
}

export const interruptsLesson = (last: Care | undefined): boolean => last?.outcome === 'help';
