import { readFileSync } from 'node:fs';
import { join } from 'node:path';

/** `soundsLike` is Chinese that sounds similar, to remember the word by. */
export type Story = { origin: string; soundsLike: string; line: number };

export function readStories(): ReadonlyMap<string, Story> {
  const lines = readFileSync(join(import.meta.dirname, 'word-stories.txt'), 'utf8').split('\n');
  return new Map(
    lines.flatMap((text, index) => {
      const [headword = '', origin = '', soundsLike = ''] = text.split('|').map((field) => field.trim());
      if (!headword || text.startsWith('#')) return [];
      return [[headword, { origin, soundsLike, line: index + 1 }] as const];
    }),
  );
}
