import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

// What is written on the covers of a folder stands in its titles.txt too: a picture alone doesn't tell that its book has
// another name by now.

const fileIn = (folder: string) => join(folder, 'titles.txt');

/** By the name of the picture. */
export const readCoverTitles = (folder: string): Map<string, string> =>
  new Map(
    (existsSync(fileIn(folder)) ? readFileSync(fileIn(folder), 'utf8') : '')
      .split('\n')
      .filter(Boolean)
      .map((line) => line.split(' | ') as [string, string]),
  );

/** Notes the pictures that were just drawn. */
export function noteCoverTitles(folder: string, drawn: [picture: string, title: string][]): void {
  const titles = [...readCoverTitles(folder), ...drawn];
  const lines = [...new Map(titles)].map((line) => line.join(' | ')).toSorted();
  writeFileSync(fileIn(folder), `${lines.join('\n')}\n`);
}
