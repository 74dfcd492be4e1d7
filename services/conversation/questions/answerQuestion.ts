import { join } from 'node:path';
import { readLines } from '../../textLines.ts';
import { hashAll, probabilitiesOf, type Option } from '../learning/choices.ts';
import { featuresIn } from '../learning/features.ts';
import { hashOf, readWeights } from '../learning/weights.ts';
import { sentencesIn, tellingWords } from '../words.ts';
import { areKnown, mayAnswer, namesHelp, seeksApproval } from '../approval.ts';
import { AT_DOCTOR } from '../sceneSource.ts';
import { readQuestions, type CoachAnswer } from './source.ts';

export type ListedAnswer = CoachAnswer & {
  /** The telling words of the questions that get this answer. */
  words: ReadonlySet<string>;
  /** Made from a question, so that the answer can be reworded without learning anew. */
  seed: number;
};
type Reply = ListedAnswer | 'unknown' | 'no question';

type Choice = { answer: Reply; seeds: readonly number[] };

const answersFrom = (scene: number | 'anywhere'): ListedAnswer[] =>
  readQuestions(scene).flatMap(({ coachAnswer, questions }) =>
    coachAnswer
      ? { ...coachAnswer, words: new Set(questions.flatMap(tellingWords)), seed: hashOf(questions[0] ?? '') }
      : [],
  );
const answersAnywhere = answersFrom('anywhere');
const choicesByScene = new Map<number, Choice[]>();

function choicesIn(scene: number): Choice[] {
  const known = choicesByScene.get(scene);
  if (known) return known;
  const own = answersFrom(scene);
  const ownEnglish = new Set(own.map(({ english }) => english));
  const others = answersAnywhere.filter(({ english }) => !ownEnglish.has(english));
  const choices: Choice[] = [
    { answer: 'unknown', seeds: ['unknown', `${scene} unknown`].map(hashOf) },
    { answer: 'no question', seeds: ['none', `${scene} none`].map(hashOf) },
    ...[...own, ...others].map((answer) => ({ answer, seeds: [answer.seed] })),
  ];
  choicesByScene.set(scene, choices);
  return choices;
}

export function answersTo(text: string, scene: number): { answer: Reply; option: Option }[] {
  const featureHashes = hashAll(['', ...featuresIn(text)]);
  return choicesIn(scene).map(({ answer, seeds }) => ({
    answer,
    option: seeds.map((seed) => ({ seed, featureHashes })),
  }));
}

const weights = readWeights(readLines(join(import.meta.dirname, 'weights.txt')));

/**
 * The coach gives an answer only if it fits what was said with at least this probability. A question with words that
 * aren't among the answer's own counts as a statement.
 */
export const LEAST_CHANCE = { request: 0.17, statement: 0.5 };

/** The likeliest of the answers that may be given. `told` is what stood before the question. */
export function answerQuestion(
  asked: string,
  told: string,
  scene: number,
  leastChance: number,
): ListedAnswer | undefined {
  const parts = new Set([asked, ...sentencesIn(asked), `${told} ${asked}`.trim()]);
  const leastFor = (answer: ListedAnswer) =>
    namesHelp(answer) || (areKnown(asked, answer.words) && !seeksApproval(asked))
      ? leastChance
      : LEAST_CHANCE.statement;
  const answers = [...parts].flatMap((part) =>
    chancesOf(part, scene).filter(
      ({ answer, chance }) =>
        chance >= leastChance && chance >= leastFor(answer) && mayAnswer(answer, asked, told, scene === AT_DOCTOR),
    ),
  );
  return answers.sort((one, other) => other.chance - one.chance)[0]?.answer;
}

function chancesOf(text: string, scene: number): { answer: ListedAnswer; chance: number }[] {
  const answers = answersTo(text, scene);
  const chances = probabilitiesOf(
    answers.map(({ option }) => option),
    weights,
  );
  return answers.flatMap(({ answer }, at) => (typeof answer === 'string' ? [] : [{ answer, chance: chances[at]! }]));
}
