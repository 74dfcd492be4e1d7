/*
 * Turns whatever a catalogue holds for a cover into an image source that a card can draw.
 * Preloading and the cards' hook both go through one function, which looks first among the
 * finished covers, then among the downloads under way, and only then starts a download. A finished
 * cover stays for as long as the module is loaded, while a failed or timed-out one leaves no
 * entry, so that a later card can try again.
 */
import { useEffect, useState } from 'react';
import { Image, type ImageSourcePropType } from 'react-native';
import { getImageUrl } from '@/app/images/images';
import { asList } from '@/app/values/values';
import { withTimeout } from '@/app/values/withTimeout';
import defaultCover from '../../../assets/images/cover.webp';

// Downloads each book's cover once, for all cards.

/** Set this to false to show the default cover on all books. */
const BOOK_COVER_ENABLED = true;

/**
 * useCover compares sources with this by identity, so a copy of the default cover wouldn't count
 * as untitled.
 */
export const DEFAULT_COVER: ImageSourcePropType = defaultCover;

/** Catalogues have these texts instead of a missing cover's address. */
const NO_COVER = ['null', 'undefined', 'none', 'n/a'];

export function coverAddress(cover: unknown): string {
  const address = typeof cover === 'string' ? cover.trim() : '';
  return NO_COVER.includes(address.toLowerCase()) ? '' : address;
}

/**
 * Lower-cased here and in isStockCover, so that the comparison ignores case.
 */
const STOCK_COVERS = ['small', 'middle', 'high'].map((name) => getImageUrl(`book_cover/${name}.jpg`).toLowerCase());

const isStockCover = (address: string): boolean => STOCK_COVERS.includes(address.toLowerCase());

export const COVER_TIMEOUT_MS = 10_000;

/**
 * Holds only covers whose prefetch succeeded, by trimmed address.
 */
const covers = new Map<string, ImageSourcePropType>();
/**
 * Lets callers that ask for the same address during a download wait for one promise.
 */
const underWay = new Map<string, Promise<ImageSourcePropType>>();

async function fetchCover(address: string): Promise<ImageSourcePropType> {
  await Image.prefetch(address);
  const source = { uri: address };
  covers.set(address, source); // after the timeout too: the next card uses it
  return source;
}

async function getRemoteCoverSource(
  address: string,
  fallbackSource: ImageSourcePropType,
): Promise<ImageSourcePropType> {
  if (!address) return fallbackSource;
  const known = covers.get(address) ?? underWay.get(address);
  if (known) return known;
  // The entry goes on success, failure and timeout alike. If it stayed after a failure, later
  // cards would get the same rejected promise instead of a new try.
  const cover = withTimeout(COVER_TIMEOUT_MS, fetchCover(address)).finally(() => underWay.delete(address));
  underWay.set(address, cover);
  return cover;
}

export async function preloadRemoteBookCoverSources(list: unknown, fallbackSource: ImageSourcePropType): Promise<void> {
  if (!BOOK_COVER_ENABLED) return;
  const addresses = new Set(asList(list).map(coverAddress).filter(Boolean));
  // Each failure is swallowed here, so one bad cover neither rejects the preload nor ends the wait
  // for the others.
  const preload = (address: string) => getRemoteCoverSource(address, fallbackSource).catch(() => {});
  await Promise.all([...addresses].map(preload));
}

type CoverRequest = {
  hasEffectiveCover: boolean;
  normalizedCover: string;
  fallbackSource: ImageSourcePropType;
};

function useRemoteBookCoverSource({ hasEffectiveCover, normalizedCover, fallbackSource }: CoverRequest) {
  const address = BOOK_COVER_ENABLED && hasEffectiveCover ? normalizedCover : '';
  // The source is kept with its address. When a card is given another book, the old entry no
  // longer matches and is ignored without a reset.
  const [found, setFound] = useState<{ address: string; source: ImageSourcePropType | null }>();
  // Without an address the fallback shows at once; an address that isn't downloaded yet gives
  // null, which means loading.
  const atHand = address ? (covers.get(address) ?? null) : fallbackSource;
  const imageSource = found?.address === address ? found.source : atHand;
  const setImageSource = (source: ImageSourcePropType | null) => setFound({ address, source });

  useEffect(() => {
    if (!address || covers.has(address)) return;
    // Keeps an answer for an earlier address, or for an unmounted card, from setting state.
    let isWanted = true;
    const show = (source: ImageSourcePropType) => isWanted && setFound({ address, source });
    getRemoteCoverSource(address, fallbackSource).then(show, () => show(fallbackSource));
    return () => {
      isWanted = false;
    };
  }, [address, fallbackSource]);

  return { imageSource, setImageSource };
}

/** `picture` is null while it's loading. */
export function useCover(cover: unknown) {
  const address = coverAddress(cover);
  const { imageSource, setImageSource } = useRemoteBookCoverSource({
    hasEffectiveCover: Boolean(address),
    normalizedCover: address,
    fallbackSource: DEFAULT_COVER,
  });
  return {
    picture: imageSource && {
      source: imageSource,
      // Changes this card only: the address stays among the finished covers, so another card will
      // try to draw it.
      onError: () => setImageSource(DEFAULT_COVER),
    },
    isUntitled: imageSource === DEFAULT_COVER || isStockCover(address),
  };
}
