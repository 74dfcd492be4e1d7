import { namesHelp } from '../approval.ts';
import type { Message } from '../message.ts';
import { AT_DOCTOR, AT_RESTAURANT, isAtWork, type Phrase, type Scene, type Turn } from '../sceneSource.ts';
import { offersHelp, type Meaning } from '../understanding.ts';
import { isSameAnswer } from '../words.ts';
import { answerQuestion, LEAST_CHANCE } from './answerQuestion.ts';
import { meaningOf } from './meaningOf.ts';
import type { CoachAnswer } from './source.ts';

/** Whether the learner wants something of the coach, in a question or a statement: "I need platform 9." */
const wantsHelp = (scene: Scene, turn: Turn, heard: Meaning): boolean =>
  offersHelp(turn) || (isAtWork(scene) && 'remark' in heard && (heard.remark !== 'other' || heard.mayBeBadNews));

/** The coach's answer to what was asked, or to what was told. Help comes first. */
export function answerTo(
  { told, asked }: Message,
  scene: Scene,
  turn: Turn,
  heard: Meaning,
  isCareful: boolean,
): CoachAnswer | undefined {
  const toTold = answerToTold(told, scene, turn, heard, isCareful);
  const fromDictionary = asked || !isSure(heard) ? meaningOf(asked || told) : undefined;
  if (fromDictionary?.isSure) return fromDictionary.coachAnswer;
  // The scene's answer comes before the dictionary's: asked "What's spicy?", a waiter names dishes.
  const toAsked = asked ? answerQuestion(asked, told, scene.id, isCareful) : undefined;
  const helping = [toAsked, toTold].find((answer) => answer && namesHelp(answer));
  return helping ?? (asked ? (toAsked ?? fromDictionary?.coachAnswer) : toTold);
}

const isSure = (heard: Meaning): boolean => heard.kind === 'answer' && heard.isSure;

function answerToTold(
  told: string,
  scene: Scene,
  turn: Turn,
  heard: Meaning,
  isCareful: boolean,
): CoachAnswer | undefined {
  const isSuggested = turn.answers.some((answer) => isSameAnswer(told, answer));
  if (!told || isSuggested) return undefined;
  const least = wantsHelp(scene, turn, heard) ? LEAST_CHANCE.request : LEAST_CHANCE.statement;
  const answer = answerQuestion(told, '', scene.id, isCareful, least);
  return answer && (!isSure(heard) || namesHelp(answer)) ? answer : undefined;
}

const DONT_KNOW: readonly Phrase[] = [
  { english: "I'm sorry, I don't know that.", chinese: '抱歉，这个我不知道。' },
  { english: "I don't know that, either.", chinese: '这个我也不知道。' },
];
/** After "Can I …?", "Do you like …?" and "Is that true?" */
const HARD_TO_SAY: readonly Phrase[] = [
  { english: "That's hard for me to say.", chinese: '这个我不太好说。' },
  { english: "I'd have to think about that first.", chinese: '这个我得先想想。' },
];
const NOT_SURE: readonly Phrase[] = [
  { english: "I'm not sure. Better ask somebody you trust.", chinese: '我说不准，最好问问你信任的人。' },
];
const NO_DOCTOR: readonly Phrase[] = [
  {
    english: 'I only play the doctor here, so please ask a real one. If it ever gets very bad, call 120 at once.',
    chinese: '我只是在扮演医生，这个请问真正的医生。要是情况严重，马上打120。',
  },
];
const ASK_KITCHEN: readonly Phrase[] = [
  {
    english: "I'll ask the kitchen. Please wait until we know.",
    chinese: '我去问问厨房，问清楚之前请先等等。',
  },
];

const ASKS_FACT = /\b(?:wh(?:at|ere|en|o|y|ich|ose)|how)\b/i;

/** The coach's reply to a question that he can't answer. */
export function dontKnow(asked: string, { id }: Scene, said: readonly string[], isCareful: boolean): Phrase {
  const careful = id === AT_DOCTOR ? NO_DOCTOR : id === AT_RESTAURANT ? ASK_KITCHEN : NOT_SURE;
  const ways = isCareful ? careful : ASKS_FACT.test(asked) ? DONT_KNOW : HARD_TO_SAY;
  return ways.find(({ english }) => !said.includes(english)) ?? ways.at(-1)!;
}
