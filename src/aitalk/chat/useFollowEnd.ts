import { useEffect, useRef } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollViewInstance } from 'react-native';

/** Whoever is so near to the end wants to see what comes. */
const NEAR_END = 80;

/**
 * Keeps the end of a growing list in sight, until the learner scrolls up to read. Each new line, by its id, leads back to
 * the end.
 */
export function useFollowEnd(newestLine: string) {
  const list = useRef<ScrollViewInstance>(null);
  const place = useRef({ isFollowing: true, isReadingBack: false, height: 0, top: 0, heightAtTop: 0 });

  useEffect(() => {
    place.current.isFollowing = true;
    const frame = requestAnimationFrame(() => list.current?.scrollToEnd({ animated: true }));
    return () => cancelAnimationFrame(frame);
  }, [newestLine]);

  return {
    /** Earlier lines are about to come in above: what is being read stays where it is. */
    readBack(): void {
      place.current.isReadingBack = true;
    },
    scrolling: {
      ref: list,
      scrollEventThrottle: 50,
      onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>): void {
        const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
        const now = place.current;
        if (contentSize.height - layoutMeasurement.height - contentOffset.y < NEAR_END) now.isFollowing = true;
        // A list that shrinks moves up as well.
        else if (contentOffset.y < now.top && contentSize.height === now.heightAtTop) now.isFollowing = false;
        now.top = contentOffset.y;
        now.heightAtTop = contentSize.height;
      },
      /** The keyboard opens or closes. */
      onLayout(): void {
        if (place.current.isFollowing) list.current?.scrollToEnd({ animated: false });
      },
      onContentSizeChange(_width: number, height: number): void {
        const now = place.current;
        if (now.isReadingBack) list.current?.scrollTo({ y: now.top + height - now.height, animated: false });
        else if (now.isFollowing) list.current?.scrollToEnd({ animated: true });
        place.current = { ...now, height, isReadingBack: false };
      },
    },
  };
}
