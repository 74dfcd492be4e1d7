import { type ComponentRef, useEffect, useRef } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollViewInstance, View } from 'react-native';

type Box = ComponentRef<typeof View>;

/** Whoever is so near to the end wants to see what comes. */
const NEAR_END = 80;
/** What shows that there is more above. */
const ROOM_ABOVE_QUESTION = 8;

/**
 * Keeps the end of a growing list in sight, until the learner scrolls up to read. Each new line, by its id, leads back to
 * the end, but no further than its beginning stays in sight: the answers that are suggested below a question may fill a
 * phone on which somebody types.
 */
export function useFollowEnd(newestLine: string) {
  const list = useRef<ScrollViewInstance>(null);
  const content = useRef<Box>(null);
  const question = useRef<Box>(null);
  const place = useRef({
    isFollowing: true,
    isReadingBack: false,
    height: 0,
    room: 0,
    top: 0,
    heightAtTop: 0,
    goal: 0,
  });

  /** `isGrowing`: who reads on below the question isn't led back to it. */
  function follow({ animated, isGrowing = false }: { animated: boolean; isGrowing?: boolean }): void {
    const now = place.current;
    const goTo = (questionTop: number) => {
      const end = Math.max(0, now.height - now.room);
      now.goal = Math.min(end, questionTop);
      list.current?.scrollTo({ y: isGrowing ? Math.max(now.top, now.goal) : now.goal, animated });
    };
    if (!question.current || !content.current) return goTo(Infinity);
    question.current.measureLayout(content.current, (_left, top) => goTo(top - ROOM_ABOVE_QUESTION));
  }

  useEffect(() => {
    place.current.isFollowing = true;
    const frame = requestAnimationFrame(() => follow({ animated: true }));
    return () => cancelAnimationFrame(frame);
  }, [newestLine]);

  return {
    /** Around all lines. */
    content,
    /** The newest line that is there to be read; none while the learner's own is the newest. */
    question,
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
        else if (contentOffset.y < Math.min(now.top, now.goal) && contentSize.height === now.heightAtTop)
          now.isFollowing = false;
        now.top = contentOffset.y;
        now.heightAtTop = contentSize.height;
      },
      /** The keyboard opens or closes. */
      onLayout({ nativeEvent }: { nativeEvent: { layout: { height: number } } }): void {
        place.current.room = nativeEvent.layout.height;
        if (place.current.isFollowing) follow({ animated: false });
      },
      onContentSizeChange(_width: number, height: number): void {
        const now = place.current;
        const grown = height - now.height;
        now.height = height;
        if (now.isReadingBack) list.current?.scrollTo({ y: now.top + grown, animated: false });
        else if (now.isFollowing) follow({ animated: true, isGrowing: true });
        now.isReadingBack = false;
      },
    },
  };
}
