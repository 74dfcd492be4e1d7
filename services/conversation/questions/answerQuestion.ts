import { join } from 'node:path';
import { readLines } from '../../textLines.ts';
import { hashAll, likelihoods, type Option } from '../learning/choices.ts';
import { tracesIn } from '../learning/traces.ts';
import { hashOf, readWeights } from '../learning/weights.ts';
import { readQuestions, type Told } from './source.ts';

/** `unknown`: a question without an answer. `none`: no question at all. */
type Reply = Told | 'unknown' | 'none';

type Choice = { answer: Reply; seeds: readonly number[] };

const answersFrom = (name: number | 'anywhere'): Told[] => readQuestions(name).flatMap(({ told }) => told ?? []);
const answersAnywhere = answersFrom('anywhere');
const choicesByScene = new Map<number, Choice[]>();

/** Everything that the coach may reply to a question in this scene: answers of the scene, and those in `anywhere.txt`. */
function choicesIn(scene: number): Choice[] {
  const known = choicesByScene.get(scene);
  if (known) return known;
  const own = answersFrom(scene);
  const ownEnglish = new Set(own.map(({ english }) => english));
  const others = answersAnywhere.filter(({ english }) => !ownEnglish.has(english));
  const choices: Choice[] = [
    // `unknown`: the coach doesn't know the answer. `none`: the text isn't a question.
    { answer: 'unknown', seeds: ['unknown', `${scene} unknown`].map(hashOf) },
    { answer: 'none', seeds: ['none', `${scene} none`].map(hashOf) },
    ...[...own, ...others].map((answer) => ({ answer, seeds: [hashOf(answer.english)] })),
  ];
  choicesByScene.set(scene, choices);
  return choices;
}

/** The choices for this text. The learned weights tell how likely each of them is. */
export function answersTo(text: string, scene: number): { answer: Reply; option: Option }[] {
  const traces = hashAll(['', ...tracesIn(text)]);
  return choicesIn(scene).map(({ answer, seeds }) => ({ answer, option: seeds.map((seed) => ({ seed, traces })) }));
}

const weights = readWeights(readLines(join(import.meta.dirname, 'weights.txt')));
const ASKING = `(?:wh(?:at|ere|en|o|y|ich|ose)|how|is|are|am|was|were|do|does|did|has|have|can|could|may|will|would|shall|should|any)(?:n['’]?t)?`;
/** Matches questions that the coach should answer, unlike "Maybe in spring?" or "Nice, isn't it?" */
const ASKS = new RegExp(
  `(?:^|[.!?…,:] |\\b(?:and|but|or|so|then) )(${ASKING}\\b(?! (?:i|you|it|we|s?he|they|that)\\?)[^.!?]*\\?)`,
  'i',
);
/** A question typed without its question mark: "excuse me where is the toilet". */
const ASKS_AT_ONCE = new RegExp(`^(?:(?:excuse me|sorry|hi|hello|and|but|please)\\W+)*${ASKING} [^.!]*$`, 'i');
export const soundsAsking = (text: string): boolean => ASKS.test(text) || ASKS_AT_ONCE.test(text);

/** Asks who, what, where …, unlike "Could we say ten o'clock?" */
export const asksForFacts = (text: string): boolean =>
  /\b(?:wh(?:at|ere|en|o|y|ich|ose)|how)\b[^.!?]*(?:\?|$)/i.test(text);

/**
 * From this probability on the coach gives an answer. A statement ("I need platform 9.") needs a higher one than a
 * question.
 */
const LEAST_LIKELY = { question: 0.17, statement: 0.5 };

export type Asked = {
  /** How likely the text asks for something. */
  likelihood: number;
  told?: Told;
  /** How likely `told` is the right answer. */
  chance: number;
};

/** `isAsked`: the text asks for something, as a question does, or "I need platform 9." after "Can I help you?" */
export function answerQuestion(text: string, scene: number, isAsked: boolean): Asked {
  // The question may be only a part of the text: "No, thanks. Oh, one thing, is there a canteen? I'm hungry."
  const last = text.split(/(?<=[.!?…]) /).at(-1)!;
  const question = ASKS.exec(text)?.[1] ?? last;
  const asked = [...new Set([text, last, question])].map((part) => likeliestAnswer(part, scene));
  const { answer, chance } = asked.reduce((one, other) => (other.chance > one.chance ? other : one));
  const least = isAsked ? LEAST_LIKELY.question : LEAST_LIKELY.statement;
  return {
    likelihood: Math.max(...asked.map((one) => one.likelihood)),
    told: chance >= least ? answer : undefined,
    chance,
  };
}

function likeliestAnswer(text: string, scene: number): { answer: Told; chance: number; likelihood: number } {
  const answers = answersTo(text, scene);
  const chances = likelihoods(
    answers.map(({ option }) => option),
    weights,
  );
  const told = answers.flatMap(({ answer }, at) =>
    typeof answer === 'string' ? [] : [{ answer, chance: chances[at]! }],
  );
  const best = told.reduce((one, other) => (other.chance > one.chance ? other : one));
  return { ...best, likelihood: 1 - chances[answers.findIndex(({ answer }) => answer === 'none')]! };
}
