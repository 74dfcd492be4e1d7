import { readFileSync } from 'node:fs';
import { join } from 'node:path';

/** Where a word comes from, and which Chinese words it sounds like, to remember it by. Either may be empty. */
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
