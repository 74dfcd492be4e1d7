import { useCallback, useEffect, useRef, useState } from 'react';
import type { LayoutChangeEvent, NativeScrollEvent, NativeSyntheticEvent, ScrollViewInstance } from 'react-native';

export const SECTION_LABELS = {
  overview: '课程概览',
  goals: '学习目标',
  lecture: '完整讲解',
  explanations: '知识解析',
  examples: '原创例句',
  mistakes: '常见错误',
} as const;

export type SectionId = keyof typeof SECTION_LABELS;
export const SECTION_IDS = Object.keys(SECTION_LABELS) as SectionId[];

/** Gives a section's `onLayout` handler, which stores the section's position on the page. */
export type PlaceSection = (id: SectionId) => (event: LayoutChangeEvent) => void;

const SCROLL_EVENT_MS = 80;
/** After a tap in the table of contents, scrolling doesn't change the highlighted section for this time. */
const JUMP_START_MS = 700;
/** The page has stopped scrolling when no scroll event comes for this long. */
const JUMP_REST_MS = 200;
const ROOM_ABOVE = 24;
const SEEN_BELOW_TOP = 80;

/** In the table of contents, highlights the section that is being read. */
export function useSectionSpy(shown: Record<SectionId, boolean>) {
  const scroll = useRef<ScrollViewInstance>(null);
  const positions = useRef(new Map<SectionId, number>());
  const jump = useRef<ReturnType<typeof setTimeout>>(undefined);
  const [chosen, setChosen] = useState<SectionId>();

  const endJump = useCallback(() => {
    clearTimeout(jump.current);
    jump.current = undefined;
  }, []);
  useEffect(() => endJump, [endJump]);
  function holdJump(duration: number): void {
    clearTimeout(jump.current);
    jump.current = setTimeout(endJump, duration);
  }
  const reset = useCallback(() => setChosen(undefined), []);

  const place: PlaceSection = useCallback(
    (id) =>
      ({ nativeEvent }) =>
        void positions.current.set(id, nativeEvent.layout.y),
    [],
  );

  function jumpTo(id: SectionId): void {
    holdJump(JUMP_START_MS);
    setChosen(id);
    scroll.current?.scrollTo({ y: Math.max(0, (positions.current.get(id) ?? 0) - ROOM_ABOVE), animated: true });
  }

  function follow({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>): void {
    if (jump.current !== undefined) return holdJump(JUMP_REST_MS);
    const sorted = [...positions.current].sort(([, one], [, other]) => one - other);
    const seen = sorted.filter(([, top]) => nativeEvent.contentOffset.y + SEEN_BELOW_TOP >= top);
    const [section] = seen.at(-1) ?? sorted[0] ?? [];
    if (section) setChosen(section);
  }

  return {
    scroll,
    active: chosen ?? SECTION_IDS.find((id) => shown[id]),
    jumpTo,
    place,
    reset,
    scrollHandlers: {
      onScroll: follow,
      scrollEventThrottle: SCROLL_EVENT_MS,
      onScrollEndDrag: endJump,
      onMomentumScrollEnd: endJump,
    },
  };
}
