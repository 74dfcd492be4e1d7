import { createHash } from 'node:crypto';
import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { readLines } from '../../textLines.ts';

/** What is learned: which reply fits what was said, and which answer a question. */
export const LEARNED = {
  said: { examples: '../said/examples', weights: '../said/weights.txt' },
  questions: { examples: '../questions/asked', weights: '../questions/weights.txt' },
} as const;

/** Tells lists apart by what stands in them. */
export const fingerprintOf = (lines: readonly string[]): string =>
  createHash('sha256').update(lines.join('\n')).digest('hex').slice(0, 12);

/** Stands at the head of the weights, and tells when the examples have changed since. */
export function madeBy(name: keyof typeof LEARNED): string {
  const folder = join(import.meta.dirname, LEARNED[name].examples);
  const lines = readdirSync(folder)
    .sort()
    .flatMap((file) => readLines(join(folder, file)));
  return `Made by learning/makeWeights.ts from ${fingerprintOf(lines)}`;
}
