import { readFileSync } from 'node:fs';

/** Without empty lines and comments (#). */
export const readLines = (path: string): string[] =>
  readFileSync(path, 'utf8')
    .split('\n')
    .filter((line) => line && !line.startsWith('#'));
