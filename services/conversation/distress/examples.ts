import { join } from 'node:path';
import { readLines } from '../../textLines.ts';
import { taughtPairs } from '../grammar/taught.ts';

const linesOf = (name: string) => readLines(join(import.meta.dirname, name));

export const heavySentences = (): string[] => [
  ...linesOf('heard.txt').map((line) => line.split(' | ')[1]!),
  ...linesOf('hinted.txt'),
];

/** What only sounds heavy, and what is said in lessons: all that we teach, and what learners write. */
export function ordinarySentences(): string[] {
  const written = [
    ...linesOf('harmless.txt'),
    ...linesOf('../grammar/right.txt'),
    ...linesOf('../grammar/wrong.txt').map((line) => line.split(' → ')[0]!),
    ...linesOf('../../content/examples.txt').flatMap((line) => line.split(' | ').slice(1)),
  ];
  return [...new Set([...taughtPairs().flatMap(({ english, chinese }) => [english, chinese]), ...written])].filter(
    Boolean,
  );
}
