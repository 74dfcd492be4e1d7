import { type ComponentRef, useEffect, useRef } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollViewInstance, View } from 'react-native';

type Box = ComponentRef<typeof View>;

/** Within this distance (px) of its end, the list follows new lines again. */
const NEAR_END = 80;
/** Part of the previous line stays visible, to show that there is more above. */
const ROOM_ABOVE_LINE = 8;
/** A list less tall than this (px) scrolls to the coach's question, not to the correction of the learner's sentence. */
const LEAST_ROOM_FOR_CORRECTION = 425;
/** Smaller changes (px) of the list's height come from a growing text field, not from a keyboard. */
const LEAST_KEYBOARD = 100;
/** The list doesn't scroll up to a correction that arrives later than this after the reply. */
const CORRECTION_TIMEOUT_MS = 3000;

/** Ignores differences below 1 px, because browsers round scroll positions. */
const isAt = (goal: number, top: number): boolean => Math.abs(top - goal) < 1;

/** Scrolls a conversation to the beginning of each new line, until the learner scrolls up. */
export function useFollowEnd(newestLine: string, isCorrected: boolean) {
  const list = useRef<ScrollViewInstance>(null);
  const content = useRef<Box>(null);
  const question = useRef<Box>(null);
  const correction = useRef<Box>(null);
  const place = useRef({
    isFollowing: true,
    isAddingEarlierLines: false,
    height: 0,
    room: 0,
    top: 0,
    heightAtTop: 0,
    goal: 0,
    isAutoScrolling: false,
    newestLine: '',
    cameAt: 0,
    unseenCorrection: null as Box | null,
    shownCorrection: null as Box | null,
  });

  /** Always scrolls smoothly: in browsers, a jump during a smooth scroll ends in the wrong place. */
  function follow({ isGrowing = false } = {}): void {
    const now = place.current;
    if (!isGrowing) {
      now.shownCorrection = now.room < LEAST_ROOM_FOR_CORRECTION ? null : now.unseenCorrection;
      if (now.shownCorrection) now.unseenCorrection = null;
    }
    const goTo = (beginning: number) => {
      const end = Math.max(0, now.height - now.room);
      now.goal = Math.min(end, beginning);
      // The learner has scrolled further down to read: don't scroll back up.
      if (isGrowing && !now.isAutoScrolling && now.top > now.goal) return;
      now.isAutoScrolling = !isAt(now.goal, now.top);
      list.current?.scrollTo({ y: now.goal, animated: true });
    };
    const line = now.shownCorrection ?? question.current;
    if (!line || !content.current) return goTo(Infinity);
    line.measureLayout(content.current, (_left, top) => goTo(top - ROOM_ABOVE_LINE));
  }

  useEffect(() => {
    const now = place.current;
    if (now.newestLine !== newestLine) Object.assign(now, { newestLine, cameAt: performance.now(), isFollowing: true });
    now.unseenCorrection = correction.current;
    if (!now.isFollowing || performance.now() - now.cameAt > CORRECTION_TIMEOUT_MS) return;
    const frame = requestAnimationFrame(() => follow());
    return () => cancelAnimationFrame(frame);
  }, [newestLine, isCorrected]);

  return {
    /** Ref of the view around all lines. */
    content,
    /** Ref of the coach's newest line, to which the list scrolls. Without such a line, it scrolls to its end. */
    question,
    /** Ref of the learner's last sentence, if it has a correction. */
    correction,
    /** Call this before earlier lines are added at the top. */
    keepPlace(): void {
      place.current.isAddingEarlierLines = true;
    },
    scrolling: {
      ref: list,
      scrollEventThrottle: 50,
      onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>): void {
        const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
        const now = place.current;
        if (contentSize.height - layoutMeasurement.height - contentOffset.y < NEAR_END) now.isFollowing = true;
        // A scroll up while the content keeps its height can only come from the learner: stops following new lines.
        else if (contentOffset.y < Math.min(now.top, now.goal) && contentSize.height === now.heightAtTop)
          now.isFollowing = false;
        now.top = contentOffset.y;
        if (isAt(now.goal, now.top)) now.isAutoScrolling = false;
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
        if (now.isAddingEarlierLines) list.current?.scrollTo({ y: now.top + grown, animated: false });
        else if (now.isFollowing) follow({ isGrowing: true });
        now.isAddingEarlierLines = false;
      },
    },
  };
}
