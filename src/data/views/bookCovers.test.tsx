/*
 * Checks how book covers are addressed, preloaded, shared between cards and given up on.
 * Image.prefetch is replaced by a spy, so each test decides when a download succeeds, fails or
 * hangs, and reads the requested addresses back from the spy's calls. The covers that bookCovers
 * keeps live in its module and outlast a test, so the tests that draw cards use different
 * addresses.
 */
import { act, screen } from '@testing-library/react';
import { Image } from 'react-native';
import { afterEach, beforeEach, expect, it, type MockInstance, vi } from 'vitest';
import { draw } from '@/testing/render';
import { BookCard } from './BookCard';
import { COVER_TIMEOUT_MS, coverAddress, DEFAULT_COVER, preloadRemoteBookCoverSources } from './bookCovers';

let prefetch: MockInstance<typeof Image.prefetch>;
beforeEach(() => {
  prefetch = vi.spyOn(Image, 'prefetch').mockImplementation(async () => true);
});
afterEach(() => void vi.useRealTimers());

const asked = () => prefetch.mock.calls.map(([address]) => address);
/**
 * The empty act lets settled promises run their callbacks, so a download that is already decided
 * has reached the card before the test looks at it.
 */
const drawCard = async (cover: unknown) => {
  const card = draw(<BookCard cover={cover} title="七年级英语" />);
  await act(async () => {});
  return card;
};
/** Only the default cover shows the title as text. */
const hasDefaultCover = () => screen.queryByText('七年级英语') !== null;

it.each([
  [' https://a/B.jpg ', 'https://a/B.jpg'],
  [' NULL ', ''],
  ['n/a', ''],
  ['   ', ''],
  [undefined, ''],
  [{ uri: 'https://a/b.jpg' }, ''],
])('a catalogue that says %j means the cover "%s"', (cover, address) => {
  expect(coverAddress(cover)).toBe(address);
});

it('asks once for each cover of a screen, and again for one that could not be had', async () => {
  prefetch.mockImplementation((address) =>
    address.includes('gone') ? Promise.reject(new Error('404')) : Promise.resolve(true),
  );
  // Six entries leave two downloads: the third is the first again once trimmed, and "none", null
  // and 7 mean no cover.
  const covers = ['https://a/1.jpg', 'https://a/gone.jpg', ' https://a/1.jpg', 'none', null, 7];
  await preloadRemoteBookCoverSources(covers, DEFAULT_COVER);
  const { unmount } = await drawCard('https://a/1.jpg');
  expect(hasDefaultCover()).toBe(false);
  unmount();
  await drawCard('https://a/gone.jpg');
  expect(hasDefaultCover()).toBe(true);
  // The good cover is asked for once, by the preload. The failed one appears twice because a
  // failure isn't remembered.
  expect(asked()).toEqual(['https://a/1.jpg', 'https://a/gone.jpg', 'https://a/gone.jpg']);
});

it('two cards share a download; one that failed is tried again by the next card', async () => {
  // Only the first request fails. Both cards wait for that one promise, so both fall back to the
  // default cover.
  prefetch.mockRejectedValueOnce(new Error('offline'));
  const card = <BookCard cover="https://a/2.jpg" title="七年级英语" />;
  const { unmount } = draw(
    <>
      {[card, card].map((each, index) => (
        <div key={index}>{each}</div>
      ))}
    </>,
  );
  await act(async () => {});
  expect(screen.queryAllByText('七年级英语')).toHaveLength(2);
  unmount();
  await drawCard('https://a/2.jpg');
  expect(hasDefaultCover()).toBe(false);
  expect(asked()).toEqual(['https://a/2.jpg', 'https://a/2.jpg']);
});

it('gives up waiting after a while; a cover that comes later is there for the next card', async () => {
  vi.useFakeTimers();
  // Holds the resolver of the pending download, so that the test can let the cover arrive after
  // the card has given up.
  let arrive = (_isThere: boolean) => {};
  prefetch.mockImplementation(() => new Promise((resolve) => (arrive = resolve)));
  const { unmount } = await drawCard('https://a/slow.jpg');
  await act(() => vi.advanceTimersByTimeAsync(COVER_TIMEOUT_MS - 1));
  // One millisecond before the limit the card is still loading, and a loading card shows no title.
  expect(hasDefaultCover()).toBe(false);
  await act(() => vi.advanceTimersByTimeAsync(1));
  expect(hasDefaultCover()).toBe(true);
  unmount();
  await act(async () => arrive(true));
  await drawCard('https://a/slow.jpg');
  expect(hasDefaultCover()).toBe(false);
  // The late arrival was stored, so the second card needs no request of its own.
  expect(asked()).toHaveLength(1);
});
