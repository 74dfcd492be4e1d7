/*
 * Checks the order of tracks and pauses in a walkman queue, written as one line of text, and the
 * fairness of `shuffleArray`.
 */
import { expect, it } from 'vitest';
import type { WalkmanSettings } from '@/app/settings/learnSettings';
import { shuffleArray } from '@/app/values/lists';
import { buildWalkmanQueueForSourceIndexes, markLastPause } from './queue';

/**
 * Three items cover the cases: A has both recordings, B lacks the meaning, and C lacks the word's
 * own recording, so it is left out although its meaning exists.
 */
const build = (settings: Partial<WalkmanSettings> = {}) => {
  const chosen: WalkmanSettings = {
    playCount: 3,
    repeatIntervalMs: 1000,
    sentenceIntervalMs: 1500,
    shuffle: false,
    showText: true,
    completionBehavior: 'loop',
    ...settings,
  };
  const tracks = buildWalkmanQueueForSourceIndexes({
    sentences: [{ english: 'A' }, { word: 'B' }, { english: 'C' }],
    sentenceUrls: ['a', 'b', null],
    translationUrls: ['甲', null, '丙'],
    settings: chosen,
    sourceIndexes: [0, 1, 2],
    getSilenceUrl: (ms) => `${ms}`,
  });
  // C is last in the play order but has no tracks, so the mark has to land on B's final pause.
  const marked = markLastPause(tracks, [0, 1, 2], chosen);
  return marked.map(({ url, walkmanMeta: { reason } }) => (reason ? `${url} ${reason}` : url)).join(', ');
};

it('says each item three times, with its meaning after each time', () => {
  expect(build()).toBe(
    'a, 甲, 1000 repeat, a, 甲, 1000 repeat, a, 甲, 1500 sentence, b, 1000 repeat, b, 1000 repeat, b, 1500 cycle',
  );
});

it.each([
  [{ playCount: 1, completionBehavior: 'pause' as const }, 'a, 甲, 1500 sentence, b, 1500 completion'],
  [
    { playCount: 1.6, sentenceIntervalMs: 4800 },
    'a, 甲, 1000 repeat, a, 甲, 4800 sentence, b, 1000 repeat, b, 4800 cycle',
  ],
])('follows the settings: %o', (settings, expected) => {
  // A play count of 1.6 is rounded to 2, hence one `repeat` pause per item.
  expect(build(settings)).toBe(expected);
});

// Goes through 3 × 2 = 6 combinations of random numbers, one for each of the six orders of three
// items. A biased shuffle would give some order twice and miss another.
it('draws each order equally often', () => {
  const seen = new Map<string, number>();
  for (let first = 0; first < 3; first += 1) {
    for (let second = 0; second < 2; second += 1) {
      const numbers = [first / 3, second / 2];
      const order = shuffleArray([0, 1, 2], () => numbers.shift()!).join('');
      seen.set(order, (seen.get(order) ?? 0) + 1);
    }
  }
  expect([...seen.values()]).toEqual([1, 1, 1, 1, 1, 1]);
});
