import { readFileSync } from 'node:fs';

/** The lines of a text that people write, but for empty ones and comments. */
export const readLines = (path: string): string[] =>
  readFileSync(path, 'utf8')
    .split('\n')
    .filter((line) => line && !line.startsWith('#'));
