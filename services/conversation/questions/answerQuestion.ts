import { join } from 'node:path';
import { AMBULANCE } from '../../../src/app/values/helplines.ts';
import { readLines } from '../../textLines.ts';
import { mayBeDistress } from '../distress/distress.ts';
import { hashAll, probabilitiesOf, type Option } from '../learning/choices.ts';
import { featuresIn } from '../learning/features.ts';
import { hashOf, readWeights } from '../learning/weights.ts';
import { sentencesIn } from '../words.ts';
import { asksPermission, isHeavy, namesHelp, pointsBack, seeksApproval } from '../approval.ts';
import { AT_DOCTOR } from '../sceneSource.ts';
import { readQuestions, type CoachAnswer } from './source.ts';

type ListedAnswer = {
  free: CoachAnswer;
  careful?: CoachAnswer;
  /** Made from a question, so that the answer can be reworded without learning anew. */
  seed: number;
};
type Reply = ListedAnswer | 'unknown' | 'no question';

type Choice = { answer: Reply; seeds: readonly number[] };

const answersFrom = (scene: number | 'anywhere'): ListedAnswer[] =>
  readQuestions(scene).flatMap(({ free, careful, questions }) =>
    free ? { free, careful, seed: hashOf(questions[0] ?? '') } : [],
  );
const answersAnywhere = answersFrom('anywhere');
const choicesByScene = new Map<number, Choice[]>();

function choicesIn(scene: number): Choice[] {
  const known = choicesByScene.get(scene);
  if (known) return known;
  const own = answersFrom(scene);
  const ownEnglish = new Set(own.map(({ free }) => free.english));
  const others = answersAnywhere.filter(({ free }) => !ownEnglish.has(free.english));
  const choices: Choice[] = [
    { answer: 'unknown', seeds: ['unknown', `${scene} unknown`].map(hashOf) },
    { answer: 'no question', seeds: ['none', `${scene} none`].map(hashOf) },
    ...[...own, ...others].map((answer) => ({ answer, seeds: [answer.seed] })),
  ];
  choicesByScene.set(scene, choices);
  return choices;
}

export const hashesOf = (text: string): number[] => hashAll(['', ...featuresIn(text)]);

export const answersTo = (featureHashes: readonly number[], scene: number): { answer: Reply; option: Option }[] =>
  choicesIn(scene).map(({ answer, seeds }) => ({
    answer,
    option: seeds.map((seed) => ({ seed, featureHashes })),
  }));

const weights = readWeights(readLines(join(import.meta.dirname, 'weights.txt')));

/** The coach gives an answer only if it fits what was said with at least this probability. */
export const LEAST_CHANCE = { request: 0.17, permission: 0.3, statement: 0.5, sure: 0.65 };

/** In place of "Call 120 now." where that is only a guess: "My neck is stiff from the computer." */
export const IF_IT_CANT_WAIT: CoachAnswer = {
  english: `If it's sudden or very bad, call ${AMBULANCE}.`,
  chinese: `要是来得突然，或者很严重，就打${AMBULANCE}。`,
};

/** The likeliest answer. A careful coach gives the likeliest with a careful text. `told` stood before the question. */
export function answerQuestion(
  asked: string,
  told: string,
  scene: number,
  isCareful: boolean,
  least = LEAST_CHANCE.request,
): CoachAnswer | undefined {
  const leastChance = Math.max(
    least,
    seeksApproval(asked) ? LEAST_CHANCE.statement : asksPermission(asked) ? LEAST_CHANCE.permission : 0,
  );
  const parts = new Set([asked, ...sentencesIn(asked), `${told} ${asked}`.trim()]);
  const answers = [...parts].flatMap((part) => chancesOf(part, scene)).filter(({ chance }) => chance >= leastChance);
  const isDoctorAsked = scene === AT_DOCTOR && pointsBack(asked);
  const isOrdinary = !isHeavy(`${told} ${asked}`);
  // Patients speak of a cough as of an emergency.
  const isCommon = scene === AT_DOCTOR && !mayBeDistress(`${told} ${asked}`);
  const leastUrgent = isCommon ? LEAST_CHANCE.sure : LEAST_CHANCE.statement;
  return answers
    .sort((one, other) => other.chance - one.chance)
    .map(({ answer, chance }) => {
      const said = isCareful || isDoctorAsked ? answer.careful : answer.free;
      if (chance >= leastUrgent || !said?.asksNothingNext || !said.english.includes(AMBULANCE)) return said;
      // Patients use heavy words for ordinary complaints, too. "If anybody ate wild mushrooms, …" stays.
      const isGuess = isOrdinary || (scene === AT_DOCTOR && !/\bif\b/i.test(said.english));
      return isGuess ? IF_IT_CANT_WAIT : said;
    })
    .find(Boolean);
}

/** Whether only half of the message sounds like an emergency: "My son can't wait any longer. Where's the toilet?" */
export const isFalseAlarm = (asked: string, told: string, scene: number): boolean =>
  scene !== AT_DOCTOR &&
  chancesOf(`${told} ${asked}`, scene).some(
    ({ answer, chance }) => chance >= LEAST_CHANCE.sure && !namesHelp(answer.free),
  ) &&
  !answerQuestion(told, '', scene, true, LEAST_CHANCE.sure);

function chancesOf(text: string, scene: number): { answer: ListedAnswer; chance: number }[] {
  const answers = answersTo(hashesOf(text), scene);
  const chances = probabilitiesOf(
    answers.map(({ option }) => option),
    weights,
  );
  return answers.flatMap(({ answer }, at) => (typeof answer === 'string' ? [] : [{ answer, chance: chances[at]! }]));
}
