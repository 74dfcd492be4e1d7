import { join } from 'node:path';
import { readLines } from '../../textLines.ts';
import { plainSentences } from './plainWords.ts';
import { HAN } from './signs.ts';

const read = (name: string) => readLines(join(import.meta.dirname, name));

const subjects = read('subjects.txt').map((line) => {
  const [, name = '', english = '', chinese = ''] = /^(\w+): (.+) \| (.+)$/.exec(line)!;
  return { name, english: new Set(english.split(' ')), chinese: chinese.split(' ') };
});

function subjectsIn(sentence: string): string[] {
  const isChinese = HAN.test(sentence);
  const words = sentence.split(' ');
  return subjects
    .filter(({ english, chinese }) =>
      isChinese ? chinese.some((part) => sentence.includes(part)) : words.some((word) => english.has(word)),
    )
    .map(({ name }) => name);
}

/** A sentence as the weights know it: its words, which stand side by side, what it is about, and which subjects meet. */
export function tracesIn(text: string): string[] {
  const sentences = plainSentences(text);
  const words = sentences.flatMap((sentence) => {
    const parts = ['^', ...(HAN.test(sentence) ? sentence.replace(/[a-z\d ]+/g, '') : sentence.split(' ')), '$'];
    return [...parts, ...parts.slice(1).map((part, at) => `${parts[at]} ${part}`)];
  });
  const about = [...new Set(sentences.flatMap(subjectsIn))].sort();
  const meeting = about.flatMap((one, at) => about.slice(at + 1).map((other) => `${one}+${other}`));
  return [...new Set([...words, ...about.map((one) => `@${one}`), ...meeting])];
}

export type Weights = ReadonlyMap<string, number>;
export const BIAS = 'bias';

/** Above 0 it is likelier said in need than in a lesson. */
export function weigh(traces: readonly string[], weights: Weights): number {
  const sum = traces.reduce((total, trace) => total + (weights.get(trace) ?? 0), 0);
  return (weights.get(BIAS) ?? 0) + sum / Math.sqrt(traces.length + 1);
}

const weights: Weights = new Map(
  read('weights.txt').map((line) => {
    const at = line.lastIndexOf(' ');
    return [line.slice(0, at), Number(line.slice(at + 1))];
  }),
);

/** As heavy as its heaviest sentence: whoever tells a lot says most of it lightly. */
export function heavinessOf(text: string): number {
  const sentences = text.split(/[.!?;。！？；…\n]+/).filter((sentence) => /\p{L}/u.test(sentence));
  return Math.max(...[text, ...sentences].map((one) => weigh(tracesIn(one), weights)));
}
