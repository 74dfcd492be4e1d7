import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

// titles.txt lists the title on each cover, so that covers with an old title can be found.

const fileIn = (folder: string) => join(folder, 'titles.txt');

export const readCoverTitles = (folder: string): Map<string, string> =>
  new Map(
    (existsSync(fileIn(folder)) ? readFileSync(fileIn(folder), 'utf8') : '')
      .split('\n')
      .filter(Boolean)
      .map((line) => line.split(' | ') as [string, string]),
  );

export function noteCoverTitles(folder: string, drawn: [picture: string, title: string][]): void {
  const titles = [...readCoverTitles(folder), ...drawn];
  const lines = [...new Map(titles)].map((line) => line.join(' | ')).toSorted();
  writeFileSync(fileIn(folder), `${lines.join('\n')}\n`);
}
