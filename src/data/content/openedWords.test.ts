/*
 * Opens 601 word files against a local server, then cuts the connection to see which ones can
 * still be read.
 */
import { expect, test, vi } from 'vitest';
import { cacheStorage } from '@/app/storage';
import { serve } from '@/testing/server';
import { fetchWordFile } from './openedWords';

test('the words opened lately are there without a network, and no more than that', async () => {
  let isOnline = true;
  const url = await serve(({ path }) => (isOnline ? [200, { word: path.slice(1) }] : undefined));
  // Word 0 is awaited alone, so it is the oldest entry when the other 600 arrive.
  await fetchWordFile(`${url}/0`);
  await Promise.all(Array.from({ length: 600 }, (_, word) => fetchWordFile(`${url}/${word + 1}`)));
  await vi.waitFor(async () => expect(await cacheStorage.get(`${url}/0`)).toBeNull());
  isOnline = false;
  expect(await fetchWordFile(`${url}/600`)).toEqual({ word: '600' });
  await expect(fetchWordFile(`${url}/0`)).rejects.toThrow();
});
