import type { Case } from '../learning/choices.ts';
import { hashOf } from '../learning/weights.ts';
import { repliesTo } from './chooseReply.ts';
import { readExamples, type Example } from './examples.ts';

/** This share of the examples is also learned as off-topic answers to another question. */
const OFF_TOPIC = 0.25;
/** Answers like "Yes, please!" fit nearly every question, so they are never off the topic. */
const FITS_ANYWHERE = /^(?:\S+\s*){1,4}$|^(?:yes|no|sure|ok|maybe|i don't know|sorry|thank)\b/i;

/** Puts examples below another question, as off-topic answers to it. */
function offTopic(examples: readonly Example[]): Example[] {
  const turns = [...new Set(examples.map(({ turn }) => turn))].filter((turn) => turn !== undefined);
  return examples
    .filter(({ text, turn }) => turn && !FITS_ANYWHERE.test(text) && hashOf(text) % 1000 < OFF_TOPIC * 1000)
    .map(({ text, turn, reply }) => {
      const other = turns[hashOf(`off ${text}`) % turns.length]!;
      return {
        text,
        turn: other === turn ? undefined : other,
        reply: typeof reply === 'string' && reply !== 'other' ? reply : 'beside',
      };
    });
}

export function replyCases(examples: readonly Example[] = readExamples()): Case[] {
  return [...examples, ...offTopic(examples)].map(({ text, turn, reply }) => {
    const replies = repliesTo(text, turn);
    return {
      text,
      options: replies.map(({ option }) => option),
      right: replies.findIndex((one) => one.reply === reply),
    };
  });
}
