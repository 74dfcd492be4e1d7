import { type ComponentRef, useEffect, useRef } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollViewInstance, View } from 'react-native';

type Box = ComponentRef<typeof View>;

/** The list follows new lines again once the learner has scrolled this near to its end. */
const NEAR_END = 80;
/** A little of the line before stays in sight, to show that there is more above. */
const ROOM_ABOVE_LINE = 8;
/** A sentence and its correction need so much. An open keyboard leaves less: then the question is shown instead. */
const LEAST_ROOM_FOR_CORRECTION = 240;
/** By so much the room changes when a keyboard opens or closes; a field that grows by a line takes less. */
const LEAST_KEYBOARD = 100;
/** A correction may come after its reply. Later than this the learner reads on, and nothing moves. */
const CORRECTION_TIMEOUT_MS = 3000;

/** Browsers round where they scroll to. */
const isAt = (goal: number, top: number): boolean => Math.abs(top - goal) < 1;

/**
 * Keeps the end of a growing list in sight, until the learner scrolls up to read. Each new line, by its id, leads back to
 * the end, but no further than its beginning stays in sight: the answers that are suggested below a question may fill a
 * phone on which somebody types. A corrected sentence stays in sight with its correction, which may push the question out
 * of a small phone: the question is also read aloud.
 */
export function useFollowEnd(newestLine: string, isCorrected: boolean) {
  const list = useRef<ScrollViewInstance>(null);
  const content = useRef<Box>(null);
  const question = useRef<Box>(null);
  const correction = useRef<Box>(null);
  const place = useRef({
    isFollowing: true,
    isReadingBack: false,
    height: 0,
    room: 0,
    top: 0,
    heightAtTop: 0,
    goal: 0,
    /** Until the list has arrived at its goal, its place isn't one that the learner has scrolled to. */
    isOnItsWay: false,
    newestLine: '',
    cameAt: 0,
    /** The corrected sentence, until there is the room to read it. */
    unread: null as Box | null,
    shown: null as Box | null,
  });

  /** Always scrolls smoothly: a jump in the middle of a smooth scroll ends elsewhere, since browsers add the rest of it. */
  function follow({ isGrowing = false } = {}): void {
    const now = place.current;
    if (!isGrowing) {
      now.shown = now.room < LEAST_ROOM_FOR_CORRECTION ? null : now.unread;
      if (now.shown) now.unread = null;
    }
    const goTo = (beginning: number) => {
      const end = Math.max(0, now.height - now.room);
      now.goal = Math.min(end, beginning);
      // A learner who has scrolled further down to read isn't taken back.
      if (isGrowing && !now.isOnItsWay && now.top > now.goal) return;
      now.isOnItsWay = !isAt(now.goal, now.top);
      list.current?.scrollTo({ y: now.goal, animated: true });
    };
    const line = now.shown ?? question.current;
    if (!line || !content.current) return goTo(Infinity);
    line.measureLayout(content.current, (_left, top) => goTo(top - ROOM_ABOVE_LINE));
  }

  useEffect(() => {
    const now = place.current;
    if (now.newestLine !== newestLine) Object.assign(now, { newestLine, cameAt: performance.now(), isFollowing: true });
    now.unread = correction.current;
    if (!now.isFollowing || performance.now() - now.cameAt > CORRECTION_TIMEOUT_MS) return;
    const frame = requestAnimationFrame(() => follow());
    return () => cancelAnimationFrame(frame);
  }, [newestLine, isCorrected]);

  return {
    /** Around all lines. */
    content,
    /** The newest line that is there to be read; none while the learner's own is the newest. */
    question,
    /** The learner's sentence before it, when there is something to correct. */
    correction,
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
        // Scrolled up by hand. A list that shrinks moves up as well, and is followed on.
        else if (contentOffset.y < Math.min(now.top, now.goal) && contentSize.height === now.heightAtTop)
          now.isFollowing = false;
        now.top = contentOffset.y;
        if (isAt(now.goal, now.top)) now.isOnItsWay = false;
        now.heightAtTop = contentSize.height;
      },
      onLayout({ nativeEvent }: { nativeEvent: { layout: { height: number } } }): void {
        const now = place.current;
        const { height } = nativeEvent.layout;
        const isGrowing = Math.abs(height - now.room) < LEAST_KEYBOARD;
        now.room = height;
        if (now.isFollowing) follow({ isGrowing });
      },
      onContentSizeChange(_width: number, height: number): void {
        const now = place.current;
        const grown = height - now.height;
        now.height = height;
        if (now.isReadingBack) list.current?.scrollTo({ y: now.top + grown, animated: false });
        else if (now.isFollowing) follow({ isGrowing: true });
        now.isReadingBack = false;
      },
    },
  };
}
