import { expect, it, vi } from 'vitest';
import { soundFiles } from '@/sound/soundFiles';
import { fetchRecordings } from './recordings';

it('fetches the next lesson as long as somebody waits for it, and no more of it than there is room for', async () => {
  const leaving = new AbortController();
  let leavesAfter = 3;
  const hold = vi.spyOn(soundFiles, 'hold').mockImplementation(async (address) => {
    if (!--leavesAfter) leaving.abort();
    return address;
  });
  const items = Array.from({ length: 1000 }, (_, place) => ({ english: `word ${place}` }));
  await fetchRecordings(items, 'american', leaving.signal);
  expect(hold).toHaveBeenCalledTimes(3);
  await fetchRecordings(items, 'american', new AbortController().signal);
  expect(hold.mock.calls.length).toBeLessThan(300);
});
