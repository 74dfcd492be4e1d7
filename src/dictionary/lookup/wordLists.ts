import type { ListedWord } from './suggestions';

// The words that the app knows without a network. They come with the first look at the search, not with the start.

/** The most used first; a word's number is its place. */
const numberWords = (words: readonly string[]): readonly ListedWord[] =>
  words.map((word, index) => ({ wid: index + 1, word }));

let offlineWords: Promise<readonly ListedWord[]> | undefined;

/** Whoever asks after a failure tries again. */
export const loadOfflineWords = (): Promise<readonly ListedWord[]> =>
  (offlineWords ??= import('./wordLists/offlineWords.json').then(
    ({ default: OFFLINE_WORD_LIST }) => numberWords(OFFLINE_WORD_LIST),
    (error) => {
      offlineWords = undefined;
      throw error;
    },
  ));

type Pick = readonly [wid: number, word: string];

/** A word that doesn't follow the one before says behind "|" how far its number is from it. */
export function numberPicks(lines: readonly string[]): Pick[] {
  let wid = 0;
  return lines.map((line) => {
    const [word = '', gap = '1'] = line.split('|');
    wid += Number(gap);
    return [wid, word];
  });
}

const RECOMMENDATION_COUNT = 6;

/** Picks by chance, none twice. */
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
