import { useEffect, useState } from 'react';
import { Image, type ImageSourcePropType } from 'react-native';
import { getImageUrl } from '@/app/images/images';
import { asList } from '@/app/values/values';
import { withTimeout } from '@/app/values/withTimeout';
import defaultCover from '../../../assets/images/cover.png';

// Covers of books, fetched once for all who draw them.

/** Cards show a book's cover picture when it has one. */
const BOOK_COVER_ENABLED = true;

/** Stands in for a cover that is missing or can't be had; the title belongs on it. */
export const DEFAULT_COVER: ImageSourcePropType = defaultCover;

/** Catalogues have these in place of a missing cover. */
const NO_COVER = ['null', 'undefined', 'none', 'n/a'];

/** The address of a book's cover, or "" when it has none. */
export function coverAddress(cover: unknown): string {
  const address = typeof cover === 'string' ? cover.trim() : '';
  return NO_COVER.includes(address.toLowerCase()) ? '' : address;
}

const STOCK_COVERS = ['small', 'middle', 'high'].map((name) => getImageUrl(`book_cover/${name}.jpg`).toLowerCase());

const isStockCover = (address: string): boolean => STOCK_COVERS.includes(address.toLowerCase());

/** How long anybody waits for a cover. */
export const COVER_TIMEOUT_MS = 10_000;

const covers = new Map<string, ImageSourcePropType>();
const underWay = new Map<string, Promise<ImageSourcePropType>>();

async function fetchCover(address: string): Promise<ImageSourcePropType> {
  await Image.prefetch(address);
  const source = { uri: address };
  covers.set(address, source); // one that comes too late is there for the next card
  return source;
}

/** The picture to draw for an address. Rejects when it can't be had: the next card tries again. */
async function getRemoteCoverSource(
  address: string,
  fallbackSource: ImageSourcePropType,
): Promise<ImageSourcePropType> {
  if (!address) return fallbackSource;
  const known = covers.get(address) ?? underWay.get(address);
  if (known) return known;
  const cover = withTimeout(COVER_TIMEOUT_MS, fetchCover(address)).finally(() => underWay.delete(address));
  underWay.set(address, cover);
  return cover;
}

/** Has the covers at hand before they are drawn. One that fails is asked for again by its card. */
export async function preloadRemoteBookCoverSources(list: unknown, fallbackSource: ImageSourcePropType): Promise<void> {
  if (!BOOK_COVER_ENABLED) return;
  const addresses = new Set(asList(list).map(coverAddress).filter(Boolean));
  const preload = (address: string) => getRemoteCoverSource(address, fallbackSource).catch(() => {});
  await Promise.all([...addresses].map(preload));
}

type CoverRequest = {
  hasEffectiveCover: boolean;
  normalizedCover: string;
  fallbackSource: ImageSourcePropType;
};

/** The picture that a card draws, or null while it is on its way. */
function useRemoteBookCoverSource({ hasEffectiveCover, normalizedCover, fallbackSource }: CoverRequest) {
  const address = BOOK_COVER_ENABLED && hasEffectiveCover ? normalizedCover : '';
  const [found, setFound] = useState<{ address: string; source: ImageSourcePropType | null }>();
  const atHand = address ? (covers.get(address) ?? null) : fallbackSource;
  const imageSource = found?.address === address ? found.source : atHand;
  const setImageSource = (source: ImageSourcePropType | null) => setFound({ address, source });

  useEffect(() => {
    if (!address || covers.has(address)) return;
    let isWanted = true;
    const show = (source: ImageSourcePropType) => isWanted && setFound({ address, source });
    getRemoteCoverSource(address, fallbackSource).then(show, () => show(fallbackSource));
    return () => {
      isWanted = false;
    };
  }, [address, fallbackSource]);

  return { imageSource, setImageSource };
}

/** What a card draws of a book's cover: the properties of its `Picture`, or null while that is on its way. */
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
      onError: () => setImageSource(DEFAULT_COVER),
    },
    /** Many books share the picture: it shows no title. */
    isUntitled: imageSource === DEFAULT_COVER || isStockCover(address),
  };
}
