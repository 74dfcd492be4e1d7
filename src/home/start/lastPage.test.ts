/*
 * Checks which stored pages `readLastPage` accepts.
 */
import { expect, test } from 'vitest';
import { storage } from '@/app/storage';
import { knownLastPage, readLastPage } from './lastPage';

const recommendations = { books: [], words: [] };

// The unusable pages must come first: once a page is accepted, `readLastPage` returns at once and
// the module keeps that page for later tests.
test('a page that another version has kept is none; its own is there', async () => {
  for (const page of [{ shelf: [false], recommendations }, { shelf: {}, recommendations }, { shelf: [] }, 'page']) {
    await storage.set('home_last_page', page);
    await readLastPage();
    expect(knownLastPage()).toBeNull();
  }
  const page = { shelf: [['p', { title: 'Book' }]], identity: 'k12', recommendations };
  await storage.set('home_last_page', page);
  await readLastPage();
  expect(knownLastPage()).toEqual(page);
});
