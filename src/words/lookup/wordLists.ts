import type { ListedWord } from './suggestions';

// The words that the app knows without a network. They come with the first look at the search, not with the start.

export const loadOfflineWords = async (): Promise<readonly ListedWord[]> =>
  (await import('./wordLists/offlineWords')).OFFLINE_WORD_LIST;

type Pick = readonly [wid: number, word: string];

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

export const drawPicks = async (): Promise<Pick[]> =>
  chooseRandomTuples((await import('./wordLists/randomPicks')).MOCK_WORD_TUPLES);
