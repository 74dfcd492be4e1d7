import { join } from 'node:path';
import { readLines } from '../../textLines.ts';
import type { Answer, Turn } from '../sceneSource.ts';
import { hashAll, likelihoods, type Option } from '../learning/choices.ts';
import { meaningsIn, tracesIn } from '../learning/traces.ts';
import { hashOf, readWeights } from '../learning/weights.ts';
import { tellingWords } from '../words.ts';

/** The kinds of replies that the coach can give to an answer that isn't among the question's `answers`. */
export const REMARKS = [
  'other', // the question's general reaction (`otherwise`)
  'sorry', // "I'm so sorry", to bad news
  'mishap', // "Oh no!", to a small accident
  'glad', // "That's wonderful!"
  'thanks', // "Thank you for telling me", to unexpected news
  'onward', // the next question, since the learner wants to skip this question
  'pretends', // "Let's carry on anyway", to a learner who doesn't play the role
  'asks', // an answer, since the learner asked something
  'beside', // "I see.", to what has nothing to do with the question
] as const;
export type Remark = (typeof REMARKS)[number];
type Reply = Answer | Remark;

const NEGATIVE = /\b(?:no|not|never|none|nothing|nobody|\w+n['’]?t)\b/i;

/**
 * Features that compare a text with a suggested answer, so that a new answer is recognised before it has any examples.
 */
function likenessTo({ english }: Answer, text: string, { question, answers }: Turn): string[] {
  const asked = new Set(tellingWords(question.english));
  const tellingIn = (one: string) => tellingWords(one).filter((word) => !asked.has(word));
  const own = new Set(tellingIn(english));
  const said = [...new Set(tellingWords(text))];
  const isNamed = said.some((word) => own.has(word));
  const isOtherNamed = answers.some(
    (other) => other.english !== english && tellingIn(other.english).some((word) => said.includes(word)),
  );
  const meanings = new Set(meaningsIn(english));
  const alike = new Set(meaningsIn(text).filter((sign) => meanings.has(sign))).size;
  return [
    'any',
    `named ${isNamed} ${isOtherNamed}`,
    `shared ${said.length ? Math.round((4 * said.filter((word) => own.has(word)).length) / said.length) : ''}`,
    `negative ${NEGATIVE.test(text)} ${NEGATIVE.test(english)} ${isNamed}`,
    `alike ${Math.min(5, alike)}`,
  ];
}

/** "I'm afraid I have to work" is a no as well. */
export const isNo = ({ english }: Answer) => /^(?:no|not|sorry|i'm afraid|i'm sorry)\b/i.test(english);
const isYes = ({ english }: Answer) => /^(?:yes|sure|of course|i'd love|please|great|gladly)\b/i.test(english);

function optionFor(reply: Reply, text: string, traces: readonly number[], turn?: Turn): Option {
  const isRemark = typeof reply === 'string';
  const own = turn && {
    seed: hashOf(`${turn.question.english}/${isRemark ? reply : reply.english}`),
    traces,
    isOwn: true,
  };
  if (isRemark) return [{ seed: hashOf(reply), traces }, ...(own ? [own] : [])];
  return [
    { seed: hashOf('answer'), traces },
    { seed: hashOf('likeness'), traces: hashAll(likenessTo(reply, text, turn!)) },
    // All questions share their weights for yes and no, since a yes sounds the same everywhere.
    ...(isYes(reply) || isNo(reply) ? [{ seed: hashOf(isNo(reply) ? 'no' : 'yes'), traces }] : []),
    own!,
  ];
}

/** All replies that the coach can give. The learned weights choose one of them. */
export function repliesTo(text: string, turn?: Turn): { reply: Reply; option: Option }[] {
  const traces = hashAll(['', ...tracesIn(text)]);
  return [...REMARKS, ...(turn?.answers ?? [])].map((reply) => ({
    reply,
    option: optionFor(reply, text, traces, turn),
  }));
}

const weights = readWeights(readLines(join(import.meta.dirname, 'weights.txt')));

/**
 * The coach makes a remark only if it fits with at least this probability: a needless "I'm so sorry" is odd, and
 * "That's wonderful!" after bad news cruel.
 */
const LEAST_LIKELY: Record<Exclude<Remark, 'other' | 'beside'>, number> = {
  // Since `sorry` and `mishap` both mean bad news, the sum of their probabilities must reach the limit.
  sorry: 0.7,
  mishap: 0.6,
  glad: 0.6,
  thanks: 0.3,
  onward: 0.3,
  pretends: 0.4,
  asks: 0.3,
};
/** From this probability of bad news on, the coach says nothing cheerful. */
const LEAST_DOUBTFUL = 0.4;

export type Choice = {
  /** The suggested answer that is nearest to what was said. */
  answer?: Answer;
  /** How likely the reaction to `answer` fits. */
  fit: number;
  /** The likeliest remark, or `other` if none is likely enough. */
  remark: Remark;
  /** How likely the question's general reaction (`otherwise`) fits. */
  generalFit: number;
  isDoubtful: boolean;
};

let latest: { text: string; turn: Turn; choice: Choice } | undefined;

/** Chooses the reply to a text. The last choice is cached, as it's needed several times for each text. */
export function chooseReply(text: string, turn: Turn): Choice {
  if (latest?.text !== text || latest.turn !== turn) latest = { text, turn, choice: choose(text, turn) };
  return latest.choice;
}

const chancesOf = (text: string, turn?: Turn) => {
  const replies = repliesTo(text, turn);
  const chances = likelihoods(
    replies.map(({ option }) => option),
    weights,
  );
  return new Map(replies.map(({ reply }, at) => [reply, chances[at]!]));
};

const likeliestOf = <T extends Reply>(replies: readonly T[], chances: ReadonlyMap<Reply, number>): T | undefined =>
  replies.reduce<T | undefined>(
    (best, one) => (best && chances.get(best)! >= chances.get(one)! ? best : one),
    undefined,
  );

/** Begins a last sentence that takes back what was said: "Yes, of course. Oh, I can't." */
const TURNS_ROUND = /^(?:but|oh|actually|wait|oops|sorry|well|h+m+|no)\b/i;

function choose(text: string, turn: Turn): Choice {
  const chances = chancesOf(text, turn);
  const answer = likeliestOf(turn.answers, chances);
  const last = text.split(/(?<=[.!?…,]) (?=but\b)|(?<=[.!?…]) /).at(-1)!;
  const ends = last === text ? chances : chancesOf(last, turn);
  const isTakenBack = TURNS_ROUND.test(last) && likeliestOf(turn.answers, ends) !== answer;
  // Averages how sad the text sounds with the question and without it: after questions about illness, even harmless
  // answers sound sad.
  const anywhere = [...new Set([text, last])].map((part) => chancesOf(part));
  const chanceOf = (kind: 'sorry' | 'mishap') =>
    ([[chances, ends], anywhere] as const)
      .map((both) => Math.max(...both.map((one) => one.get(kind)!)))
      .reduce((here, elsewhere) => (here + elsewhere) / 2);
  const badNews = chanceOf('mishap') > chanceOf('sorry') ? 'mishap' : 'sorry';
  const sorrow = chanceOf('mishap') + chanceOf('sorry');
  const isDoubtful = sorrow >= LEAST_DOUBTFUL;
  const remark = ([badNews, 'pretends', 'glad', 'thanks', 'onward', 'asks'] as const).find((one) => {
    const chance = one === badNews ? sorrow : chances.get(one)!;
    return chance >= LEAST_LIKELY[one] && !(one === 'glad' && isDoubtful);
  });
  return {
    answer,
    fit: answer && !isTakenBack && /[a-z\d]/i.test(text) ? chances.get(answer)! : 0,
    remark: remark ?? 'other',
    generalFit: chances.get('other')!,
    isDoubtful,
  };
}
