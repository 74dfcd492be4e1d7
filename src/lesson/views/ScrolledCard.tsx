import {
  type ComponentRef,
  createContext,
  type ReactNode,
  type RefObject,
  use,
  useEffect,
  useEffectEvent,
  useRef,
} from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

type Box = RefObject<ComponentRef<typeof View> | null>;

/** The question above the words is readable if no more than this is scrolled away. */
const MAX_ABOVE_QUESTION = 36;

const RevealContext = createContext<(box: Box) => void>(() => {});

export type ScrolledCardProps = {
  /** `head` and `foot` are above and below the card, and don't scroll with it. */
  head?: ReactNode;
  foot?: ReactNode;
  /** Called with the height that has to be scrolled to, if the card is too high. */
  onOverflow?: (hiddenHeight: number) => void;
  children: ReactNode;
};

/** A centred card that scrolls if it's too high, so that the typed word stays visible. */
export function ScrolledCard({ head, foot, onOverflow, children }: ScrolledCardProps) {
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const content = useRef<ComponentRef<typeof View>>(null);
  const seen = useRef({ top: 0, height: 0 });
  const revealed = useRef<Box>(null);
  const cardHeight = useRef(0);
  const check = useRef(0);

  function scrollTo(y: number): void {
    scroller.current?.scrollTo({ y, animated: false });
    seen.current.top = y;
  }
  function reveal(box: Box, place = seen.current.top): void {
    revealed.current = box;
    const { height: room } = seen.current;
    if (cardHeight.current <= room + 1) return; // the whole card is visible, and measuring is slow
    requestAnimationFrame(() => {
      scrollTo(place); // undoes the browser's own scrolling
      if (!content.current) return;
      box.current?.measureLayout(content.current, (_left, top, _width, height) => {
        const isSeen = top >= place && top + height <= place + room;
        const least = Math.max(0, top + height - room);
        if (!isSeen) scrollTo(least < MAX_ABOVE_QUESTION ? least : top - (room - height) / 2);
      });
    });
  }
  function checkOverflow(): void {
    if (!onOverflow) return;
    cancelAnimationFrame(check.current);
    check.current = requestAnimationFrame(() => {
      // With reduced motion, browsers give the fields their new width a frame late.
      check.current = requestAnimationFrame(() => {
        // Measures both anew, since their heights are reported one after the other.
        scroller.current?.getNativeScrollRef()?.measure((_left, _top, _width, room) => {
          content.current?.measure((_x, _y, _across, height) => {
            if (room > 0 && height > room + 1) onOverflow(height - room);
          });
        });
      });
    });
  }
  return (
    <View style={styles.room}>
      {head}
      <ScrollView
        ref={scroller}
        keyboardShouldPersistTaps="always"
        scrollsChildToFocus={false} // Android would scroll to the end of the field that lies over a text to copy
        scrollEventThrottle={1} // with a greater value, Android drops the last scroll event
        onScroll={({ nativeEvent }) => (seen.current.top = nativeEvent.contentOffset.y)}
        onLayout={({ nativeEvent }) => {
          seen.current.height = nativeEvent.layout.height;
          // When a keyboard opens or closes, the card scrolls no further than needed, to keep the question visible.
          if (revealed.current) reveal(revealed.current, 0);
          checkOverflow();
        }}
        contentContainerStyle={styles.grow}
        style={head ? styles.asHighAsCard : styles.page}
      >
        <View
          ref={content}
          collapsable={false}
          onLayout={({ nativeEvent }) => {
            cardHeight.current = nativeEvent.layout.height;
            checkOverflow();
          }}
          style={styles.card}
        >
          <RevealContext value={reveal}>{children}</RevealContext>
        </View>
      </ScrollView>
      {foot}
    </View>
  );
}

/** Scrolls a part of the card into view when it becomes active, and again whenever `change` differs. */
export function useReveal(isActive: boolean, change: string): Box {
  const box: Box = useRef(null);
  const reveal = useEffectEvent(use(RevealContext));
  useEffect(() => {
    if (isActive) reveal(box);
  }, [isActive, change]);
  return box;
}

/** Scrolls a part of the card into view, without a re-render, whenever `changeOf` returns a new text other than ''. */
export function useRevealAt(
  { subscribe }: { subscribe(onChange: () => void): () => void },
  changeOf: () => string,
): Box {
  const box: Box = useRef(null);
  const reveal = useEffectEvent(use(RevealContext));
  const changeNow = useEffectEvent(changeOf);
  useEffect(() => {
    let last = '';
    function follow(): void {
      const change = changeNow();
      if (change && change !== last) reveal(box);
      last = change;
    }
    follow();
    return subscribe(follow);
  }, [subscribe]);
  return box;
}

const styles = StyleSheet.create({
  room: { flex: 1, justifyContent: 'center' },
  page: { flex: 1 },
  asHighAsCard: { flexGrow: 0, flexShrink: 1 },
  grow: { flexGrow: 1 },
  card: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: 12 },
});
