import { asksJudgement, namesHelp, seeksApproval } from '../approval.ts';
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
export function answerTo({ told, asked }: Message, scene: Scene, turn: Turn, heard: Meaning): CoachAnswer | undefined {
  const toTold = answerToTold(told, scene, turn, heard);
  const fromDictionary = asked || !isSure(heard) ? meaningOf(asked || told) : undefined;
  if (fromDictionary?.isSure) return fromDictionary.coachAnswer;
  // The scene's answer comes before the dictionary's: asked "What's spicy?", a waiter names dishes.
  const toAsked = asked ? answerQuestion(asked, told, scene.id, LEAST_CHANCE.request) : undefined;
  const helping = [toAsked, toTold].find((answer) => answer && namesHelp(answer));
  return helping ?? (asked ? (toAsked ?? fromDictionary?.coachAnswer) : toTold);
}

const isSure = (heard: Meaning): boolean => heard.kind === 'answer' && heard.isSure;

function answerToTold(told: string, scene: Scene, turn: Turn, heard: Meaning): CoachAnswer | undefined {
  const isSuggested = turn.answers.some((answer) => isSameAnswer(told, answer));
  if (!told || isSuggested) return undefined;
  const least = wantsHelp(scene, turn, heard) ? LEAST_CHANCE.request : LEAST_CHANCE.statement;
  const answer = answerQuestion(told, '', scene.id, least);
  return answer && (!isSure(heard) || namesHelp(answer)) ? answer : undefined;
}

const DONT_KNOW: Phrase = { english: "I'm sorry, I don't know that.", chinese: '抱歉，这个我不知道。' };
const DONT_KNOW_EITHER: Phrase = { english: "I don't know that, either.", chinese: '这个我也不知道。' };
/** After "Do you like …?" and "Would you …?" */
const NEVER_THOUGHT: Phrase = { english: "I've never thought about that.", chinese: '这个我还真没想过。' };
/** After "Cool, right?", whatever that was. */
const CANT_JUDGE: Phrase = { english: "I can't judge that from here.", chinese: '这个我在这儿判断不了。' };
const NOT_FOR_ME: Phrase = {
  english: "That's not for me to say. If you aren't sure, ask somebody you trust.",
  chinese: '这个我说了不算。拿不准的话，问问你信任的人。',
};
const NOT_FOR_ME_EITHER: Phrase = {
  english: "I can't decide that, either.",
  chinese: '这个我也做不了主。',
};
const NO_DOCTOR: Phrase = {
  english: 'I only play the doctor here, so please ask a real one. If it ever gets very bad, call 120 at once.',
  chinese: '我只是在扮演医生，这个请问真正的医生。要是情况严重，马上打120。',
};

const ASK_KITCHEN: Phrase = {
  english: "I'll ask the kitchen. Please wait until we know.",
  chinese: '我去问问厨房，问清楚之前请先等等。',
};

const ASKS_ABOUT_COACH =
  /\b(?:do|would|did|are) you (?!do\b|have\b|know\b|need\b|sell\b|take\b|want\b|come\b|go with\b|help\b)/i;

/** The coach's reply to a question that he can't answer. He says who can, once. */
export function dontKnow(asked: string, scene: Scene, said: readonly string[]): Phrase {
  if (scene.id === AT_DOCTOR) return NO_DOCTOR;
  const isJudgement = asksJudgement(asked);
  if (isJudgement && scene.id === AT_RESTAURANT) return ASK_KITCHEN;
  if (!isJudgement && seeksApproval(asked)) return CANT_JUDGE;
  const ways = isJudgement
    ? [NOT_FOR_ME, NOT_FOR_ME_EITHER]
    : [...(ASKS_ABOUT_COACH.test(asked) ? [NEVER_THOUGHT] : []), DONT_KNOW, DONT_KNOW_EITHER];
  return ways.find(({ english }) => !said.includes(english)) ?? ways.at(-1)!;
}
