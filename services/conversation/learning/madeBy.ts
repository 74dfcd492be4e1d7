import { createHash } from 'node:crypto';
import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { readLines } from '../../textLines.ts';

/** The two things that are learned: which reply fits what a learner said, and which answer fits their question. */
export const LEARNED = {
  said: { examples: '../said/examples', weights: '../said/weights.txt' },
  questions: { examples: '../questions/asked', weights: '../questions/weights.txt' },
} as const;

/** A short hash of the lines, to tell whether any has changed. */
export const fingerprintOf = (lines: readonly string[]): string =>
  createHash('sha256').update(lines.join('\n')).digest('hex').slice(0, 12);

/** The first line of a file of weights, with a hash by which a test sees that the examples have changed. */
export function madeBy(name: keyof typeof LEARNED): string {
  const folder = join(import.meta.dirname, LEARNED[name].examples);
  const lines = readdirSync(folder)
    .sort()
    .flatMap((file) => readLines(join(folder, file)));
  return `Made by learning/makeWeights.ts from ${fingerprintOf(lines)}`;
}
