import type { Case } from '../learning/choices.ts';
import { hashOf } from '../learning/weights.ts';
import { repliesTo } from './chooseReply.ts';
import { readExamples, type Example } from './examples.ts';

const OFF_TOPIC_SHARE = 0.25;
const FITS_ANY_QUESTION = /^(?:\S+\s*){1,4}$|^(?:yes|no|sure|ok|maybe|i don't know|sorry|thank)\b/i;

/** Combines answers with the wrong question, so that the model also learns to recognise off-topic answers. */
function offTopic(examples: readonly Example[]): Example[] {
  const turns = [...new Set(examples.map(({ turn }) => turn))].filter((turn) => turn !== undefined);
  return examples
    .filter(({ text, turn }) => turn && !FITS_ANY_QUESTION.test(text) && hashOf(text) % 1000 < OFF_TOPIC_SHARE * 1000)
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
      rightIndex: replies.findIndex((one) => one.reply === reply),
    };
  });
}
