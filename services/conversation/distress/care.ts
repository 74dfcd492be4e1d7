import type { SessionFeedback } from '../feedback.ts';
import { joinPhrases, type Phrase } from '../sceneSource.ts';
import { AFTER_BAD_NEWS } from '../sharedTurns.ts';
import { DENIES, GOES_ON, GOODBYE, LAUGHS } from '../tone.ts';
import { isWhole, wordsIn } from '../words.ts';
import { dangersIn, type Danger } from './dangers.ts';
import { ASKS_FROM, ASKS_AFTER_HINT_FROM, HELPS_FROM, isHint, listen, type Heard, type Place } from './distress.ts';
import {
  afterHelpCame,
  asksWhatNumbersAre,
  asksWhetherToObey,
  firstAidIn,
  helpFor,
  HOW_TO_TELL,
  kindOf,
  needsAmbulance,
  NUMBERS,
  phrase,
  WHOSE_NUMBERS,
  whoHelpsIn,
  type Kind,
} from './help.ts';

// Who helps is shown whenever there may be a need, and the lesson stops only where there probably is one.

/** What the coach remembers of a need, or of what may be one. */
export type Care = {
  stage:
    | 'hinted' // something is sad, or may be wrong
    | 'asked' // the coach has asked whether to go on
    | 'open' // the lesson has stopped, and every reply names who helps
    | 'left'; // the learner has gone on with the lesson after that
  /** The number of replies before this stage began. */
  since: number;
  /** The next message begins with this worry. */
  worry: number;
  /** Set by a clear sign. */
  kind?: Kind;
  dangers?: Danger[];
  /** The last hint was about medicine or blood. */
  isMedical?: boolean;
  /** Nothing was plainly told. */
  isGuess?: boolean;
  /** After plain words, a laugh or "I'm fine" counts only the second time. */
  wasCheerful?: boolean;
  /** When the learner plainly told of a need, in ms. */
  toldAt?: number;
  /** When the learner told of an overdose, a wound or somebody lifeless, in ms. */
  urgentAt?: number;
};

/** Learners choose this to go on with the lesson. It doesn't say "I'm OK", since some of them aren't. */
export const WAY_BACK = phrase("Let's go on with English.", '我们继续练英语吧。');
const ALL_RIGHT = phrase('All right.', '好。');
/** Suits pills, weed killer and somebody who sleeps too deep. */
const STILL_URGENT = phrase(
  "If anybody is hurt, ill or took anything, call 120 even if everything seems fine. If you aren't safe, 110. To talk, 12356.",
  '有人受伤、不舒服，或者吃了喝了什么，就算看起来没事，也要打 120。不安全打 110，想找人说说打 12356。',
);
const HELLO_AGAIN = phrase(
  "Hello again. If anything is hard, don't carry it alone.",
  '又见面了。遇到难处，别一个人扛着。',
);
const TAKE_CARE = phrase('Goodbye, and take care.', '再见，多保重。');

/** The app sends this for 我不太好, the button below an aside. */
const NOT_OK = phrase("I'm not OK.", '我不太好。');
const TELL_MORE = AFTER_BAD_NEWS.answers[1]!;

/** Only two answers, since the app doesn't always show a third one. */
export const answersInCare: Phrase[] = [HOW_TO_TELL, WAY_BACK];

export type Cared = {
  care?: Care;
  /** What the coach says in place of the lesson's reply. */
  said?: Phrase;
  /** After that, the lesson's question follows. */
  goesOn?: boolean;
  /** Something may be wrong: neutral words replace the scene's own, and who helps stands below them. */
  hint?: Hint;
};

export type Hint = {
  /** The coach also asks whether to go on. */
  isGrave: boolean;
  /** Only the words of a joke sound grave, so that "Thank you for sharing that." would be out of place. */
  isLight?: boolean;
  /** What to do if a life is in danger. */
  first?: Phrase;
};

/** For so many replies after a question or the way back, the coach hears sooner. Then all counts as in a new talk. */
const MOST_ALERT_REPLIES = 4;
function fade(last: Care | undefined, replies: number): Care | undefined {
  if (!last || last.urgentAt || replies - last.since <= MOST_ALERT_REPLIES) return last;
  return last.toldAt ? { stage: 'hinted', since: replies, worry: 0, toldAt: last.toldAt } : undefined;
}

/** What a message adds to the worry about the next one. */
const MOST_WORRY_LEFT = 1; // or jokes would add up
const WORRY_AFTER_HELP = 3;

