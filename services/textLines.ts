import { readFileSync } from 'node:fs';

/** The lines of a text file, without empty ones and those that begin with #. */
export const readLines = (path: string): string[] =>
  readFileSync(path, 'utf8')
    .split('\n')
    .filter((line) => line && !line.startsWith('#'));
