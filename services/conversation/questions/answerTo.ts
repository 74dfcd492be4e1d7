import { asksJudgement, namesHelp, seeksApproval } from '../approval.ts';
import type { Message } from '../message.ts';
import { AT_DOCTOR, isAtWork, SERVING_CUSTOMERS, type Phrase, type Scene, type Turn } from '../sceneSource.ts';
import { invitesQuestions, offersHelp, type Meaning } from '../understanding.ts';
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

const WILL_FIND_OUT: Phrase = { english: "I'll find that out for you.", chinese: '这个我帮您问清楚。' };

const WILL_ASK_TOO: Phrase = { english: "I'll ask about that, too.", chinese: '这个我也去问问。' };

const NOT_LEARNED: Phrase = {
  english: "I'm only a practice program, and I haven't learned that yet.",
  chinese: '我只是个陪练程序，这个还没学过。',
};
/** After "Do you know …?" and "Do you like …?" */
const ONLY_HEARD: Phrase = {
  english: "I'm a program, so I only know that from what people tell me.",
  chinese: '我是个程序，这些都是听别人说的。',
};
const NO_IDEA: Phrase = { english: "I don't know that, I'm afraid.", chinese: '这个我也不知道。' };
/** After "Cool, right?", whatever that was. */
const CANT_JUDGE: Phrase = { english: "I can't judge that from here.", chinese: '这个我在这儿判断不了。' };
const NOT_FOR_ME: Phrase = {
  english: "That's not for me to say. If you aren't sure, ask somebody you trust.",
  chinese: '这个我说了不算。拿不准的话，问问你信任的人。',
};
const NOT_FOR_ME_EITHER: Phrase = {
  english: "I can't decide that, either. I'm only a practice program.",
  chinese: '这个我也做不了主，我只是个陪练程序。',
};
const NO_DOCTOR: Phrase = {
  english: 'I only play the doctor here, so please ask a real one. If it ever gets very bad, call 120 at once.',
  chinese: '我只是在扮演医生，这个请问真正的医生。要是情况严重，马上打120。',
};

/** The coach's reply to a question that he can't answer. He says who can, once. */
export function dontKnow(asked: string, scene: Scene, turn: Turn, said: readonly string[]): Phrase {
  if (scene.id === AT_DOCTOR) return NO_DOCTOR;
  const isJudgement = asksJudgement(asked);
  if (!isJudgement && seeksApproval(asked)) return CANT_JUDGE;
  const ways = isJudgement
    ? [NOT_FOR_ME, NOT_FOR_ME_EITHER]
    : invitesQuestions(turn) || SERVING_CUSTOMERS.includes(scene.id)
      ? [WILL_FIND_OUT, WILL_ASK_TOO]
      : [/\byou (?:\w+ )?(?:know|like|heard?|play|enjoy|prefer)\b/i.test(asked) ? ONLY_HEARD : NOT_LEARNED, NO_IDEA];
  return ways.find(({ english }) => !said.includes(english)) ?? ways.at(-1)!;
}
