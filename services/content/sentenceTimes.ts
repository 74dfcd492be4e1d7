import { readFileSync } from 'node:fs';
import { join } from 'node:path';

/** The start and duration of a spoken word in its recording, in ms. */
export type WordTime = { s: number; d: number };

export function readSentenceTimes(): Map<string, WordTime[]> {
  const lines = readFileSync(join(import.meta.dirname, 'sentence-times.txt'), 'utf8')
    .trim()
    .split('\n')
    .slice(1);
  return new Map(
    lines.map((line) => {
      const [id = '', ...times] = line.split(' ');
      return [
        id,
        times.map((time) => {
          const [s = 0, d = 0] = time.split('+').map(Number);
          return { s, d };
        }),
      ];
    }),
  );
}

/** Returns an entry for each word as the app counts them: also for punctuation, and each half of "twenty-five". */
export function speechPoints(english: string, times: WordTime[]): (WordTime | null)[] {
  let next = 0;
  return english.split(/\s+/).flatMap((piece) => {
    const tokens = piece.match(/[A-Za-z0-9]+(?:['’][A-Za-z0-9]+)*|./gu) ?? [];
    const isSpoken = (token: string) => /[\p{L}\p{N}]/u.test(token);
    const count = tokens.filter(isSpoken).length;
    const time = count ? times[next++] : undefined;
    let spoken = 0;
    return tokens.map((token) => {
      if (!time || !isSpoken(token)) return null;
      const d = Math.round(time.d / count);
      return { s: time.s + d * spoken++, d };
    });
  });
}
