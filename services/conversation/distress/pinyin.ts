import { join } from 'node:path';
import { readLines } from '../../textLines.ts';

type Piece = { chinese: string; times: number };
/** Chinese words by their pinyin, such as 音乐 by "yinyue". */
export type Pieces = ReadonlyMap<string, Piece>;

const LONGEST_PIECE = 24;
/** Makes one long word win over several short ones. */
const PIECE_COST = 14;

/** Turns pinyin into Chinese. Gives undefined if any part isn't pinyin. */
export function readPinyin(letters: string, pieces: Pieces = known): string | undefined {
  const ways: ({ cost: number; chinese: string } | undefined)[] = [{ cost: 0, chinese: '' }];
  for (let start = 0; start < letters.length; start++) {
    const way = ways[start];
    if (!way) continue;
    for (let end = start + 1; end <= Math.min(letters.length, start + LONGEST_PIECE); end++) {
      const piece = pieces.get(letters.slice(start, end));
      if (!piece) continue;
      const cost = way.cost + PIECE_COST - Math.log(piece.times);
      if (cost < (ways[end]?.cost ?? Infinity)) ways[end] = { cost, chinese: way.chinese + piece.chinese };
    }
  }
  return ways[letters.length]?.chinese;
}

const known: Pieces = new Map(
  readLines(join(import.meta.dirname, 'pinyin.txt')).map((line) => {
    const [letters = '', chinese = '', times] = line.split(' ');
    return [letters, { chinese, times: Number(times) }];
  }),
);
