import type { ListedWord } from './suggestions';

// Word lists that work without a network, loaded when the search is first used.

/** A word's place in the list is its id in the dictionary, so words must never move. */
const numberWords = (words: readonly string[]): readonly ListedWord[] =>
  words.map((word, index) => ({ wid: index + 1, word }));

let offlineWords: Promise<readonly ListedWord[]> | undefined;

/** After a failure the next call tries again. */
export const loadOfflineWords = (): Promise<readonly ListedWord[]> =>
  (offlineWords ??= import('./wordLists/offlineWords.json').then(
    ({ default: OFFLINE_WORD_LIST }) => numberWords(OFFLINE_WORD_LIST),
    (error) => {
      offlineWords = undefined;
      throw error;
    },
  ));

type Pick = readonly [wid: number, word: string];

/** Ids are stored as differences: "word|3" has an id 3 higher than the line before. */
export function numberPicks(lines: readonly string[]): Pick[] {
  let wid = 0;
  return lines.map((line) => {
    const [word = '', gap = '1'] = line.split('|');
    wid += Number(gap);
    return [wid, word];
  });
}

const RECOMMENDATION_COUNT = 6;

export function chooseRandomTuples<Entry>(
  list: readonly Entry[],
  count = RECOMMENDATION_COUNT,
  random: () => number = Math.random,
): Entry[] {
  const places = new Set<number>();
  const most = Math.min(count, list.length);
  while (places.size < most) places.add(Math.floor(random() * list.length));
  return [...places].map((place) => list[place]!);
}

export async function drawPicks(): Promise<Pick[]> {
  const { default: MOCK_WORD_TUPLES } = await import('./wordLists/randomPicks.json');
  return chooseRandomTuples(numberPicks(MOCK_WORD_TUPLES));
}
