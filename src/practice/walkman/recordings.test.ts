/*
 * Runs one fetcher through four calls against a mocked course and mocked sound files, so each call
 * goes on from what the earlier ones left over. A call gives whether everything is there and how
 * many recordings it asked for.
 */
import { expect, it, vi } from 'vitest';
import { courseApi } from '@/data/content/courseApi';
import { soundFiles } from '@/sound/soundFiles';
import { createFetcher } from './recordings';

it('asks for the next lesson until all of it is there, as long as somebody waits, and for no more than there is room', async () => {
  const lesson = (loadFailed: boolean) => async () => ({ statements: [], loadFailed }) as never;
  const getCourse = vi
    .spyOn(courseApi, 'getCourse')
    .mockImplementation(lesson(false))
    .mockImplementationOnce(lesson(true));
  const asked = vi.spyOn(soundFiles, 'fetch').mockResolvedValue(true);
  const items = Array.from({ length: 1000 }, (_, place) => ({ english: `word ${place}` }));
  const fetchMissing = createFetcher({ file: 'next', accent: 'american', itemsOf: () => items });
  const ask = async (isAwaited = () => true) => {
    asked.mockClear();
    return [await fetchMissing(isAwaited), asked.mock.calls.length];
  };
  expect(await ask()).toEqual([false, 0]); // the lesson couldn't be loaded
  expect(await ask(() => asked.mock.calls.length < 3)).toEqual([false, 3]);
  asked.mockResolvedValueOnce(true).mockResolvedValueOnce(false);
  expect(await ask()).toEqual([false, 2]); // one recording failed
  // Of 1000 words only the first 100 are taken: 3 came with the second call and 1 with the third,
  // which leaves 96, the failed one among them.
  expect(await ask()).toEqual([true, 96]);
  expect(getCourse).toHaveBeenCalledTimes(2);
});
