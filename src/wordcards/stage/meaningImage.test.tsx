/*
 * Checks that a failed picture lookup is not remembered: the first card meets a dead network, and
 * a second card for the same word must search again and show the address.
 */
import { screen } from '@testing-library/react';
import { Image } from 'react-native';
import { expect, it, vi } from 'vitest';
import { draw } from '@/testing/render';
import { useWordLearnMeaningImage } from './meaningImage';

it('a drawing that a lost network has hidden is there for the next card', async () => {
  const prefetch = vi.spyOn(Image, 'prefetch').mockRejectedValueOnce(new Error('offline')).mockResolvedValue(true);
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const Card = () => useWordLearnMeaningImage({ word: 'apple', chinese: '苹果' });
  // Taken before the spy is set, since the mock would otherwise call itself.
  const ownFetch = globalThis.fetch;
  // Both the prefetch and this HEAD request must fail, because a 4xx answer would count as "no
  // picture" and be remembered.
  vi.spyOn(globalThis, 'fetch').mockImplementation((address, options) =>
    options?.method === 'HEAD' ? Promise.reject(new TypeError('Failed to fetch')) : ownFetch(address, options),
  );
  const { unmount } = draw(<Card />);
  // The failed lookup is forgotten in the same handler that warns, so the second card must not be
  // drawn earlier.
  await vi.waitFor(() => expect(console.warn).toHaveBeenCalled());
  unmount();
  draw(<Card />);
  expect(await screen.findByText(/^http/)).toBeTruthy();
  expect(prefetch).toHaveBeenCalledTimes(2);
});
