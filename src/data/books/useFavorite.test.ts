/*
 * Drives the hook with its store, to check that a change made through one action shows in what the
 * hook returns next.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import { useFavorite } from './useFavorite';

test('a view sees its star change', async () => {
  const { result } = renderHook(() => useFavorite());
  const cat = { word: 'cat', translation: '猫', packName: '小学英语' };

  await act(async () => expect(await result.current.quickToggle(cat)).toBe(true));
  // Another letter case, and no translation, still finds the word.
  expect(result.current.checkIsFavorite({ word: 'Cat' })).toBe(true);
  expect(result.current.getBooksContainingItem(cat)).toMatchObject([{ items: [{ coursePackName: '小学英语' }] }]);
  await act(async () => expect(await result.current.remove(cat)).toBe(true));
  expect(result.current).toMatchObject({ totalCount: 0, loading: false, error: null });
});
