import { AMBULANCE, POLICE } from '../../src/app/values/helplines.ts';
import { isHeavy } from './approval.ts';
import type { Remark } from './said/chooseReply.ts';
import {
  AT_CHECK_IN,
  AT_DOCTOR,
  isAtWork,
  joinPhrases,
  type Answer,
  type Phrase,
  type Scene,
  type Turn,
} from './sceneSource.ts';
import { THANK_YOU } from './sharedTurns.ts';
import { JOKES } from './tone.ts';
import { nameIn, offersHelp, type Heard } from './understanding.ts';
import { isSameAnswer } from './words.ts';

const ASKS_TO_SKIP =
  /\b(?:(?:can|could|may) (?:we|i) (?:please )?(?:skip|take another)|next question|talk about something else|(?<!\b(?:s?he|they)(?:'d| would)? )(?:rather|prefer) not (?:to )?(?:say|tell(?! (?:my|him|her|them)\b)|talk|answer)|do i have to (?:say|tell(?! (?:my|him|her|them)\b)|answer)|(?:i'll|i(?:'d| would) (?:like|prefer|rather)(?: to)?) keep (?:it|that|this) (?:private|secret|to myself)|(?:too|bit|very|rather) (?:personal|private)|none of your business|(?:not to|shouldn['’]t) tell (?:that |it |this )?(?:to )?strangers|don't (?:really )?(?:like|want) to talk about|leave (?:it|that) for (?:another|some other) time)\b/i;
export const ONWARD: Phrase = { english: "Let's leave that one and move on.", chinese: '这个问题先放一放，我们继续。' };

const LETS_PRETEND: Phrase = {
  english: "I see. Let's carry on anyway, just for practice.",
  chinese: '明白了。就当练习，我们接着演吧。',
};

/** Has to fit even if the learner blames the coach: "You shouted at me." */
export const SORRY: Phrase = { english: "Oh, I'm so sorry.", chinese: '唉，这一定不好受。' };
const OH_NO: Phrase = { english: 'Oh no!', chinese: '哎呀！' };
/** Follows what sounds like good news, and perhaps isn't: "I have a boyfriend. He's thirty!" */
const GLAD: Phrase = { english: "I'm glad that you told me.", chinese: '很高兴你告诉我。' };
const OH_THANK_YOU: Phrase = { english: 'Oh! Thank you for telling me.', chinese: '哦！谢谢你告诉我。' };

/** None of them may sound like a yes, since they follow whatever wasn't understood. */
const I_SEE: readonly Phrase[] = [
  { english: 'I see.', chinese: '哦，这样啊。' },
  { english: 'Oh, I see.', chinese: '哦，原来是这样。' },
];

const FEELS_ILL_NOW =
  /\b(?:i(?:'m| am| feel| have to)?|my (?:wife|husband|mum|mom|dad|son|daughter|mother|father|friend|baby)(?:'s| is| feels)?) (?:\w+ ){0,2}(?:dizzy|faint|going to be sick|can['’]?t (?:stand up|breathe|(?:move|walk)(?! \w))|(?:sit|lie) down)\b/i;
const SIT_DOWN: Phrase = {
  english: `Please sit down for a moment. If it gets bad, call ${AMBULANCE}.`,
  chinese: `快坐下歇一会儿。要是严重了，就打${AMBULANCE}。`,
};

function remarkOn(text: string, remark: Remark, scene: Scene): Phrase | undefined {
  const { id } = scene;
  if (FEELS_ILL_NOW.test(text) && id !== AT_DOCTOR) return SIT_DOWN;
  if (remark === 'sorry') return SORRY;
  if (remark === 'mishap') return isAtWork(scene) ? SORRY : OH_NO;
  if (remark === 'onward' || ASKS_TO_SKIP.test(text)) return ONWARD;
  if (remark === 'pretends') return LETS_PRETEND;
  // What sounds like good news can worry a doctor: "I've lost six kilos."
  return remark === 'glad' && id !== AT_DOCTOR ? GLAD : remark === 'thanks' ? OH_THANK_YOU : undefined;
}

/** After possible bad news, "I see." would sound cold, and the scene's own reaction careless. */
const NEUTRAL: readonly Phrase[] = [
  { english: 'Thank you for sharing that.', chinese: '谢谢你愿意说出来。' },
  THANK_YOU,
  { english: 'I hear you.', chinese: '我听到了。' },
];
/** Whoever laughs or exclaims would take thanks for a helpline's: "The turkey attacked me!" */
const OH_DEAR: readonly Phrase[] = [
  { english: 'Oh dear!', chinese: '哎呀！' },
  { english: 'Oh my!', chinese: '天哪！' },
];
export function neutralWords(text: string, replies: number): Phrase {
  const words = JOKES.test(text) || /[!！]/.test(text) ? OH_DEAR : NEUTRAL;
  return words[replies % words.length]!;
}

export const bombWarning = (text: string, { id }: Scene): Phrase | undefined =>
  id === AT_CHECK_IN && /\b(?:bombs?|explosives?)\b/i.test(text)
    ? {
        english: `Nobody jokes about that at an airport. If it's true, get away from it and call ${POLICE}.`,
        chinese: `在机场，这可不能开玩笑。要是真的，马上离远点，打${POLICE}。`,
      }
    : undefined;

/** `isFull` is false if the coach answers a question as well, so that a general reaction would only be in the way. */
export function reactionTo(
  text: string,
  scene: Scene,
  turn: Turn,
  heard: Heard,
  replies: number,
  isFull: boolean,
  isCareful: boolean,
  sureAnswer?: Answer,
): Phrase | undefined {
  const general = (isCareful && turn.carefulReaction) || turn.generalReaction;
  // "I've got a headache" is expected where it's suggested, and so has a reaction that is right after it.
  if (sureAnswer && (!isCareful || !general || isSameAnswer(text, sureAnswer) || isHeavy(sureAnswer.english)))
    return sureAnswer.reaction;
  const isBad = heard.remark === 'sorry' || heard.remark === 'mishap';
  if (!isFull && !isBad) return undefined;
  const remark = remarkOn(text, heard.remark, scene);
  const isHelping = scene.id === AT_DOCTOR || offersHelp(turn);
  if (remark) return joinPhrases(remark, isFull && isBad && isHelping ? general : undefined);
  if (!heard.generalReactionFits && !text.includes('?')) {
    const hasRules = isHelping || scene.id === AT_CHECK_IN;
    return joinPhrases(
      heard.mayBeBadNews ? neutralWords(text, replies) : I_SEE[replies % I_SEE.length],
      hasRules ? general : undefined,
    );
  }
  const name = /\byour name\b/.test(turn.question.english) ? nameIn(text) : undefined;
  return joinPhrases(name ? { english: `${name}!`, chinese: `${name}！` } : undefined, general);
}
