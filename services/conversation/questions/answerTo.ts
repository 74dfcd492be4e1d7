import { asksAboutCoach, asksPermission, namesHelp, pointsBack, seeksApproval } from '../approval.ts';
import type { Message } from '../message.ts';
import { AT_DOCTOR, isAtWork, joinPhrases, type Phrase, type Scene, type Turn } from '../sceneSource.ts';
import { isSureAnswer, offersHelp, type Meaning } from '../understanding.ts';
import { isSameAnswer, sentencesIn } from '../words.ts';
import { answerQuestion, isFalseAlarm, IF_IT_CANT_WAIT, LEAST_CHANCE } from './answerQuestion.ts';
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
  const isSuggested = turn.answers.some((answer) => isSameAnswer(told, answer));
  const least = wantsHelp(scene, turn, heard) ? LEAST_CHANCE.request : LEAST_CHANCE.statement;
  const likely = told && !isSuggested ? answerQuestion(told, '', scene.id, isCareful, least) : undefined;
  const isAlarm = likely && namesHelp(likely) && !(asked && isFalseAlarm(asked, told, scene.id));
  const toTold = isAlarm || (!asked && !isSureAnswer(heard)) ? likely : undefined;
  const toAsked = asked ? answerQuestion(asked, told, scene.id, isCareful) : undefined;
  const helping = [toAsked, toTold].find((answer) => answer && namesHelp(answer));
  const said = `${told} ${asked}`.trim();
  const word = asked || !isSureAnswer(heard) ? meaningOf(said, scene, turn) : undefined;
  // "What does lost mean?" alone needs no help, but it does after "My daughter is gone."
  if (word?.isSure && (!helping || sentencesIn(said).length === 1)) return word.coachAnswer;
  // The scene's answer comes before the dictionary's: asked "What's spicy?", a waiter names dishes.
  return helping ?? (asked ? (toAsked ?? word?.coachAnswer) : toTold);
}

const DONT_KNOW: readonly Phrase[] = [
  { english: "Good question, but I don't know yet.", chinese: '好问题，不过我还不知道。' },
  { english: "I don't know that, either.", chinese: '这个我也不知道。' },
];
/** After "Can I …?" and "Is that okay?" */
const HARD_TO_SAY: readonly Phrase[] = [
  { english: "I'd have to think about that first.", chinese: '这个我得先想想。' },
  { english: "That's hard for me to say.", chinese: '这个我不太好说。' },
];
const NOT_SURE: Phrase = {
  english: "I'm not sure. Better ask somebody you trust.",
  chinese: '我说不准，最好问问你信任的人。',
};
const ASK_FIRST: Phrase = {
  english: "I'll ask first. Please wait until we know.",
  chinese: '我先去问问，问清楚之前请先等等。',
};
const NO_DOCTOR: Phrase = {
  english: 'I only play the doctor here, so please ask a real one.',
  chinese: '我只是在扮演医生，这个请问真正的医生。',
};

/** The coach's reply to a question that he can't answer. */
export function dontKnow(asked: string, scene: Scene, said: readonly string[], isAboutDanger: boolean): Phrase {
  if (scene.id === AT_DOCTOR && (isAboutDanger || pointsBack(asked)))
    return joinPhrases(NO_DOCTOR, isAboutDanger ? IF_IT_CANT_WAIT : undefined);
  if (isAtWork(scene)) return ASK_FIRST;
  if (isAboutDanger && !asksAboutCoach(asked)) return NOT_SURE;
  const ways = asksPermission(asked) || seeksApproval(asked) ? HARD_TO_SAY : DONT_KNOW;
  return ways.find(({ english }) => !said.includes(english)) ?? ways.at(-1)!;
}
