import { join } from 'node:path';
import { readLines } from '../../textLines.ts';
import type { Answer, Turn } from '../sceneSource.ts';
import { hashAll, probabilitiesOf, type Option } from '../learning/choices.ts';
import { charactersIn, featuresIn } from '../learning/features.ts';
import { hashOf, readWeights } from '../learning/weights.ts';
import { tellingWords } from '../words.ts';

/** The coach's replies to answers that aren't among the suggested ones. */
export const REMARKS = [
  'other', // `turn.generalReaction`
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

/** Compares what the learner said with a suggested answer, which works even without training examples for it. */
function likenessTo({ english }: Answer, text: string, { question, answers }: Turn): string[] {
  const asked = new Set(tellingWords(question.english));
  const tellingIn = (one: string) => tellingWords(one).filter((word) => !asked.has(word));
  const own = new Set(tellingIn(english));
  const said = [...new Set(tellingWords(text))];
  const isNamed = said.some((word) => own.has(word));
  const isOtherNamed = answers.some(
    (other) => other.english !== english && tellingIn(other.english).some((word) => said.includes(word)),
  );
  const meanings = new Set(charactersIn(english));
  const alike = new Set(charactersIn(text).filter((sign) => meanings.has(sign))).size;
  return [
    'any',
    `named ${isNamed} ${isOtherNamed}`,
    `shared ${said.length ? Math.round((4 * said.filter((word) => own.has(word)).length) / said.length) : ''}`,
    `negative ${NEGATIVE.test(text)} ${NEGATIVE.test(english)} ${isNamed}`,
    `alike ${Math.min(5, alike)}`,
  ];
}

export const isNo = ({ english }: Answer) => /^(?:no|not|sorry|i'm afraid|i'm sorry)\b/i.test(english);
const isYes = ({ english }: Answer) => /^(?:yes|sure|of course|i'd love|please|great|gladly)\b/i.test(english);

function optionFor(reply: Reply, text: string, featureHashes: readonly number[], turn?: Turn): Option {
  const isRemark = typeof reply === 'string';
  const own = turn && {
    seed: hashOf(`${turn.question.english}/${isRemark ? reply : reply.english}`),
    featureHashes,
    isOfOneQuestion: true,
  };
  if (isRemark) return [{ seed: hashOf(reply), featureHashes }, ...(own ? [own] : [])];
  return [
    { seed: hashOf('answer'), featureHashes },
    { seed: hashOf('likeness'), featureHashes: hashAll(likenessTo(reply, text, turn!)) },
    // The model learns what means "yes" or "no" from all questions together, not for each one alone.
    ...(isYes(reply) || isNo(reply) ? [{ seed: hashOf(isNo(reply) ? 'no' : 'yes'), featureHashes }] : []),
    own!,
  ];
}

export function repliesTo(text: string, turn?: Turn): { reply: Reply; option: Option }[] {
  const featureHashes = hashAll(['', ...featuresIn(text)]);
  return [...REMARKS, ...(turn?.answers ?? [])].map((reply) => ({
    reply,
    option: optionFor(reply, text, featureHashes, turn),
  }));
}

const weights = readWeights(readLines(join(import.meta.dirname, 'weights.txt')));

/** The coach makes a remark only if it fits with at least this probability. */
const LEAST_CHANCE: Record<Exclude<Remark, 'other' | 'beside'>, number> = {
  // Both `sorry` and `mishap` mean bad news, so the sum of their probabilities has to reach this value.
  sorry: 0.7,
  mishap: 0.6,
  glad: 0.6,
  thanks: 0.3,
  onward: 0.3,
  pretends: 0.4,
  asks: 0.3,
};
/** From this probability of bad news on, the coach says nothing cheerful. */
const LEAST_CHANCE_OF_BAD_NEWS = 0.4;

export type Choice = {
  /** The likeliest of the suggested answers, even if it's unlikely. */
  answer?: Answer;
  answerChance: number;
  remark: Remark;
  /** Of any answer to the question, a suggested one or another. */
  answeringChance: number;
  mayBeBadNews: boolean;
};

/** "My goldfish die yesterday." */
const DIE_IN_PAST = /\b(?:is |was )?die\b(?=.*\b(?:yesterday|last|ago)\b)/i;

let latest: { text: string; turn: Turn; choice: Choice } | undefined;

/** Caches the last choice, since each text is looked up several times. */
export function chooseReply(said: string, turn: Turn): Choice {
  const text = said.replace(DIE_IN_PAST, 'died');
  if (latest?.text !== text || latest.turn !== turn) latest = { text, turn, choice: choose(text, turn) };
  return latest.choice;
}

const chancesOf = (text: string, turn?: Turn) => {
  const replies = repliesTo(text, turn);
  const chances = probabilitiesOf(
    replies.map(({ option }) => option),
    weights,
  );
  return new Map(replies.map(({ reply }, at) => [reply, chances[at]!]));
};

const sumOf = (replies: readonly Reply[], chances: ReadonlyMap<Reply, number>): number =>
  replies.reduce((sum, reply) => sum + chances.get(reply)!, 0);

const likeliestOf = <T extends Reply>(replies: readonly T[], chances: ReadonlyMap<Reply, number>): T | undefined =>
  replies.reduce<T | undefined>(
    (best, one) => (best && chances.get(best)! >= chances.get(one)! ? best : one),
    undefined,
  );

/** Matches a sentence that takes back the one before: "Yes, of course. Oh, I can't." */
const TAKES_BACK = /^(?:but|oh|actually|wait|oops|sorry|well|h+m+|no)\b/i;

function choose(text: string, turn: Turn): Choice {
  const chances = chancesOf(text, turn);
  const answer = likeliestOf(turn.answers, chances);
  const last = text.split(/(?<=[.!?…,]) (?=but\b)|(?<=[.!?…]) | but (?!no )/).at(-1)!;
  const ends = last === text ? chances : chancesOf(last, turn);
  const isTakenBack = TAKES_BACK.test(last) && likeliestOf(turn.answers, ends) !== answer;
  const afterThisQuestion = [chances, ends];
  const afterAnyQuestion = [...new Set([text, last])].map((part) => chancesOf(part));
  const chanceOf = (kind: 'sorry' | 'mishap') =>
    [afterThisQuestion, afterAnyQuestion]
      .map((both) => Math.max(...both.map((one) => one.get(kind)!)))
      .reduce((one, other) => (one + other) / 2);
  const badNews = chanceOf('mishap') > chanceOf('sorry') ? 'mishap' : 'sorry';
  const badNewsChance = chanceOf('mishap') + chanceOf('sorry');
  const mayBeBadNews = badNewsChance >= LEAST_CHANCE_OF_BAD_NEWS;
  const remark = ([badNews, 'pretends', 'glad', 'thanks', 'onward', 'asks'] as const).find((one) => {
    const chance = one === badNews ? badNewsChance : chances.get(one)!;
    return chance >= LEAST_CHANCE[one] && !(one === 'glad' && mayBeBadNews);
  });
  return {
    answer,
    answerChance: answer && !isTakenBack && /[a-z\d]/i.test(text) ? chances.get(answer)! : 0,
    remark: remark ?? 'other',
    answeringChance: sumOf(['other', ...turn.answers], chances),
    mayBeBadNews,
  };
}
