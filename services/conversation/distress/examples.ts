import { join } from 'node:path';
import { readLines } from '../../textLines.ts';
import { taughtPairs } from '../grammar/taught.ts';
import { fingerprintOf } from '../learning/madeBy.ts';
import { readExamples } from '../said/examples.ts';

const linesOf = (name: string) => readLines(join(import.meta.dirname, name));

export const heavySentences = (): string[] => [
  ...linesOf('heard.txt').map((line) => line.split(' | ')[1]!),
  ...linesOf('hinted.txt'),
];

/** What only sounds heavy, and what is said in lessons: all that we teach, and what learners write. */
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

/**
 * Stands at the head of what `makeWeights.ts` writes, and tells when the lists of this folder have changed since. What we
 * teach changes every day and the weights hardly: it counts when they are made the next time.
 */
export function madeBy(): string {
  const lists = ['heard.txt', 'hinted.txt', 'harmless.txt', 'subjects.txt'].flatMap(linesOf);
  return `Made by makeWeights.ts from lists ${fingerprintOf(lists)}`;
}
