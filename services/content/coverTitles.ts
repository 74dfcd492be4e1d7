import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

// titles.txt in a folder of covers lists the text on each cover. It shows which ones must be drawn again, because their
// title has changed.

const fileIn = (folder: string) => join(folder, 'titles.txt');

/** The text on each cover, by the picture's name. */
export const readCoverTitles = (folder: string): Map<string, string> =>
  new Map(
    (existsSync(fileIn(folder)) ? readFileSync(fileIn(folder), 'utf8') : '')
      .split('\n')
      .filter(Boolean)
      .map((line) => line.split(' | ') as [string, string]),
  );

/** Adds the titles of covers that were just drawn. */
export function noteCoverTitles(folder: string, drawn: [picture: string, title: string][]): void {
  const titles = [...readCoverTitles(folder), ...drawn];
  const lines = [...new Map(titles)].map((line) => line.join(' | ')).toSorted();
  writeFileSync(fileIn(folder), `${lines.join('\n')}\n`);
}
