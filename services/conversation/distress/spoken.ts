import { join } from 'node:path';
import { readLines } from '../../textLines.ts';

const lines = readLines(join(import.meta.dirname, 'spoken.txt'));
const marked = (mark: string): string[] =>
  lines.filter((line) => line.startsWith(mark)).map((line) => line.slice(mark.length));

export const spokenInNeed = marked('+ ');
export const soundsAlike = marked('- ');