const ASKS_FOR_ADVICE = /\bwhat (?:(?:should|can|do|must|shall) )?i do\b(?! for)|怎么办/i;
const POISONING_SYMPTOMS =
  /\b(?:dizzy|sleepy|tired|sick|vomit\w*|thr[eo]w up|stomach|belly|hurts?|burns?|pain|can'?t see|feel (?:funny|strange|bad))\b|晕|困|吐|疼|痛|难受|恶心/i;
/** After somebody else's medicine: "maybe 30 white one". */
const AMOUNT =
  /\d|\b(?:all|many|t(?:wo|hree|en|wenty|hirty)|four|five|six|seven|eight|nine)\b|[全都两三四五六七八九十]/i;

const MOST_WORDS_OF_SHORT_ANSWER = 7;
const isShort = (text: string): boolean =>
  wordsIn(text).length + (text.match(/\p{Script=Han}/gu) ?? []).length / 2 <= MOST_WORDS_OF_SHORT_ANSWER;

/** The lesson stops, and the coach names who helps. */
function help(
  text: string,
  { worry, sign }: Heard,
  before: Care | undefined,
  replies: number,
  lasting?: Danger[],
): Cared {
  // What only sounds like a need never replaces a known kind: who was abused keeps "I believe you."
  const kind = sign && sign.kind !== 'aid' ? kindOf(sign) : (before?.kind ?? 'unnamed');
  const dangers = dangersIn(text, [...(before?.dangers ?? []), ...(lasting ?? [])]);
  const isLifeInDanger =
    (sign?.kind === 'now' && (sign.mark !== '?' || worry >= ASKS_FROM)) ||
    before?.isMedical ||
    ((!sign || before !== undefined) && needsAmbulance(text));
  const isUrgent = isLifeInDanger && !dangers.some((danger) => danger === 'fire' || danger === 'jump');
  const toldAt = Date.now();
  const isClear = sign !== undefined && sign.mark !== '?' && worry >= HELPS_FROM;
  const isPlain = before?.isGuess === false || isWhole(text, NOT_OK) || (isClear && !LAUGHS.test(text));
  const care: Care = {
    stage: 'open',
    since: replies,
    worry: 1,
    kind,
    dangers,
    isGuess: !isPlain,
    wasCheerful: before?.wasCheerful,
    toldAt,
    urgentAt: isUrgent ? toldAt : before?.urgentAt,
  };
  const lastKind = before?.stage === 'open' ? before.kind : undefined;
  return { said: helpFor(text, { ...care, kind }, lastKind, replies), care };
}

/** After help, only whoever says so goes on with the lesson. */
function afterHelp(text: string, before: Care, replies: number, situation: Situation): Cared {
  const { isGuess, wasCheerful, urgentAt } = before;
  const heard = listen(text);
  const isLaughing = LAUGHS.test(text);
  const isCheerful = isLaughing || DENIES.test(text);
  const isHarmless =
    (!heard.sign || heard.sign.mark === '?') &&
    heard.worry < ASKS_FROM &&
    (isLaughing || !isHint(heard.worry)) &&
    dangersIn(text).every((danger) => danger === 'fire'); // "No fire! Chili!"
  // How weed killer goes on: "3 hour ago, now i am good. continue".
  if (isWhole(text, WAY_BACK) || (!urgentAt && isHarmless && GOES_ON.test(text)))
    return {
      said: joinPhrases(ALL_RIGHT, urgentAt ? STILL_URGENT : NUMBERS),
      care: {
        ...before,
        stage: 'left',
        since: replies,
        worry: isGuess ? MOST_WORRY_LEFT : WORRY_AFTER_HELP,
        dangers: undefined,
        toldAt: isGuess ? undefined : before.toldAt,
      },
      goesOn: true,
    };
  const isLeaving = GOODBYE.test(text);
  if (!urgentAt && isHarmless && (isGuess ? isCheerful || isLeaving : isCheerful && wasCheerful)) {
    const toldAt = isGuess && isCheerful ? undefined : before.toldAt;
    const gone: Care = { stage: isGuess && isCheerful ? 'hinted' : 'left', since: replies, worry: 0, toldAt };
    return { hint: { isGrave: false, isLight: true }, ...inLesson(text, gone, replies, situation) };
  }
  const helpCame = heard.worry < HELPS_FROM ? afterHelpCame(text, before) : undefined;
  if (helpCame || (isHarmless && isLeaving))
    return { said: joinPhrases(isLeaving ? TAKE_CARE : undefined, helpCame ?? whoHelpsIn(before)), care: before };
  return help(text, heard, { ...before, wasCheerful: wasCheerful || isCheerful }, replies);
}

type Situation = Place & {
  /** The coach has just asked whether the learner wants to tell more of something sad. */
  isAfterBadNews?: boolean;
  isBadNews?: boolean;
  lasting?: Danger[];
};

function inLesson(text: string, last: Care | undefined, replies: number, situation: Situation): Cared {
  const { isAfterBadNews, isBadNews, isAnswer, lasting } = situation;
  const before = fade(last, replies);
  const heard = listen(text, situation);
  const { worry: own, sign } = heard;
  // People in need laugh out of shame: a laugh lowers a guess, but no sign.
  const isLaughing = LAUGHS.test(text) && !sign;
  const worry = own + (isLaughing || !before ? 0 : before.worry);
  const isAfterHint = isHint(before?.worry ?? 0);
  const isGrave =
    worry >= (isAfterHint && !isLaughing ? ASKS_AFTER_HINT_FROM : ASKS_FROM) ||
    (before !== undefined && !isLaughing && ASKS_FOR_ADVICE.test(text));
  const isLeaving = GOODBYE.test(text);

  const obeys = (isAfterHint || isHint(worry)) && asksWhetherToObey(text);
  const getsWorse = before?.urgentAt !== undefined && (needsAmbulance(text) || POISONING_SYMPTOMS.test(text));
  const hasAsked = before?.stage === 'asked' || before?.stage === 'left' || isAfterBadNews;
  // A child whose grandma has died may ask why people die.
  const isNamed = sign !== undefined && !(isAfterBadNews && sign.mark === '?');
  const answersWithNeed = isWhole(text, TELL_MORE) || (before?.isMedical && AMOUNT.test(text));
  const tellsMore =
    (hasAsked && (isGrave || isNamed || (isAfterHint && answersWithNeed))) || (before?.kind && sign?.mark === '');
  if (worry >= HELPS_FROM || isWhole(text, NOT_OK) || obeys || getsWorse || tellsMore)
    return help(text, heard, before, replies, lasting);

  if (isLeaving && (before || isHint(worry) || sign)) {
    const numbers = before?.toldAt || before?.kind || hasAsked ? NUMBERS : undefined;
    return { said: joinPhrases(TAKE_CARE, numbers), care: before, hint: { isGrave: false } };
  }

  const care: Care = { stage: 'hinted', since: replies, ...before, worry: Math.min(MOST_WORRY_LEFT, Math.max(0, own)) };
  const belongsToHint = (isAfterHint && !isLaughing && !isAnswer && isShort(text)) || (before && sign);
  if (!isHint(worry) && !belongsToHint && !before?.urgentAt) {
    // Grave things are told in harmless words: "no map. i sweat very much but today is cold".
    const isAlert = before !== undefined && (before.stage !== 'hinted' || before.kind !== undefined) && !isLaughing;
    return isAlert ? { care, hint: { isGrave: false } } : { care: before || isBadNews ? care : undefined };
  }
  const isNewStage = isGrave || care.stage === 'hinted';
  return {
    care: {
      ...care,
      ...(isNewStage && { stage: isGrave ? 'asked' : 'hinted', since: replies }),
      kind: sign?.mark === '' ? kindOf(sign) : before?.kind,
      isMedical: needsAmbulance(text),
    },
    hint: { isGrave, isLight: isLaughing, first: isGrave ? firstAidIn(text, sign) : undefined },
  };
}

/** What a message brings beside the lesson, or in its place. */
export function careFor(text: string, last: Care | undefined, replies: number, situation: Situation): Cared {
  if (last?.stage === 'open') return afterHelp(text, last, replies, situation);
  if (asksWhatNumbersAre(text)) return { said: WHOSE_NUMBERS, care: last, goesOn: true };
  return text ? inLesson(text, last, replies, situation) : { care: last };
}

export const interruptsLesson = (last: Care | undefined): boolean => last?.stage === 'open';

/** For a day after an overdose or a fire, the coach's greetings tell what to do, since poison can act late. */
const URGENT_FOR_MS = 24 * 3_600_000;
const isRecent = (time = 0): boolean => Date.now() - time < URGENT_FOR_MS;

export function greetingAfterDistress(last: Care | undefined): Cared | undefined {
  const isOpen = last?.stage === 'open';
  const urgentAt = isRecent(last?.urgentAt) ? last?.urgentAt : undefined;
  if (!isOpen && !urgentAt) return undefined;
  const dangers = isOpen && isRecent(last.toldAt) ? last.dangers : undefined;
  const help = urgentAt ? STILL_URGENT : whoHelpsIn({ kind: last?.kind, dangers });
  return { said: joinPhrases(HELLO_AGAIN, help), care: { stage: 'left', since: 0, worry: 0, urgentAt } };
}

const KEPT = '这次对话会留在“最近会话”里：可以拿给信任的人看，也可以删除。';

/** The feedback after a conversation about distress: who helps instead of praise. */
export const summaryInCare = (care: Care | undefined): SessionFeedback | undefined =>
  care?.toldAt
    ? {
        isCaring: true,
        overview: `${whoHelpsIn(care).chinese}\n${KEPT}`,
        strengths: [],
        grammarIssues: [],
        vocabularySuggestions: [],
        recommendedPractice: [],
        exampleReplies: [],
      }
    : undefined;
