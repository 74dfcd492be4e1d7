import { join } from 'node:path';
import { readLines } from '../../textLines.ts';
import { taughtPairs } from '../grammar/taught.ts';
import { fingerprintOf } from '../learning/madeBy.ts';
import { readExamples } from '../said/examples.ts';

const linesOf = (name: string) => readLines(join(import.meta.dirname, name));

export const distressSentences = (): string[] => [
  ...linesOf('heard.txt').map((line) => line.split(' | ')[1]!),
  ...linesOf('hinted.txt'),
];

export function ordinarySentences(): string[] {
  const written = [
    ...linesOf('harmless.txt'),
    ...readExamples().map(({ text }) => text),
    ...linesOf('../grammar/right.txt'),
    ...linesOf('../grammar/wrong.txt').map((line) => line.split(' → ')[0]!),
    ...linesOf('../../content/examples.txt').flatMap((line) => line.split(' | ').slice(1)),
  ];
  return [...new Set([...taughtPairs().flatMap(({ english, chinese }) => [english, chinese]), ...written])].filter(
    Boolean,
  );
}

/** The first line of weights.txt and pinyin.txt: a checksum, by which a test sees that the examples have changed. */
export function madeBy(): string {
  const lists = ['heard.txt', 'hinted.txt', 'harmless.txt', 'subjects.txt'].flatMap(linesOf);
  return `Made by makeWeights.ts from lists ${fingerprintOf(lists)}`;
}
