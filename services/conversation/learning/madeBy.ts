import { createHash } from 'node:crypto';
import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { readLines } from '../../textLines.ts';

export const MODELS = {
  said: { examples: '../said/examples', weights: '../said/weights.txt', places: 2 ** 20 },
  questions: { examples: '../questions/asked', weights: '../questions/weights.txt', places: 2 ** 21 },
} as const;

export const fingerprintOf = (lines: readonly string[]): string =>
  createHash('sha256').update(lines.join('\n')).digest('hex').slice(0, 12);

export function madeBy(name: keyof typeof MODELS): string {
  const folder = join(import.meta.dirname, MODELS[name].examples);
  const lines = readdirSync(folder)
    .sort()
    .flatMap((file) => readLines(join(folder, file)))
    // The coach's answers can be reworded without learning anew.
    .map((line) => (name === 'questions' ? line.replace(/^\+.*/, '+') : line));
  return `Made by learning/makeWeights.ts from ${fingerprintOf(lines)}`;
}
