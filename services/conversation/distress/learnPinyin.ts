import { pinyin } from 'pinyin-pro';
import { readPinyin, type Pieces } from './pinyin.ts';

const LONGEST_WORD = 4;
const LEAST_OCCURRENCES = 2;

const syllablesOf = (chinese: string) => pinyin(chinese, { toneType: 'none', type: 'array', v: true });

/** Learns only words that can't be put together from shorter ones, so that the list stays short. */
export function learnPinyin(texts: readonly string[]): Pieces {
  const seen = new Map<string, Map<string, number>>();
  for (const run of texts.flatMap((text) => text.match(/\p{Script=Han}+/gu) ?? [])) {
    const characters = [...run];
    const syllables = syllablesOf(run);
    for (let start = 0; start < characters.length; start++)
      for (let end = start + 1; end <= Math.min(characters.length, start + LONGEST_WORD); end++) {
        const letters = syllables.slice(start, end).join('');
        const chinese = characters.slice(start, end).join('');
        const meanings = seen.get(letters) ?? new Map<string, number>();
        seen.set(letters, meanings.set(chinese, (meanings.get(chinese) ?? 0) + 1));
      }
  }
  const likeliest = [...seen]
    .map(([letters, meanings]) => {
      const [chinese, times] = [...meanings].reduce((one, other) => (other[1] > one[1] ? other : one));
      return { letters, chinese, times };
    })
    .filter(({ chinese, times }) => [...chinese].length === 1 || times >= LEAST_OCCURRENCES);

  const pieces = new Map<string, { chinese: string; times: number }>();
  for (let length = 1; length <= LONGEST_WORD; length++)
    for (const { letters, chinese, times } of likeliest)
      if ([...chinese].length === length && readPinyin(letters, pieces) !== chinese)
        pieces.set(letters, { chinese, times });
  return pieces;
}
