import { join } from 'node:path';
import { readLines } from '../../textLines.ts';
import { hashAll, probabilitiesOf, type Option } from '../learning/choices.ts';
import { featuresIn } from '../learning/features.ts';
import { hashOf, readWeights } from '../learning/weights.ts';
import { tellingWords } from '../words.ts';
import { readQuestions, type CoachAnswer } from './source.ts';

type ListedAnswer = CoachAnswer & {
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
const ASKING = `(?:wh(?:at|ere|en|o|y|ich|ose)|how|is|are|am|was|were|do|does|did|has|have|can|could|may|will|would|shall|should|any)(?:n['’]?t)?`;
/** Matches questions that want an answer, unlike "Nice, isn't it?" */
const ASKS = new RegExp(
  `(?:^|[.!?…,:] |\\b(?:and|but|or|so|then) )(${ASKING}\\b(?! (?:i|you|it|we|s?he|they|that)\\?)[^.!?]*\\?)`,
  'i',
);
const ASKS_WITHOUT_QUESTION_MARK = new RegExp(
  `^(?:(?:excuse me|sorry|hi|hello|and|but|please)\\W+)*${ASKING} [^.!]*$`,
  'i',
);
export const soundsAsking = (text: string): boolean => ASKS.test(text) || ASKS_WITHOUT_QUESTION_MARK.test(text);

export const asksForFacts = (text: string): boolean =>
  /\b(?:wh(?:at|ere|en|o|y|ich|ose)|how)\b[^.!?]*(?:\?|$)/i.test(text);

/** The coach gives an answer only if it fits what was said with at least this probability. */
const LEAST_CHANCE = { request: 0.17, statement: 0.5 };

export type Asked = {
  questionChance: number;
  coachAnswer?: CoachAnswer;
  answerChance: number;
};

export function answerQuestion(text: string, scene: number, wantsSomething: boolean): Asked {
  const lastSentence = text.split(/(?<=[.!?…]) /).at(-1)!;
  const firstQuestion = ASKS.exec(text)?.[1] ?? lastSentence;
  const guesses = [...new Set([text, lastSentence, firstQuestion])].map((part) => likeliestAnswer(part, scene));
  const { answer, answerChance } = guesses.reduce((one, other) =>
    other.answerChance > one.answerChance ? other : one,
  );
  const least = wantsSomething ? LEAST_CHANCE.request : LEAST_CHANCE.statement;
  return {
    questionChance: Math.max(...guesses.map((one) => one.questionChance)),
    coachAnswer: answerChance >= least ? answer : undefined,
    answerChance,
  };
}

function likeliestAnswer(
  text: string,
  scene: number,
): { answer: CoachAnswer; answerChance: number; questionChance: number } {
  const answers = answersTo(text, scene);
  const chances = probabilitiesOf(
    answers.map(({ option }) => option),
    weights,
  );
  const known = answers.flatMap(({ answer }, at) =>
    typeof answer === 'string' ? [] : [{ answer, answerChance: chances[at]! }],
  );
  const best = known.reduce((one, other) => (other.answerChance > one.answerChance ? other : one));
  return { ...best, questionChance: 1 - chances[answers.findIndex(({ answer }) => answer === 'no question')]! };
}
