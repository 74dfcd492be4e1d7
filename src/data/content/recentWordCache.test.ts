/*
 * Checks that opening one word beyond the limit drops the least recently used page and no other,
 * and that kept pages can be read offline.
 */
import { expect, test, vi } from 'vitest';
import { cacheStorage } from '@/app/storage';
import { serve } from '@/testing/server';
import { fetchWordFile, MAX_KEPT_WORDS } from './recentWordCache';

test('the words opened lately are there without a network, and no more than that', async () => {
  let isOnline = true;
  const url = await serve(({ path }) => (isOnline ? [200, { word: path.slice(1) }] : undefined));
  const earlier = Array.from({ length: MAX_KEPT_WORDS }, (_, word) => `${url}/${word}`);
  // A full list is written beforehand, so a single new word is enough to exceed the limit.
  await cacheStorage.set('opened_words', earlier);
  for (const word of [0, 1]) await cacheStorage.set(earlier[word]!, `{"word":"${word}"}`);

  expect(await fetchWordFile(`${url}/new`)).toEqual({ word: 'new' });
  await vi.waitFor(async () => expect(await cacheStorage.get(earlier[0]!)).toBeNull(), 20_000);
  isOnline = false;
  expect(await fetchWordFile(`${url}/new`)).toEqual({ word: 'new' });
  // Word 1 was next in line, so its presence shows that just one page was removed.
  expect(await fetchWordFile(earlier[1]!)).toEqual({ word: '1' });
  await expect(fetchWordFile(earlier[0]!)).rejects.toThrow();
});
