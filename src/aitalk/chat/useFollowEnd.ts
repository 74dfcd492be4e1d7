import { type ComponentRef, useEffect, useRef } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollViewInstance, View } from 'react-native';

type Box = ComponentRef<typeof View>;

/** When the learner scrolls to within this distance (px) of the list's end, the list follows new lines again. */
const NEAR_END = 80;
/** Part of the previous line stays visible, to show that there is more above. */
const ROOM_ABOVE_LINE = 8;
/**
 * The list scrolls to the learner's corrected sentence only if the list is at least this high (px). Otherwise, as above
 * an open keyboard, the list scrolls to the coach's question.
 */
const LEAST_ROOM_FOR_CORRECTION = 240;
/**
 * If the list's height changes by this much (px), a keyboard was opened or closed, and the list scrolls to its newest
 * line again. Smaller changes come from a text field that grows.
 */
const LEAST_KEYBOARD = 100;
/** If a correction arrives later than this after the coach's reply, the list doesn't scroll up to the correction. */
const CORRECTION_TIMEOUT_MS = 3000;

/** Ignores differences below 1 px, because browsers round scroll positions. */
const isAt = (goal: number, top: number): boolean => Math.abs(top - goal) < 1;

/**
 * Scrolls a conversation to each new line, and follows the text as it grows, until the learner scrolls up. The
 * beginning of the new line stays visible, even if its suggested answers don't fit on the screen.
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
    /** The app is scrolling the list to a new line, and the list hasn't arrived there yet. */
    isOnItsWay: false,
    newestLine: '',
    cameAt: 0,
    /** The learner's corrected sentence, until the list has scrolled to that sentence. */
    unread: null as Box | null,
    shown: null as Box | null,
  });

  /**
   * Scrolls to the newest line, always smoothly: in browsers, a jump during a smooth scroll ends in the wrong place.
   */
  function follow({ isGrowing = false } = {}): void {
    const now = place.current;
    if (!isGrowing) {
      now.shown = now.room < LEAST_ROOM_FOR_CORRECTION ? null : now.unread;
      if (now.shown) now.unread = null;
    }
    const goTo = (beginning: number) => {
      const end = Math.max(0, now.height - now.room);
      now.goal = Math.min(end, beginning);
      // The learner has scrolled further down to read: don't scroll back up.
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
    /** Ref of the view around all lines. */
    content,
    /** Ref of the coach's newest line; unset while the learner's own line is the newest. */
    question,
    /** Ref of the learner's last sentence, if it has a correction. */
    correction,
    /** Call this before earlier lines are added at the top: the list then keeps its place. */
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
        // Stops following the conversation when the learner scrolls up. If the content's height has changed, the list
        // moved by itself, for example because suggested answers were closed.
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
