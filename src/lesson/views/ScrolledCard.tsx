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

/** With no more than this out of sight at the top, the question can still be read above the first words. */
const MAX_ABOVE_QUESTION = 36;

const RevealContext = createContext<(box: Box) => void>(() => {});

export type ScrolledCardProps = {
  /** These stand above and below the card, and stay in sight when that is scrolled. */
  head?: ReactNode;
  foot?: ReactNode;
  /** The card is higher than its room. */
  onOverflow?: () => void;
  children: ReactNode;
};

/** A card in the middle of its room. One that is higher than that is scrolled, and follows who types. */
export function ScrolledCard({ head, foot, onOverflow, children }: ScrolledCardProps) {
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const content = useRef<ComponentRef<typeof View>>(null);
  const seen = useRef({ top: 0, height: 0 });
  const revealed = useRef<Box>(null);
  const cardHeight = useRef(0);

  function scrollTo(y: number): void {
    scroller.current?.scrollTo({ y, animated: false });
    seen.current.top = y;
  }
  function reveal(box: Box, place = seen.current.top): void {
    revealed.current = box;
    const { height: room } = seen.current;
    if (cardHeight.current <= room + 1) return; // all of it is in sight, and measuring takes as long as a letter
    requestAnimationFrame(() => {
      scrollTo(place); // before anybody sees where the browser has scrolled to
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
    // The card and its room are measured one after the other.
    requestAnimationFrame(() => {
      if (seen.current.height > 0 && cardHeight.current > seen.current.height + 1) onOverflow();
    });
  }
  return (
    <View style={styles.room}>
      {head}
      <ScrollView
        ref={scroller}
        keyboardShouldPersistTaps="always"
        scrollsChildToFocus={false} // Android would scroll to the end of the field that lies over a text to copy
        scrollEventThrottle={1} // Android drops a last report that comes sooner, and the next letter would scroll back
        onScroll={({ nativeEvent }) => (seen.current.top = nativeEvent.contentOffset.y)}
        onLayout={({ nativeEvent }) => {
          seen.current.height = nativeEvent.layout.height;
          // A keyboard may have opened or closed: from the top again, or a place for less room would hide the question.
          if (revealed.current) reveal(revealed.current, 0);
          checkOverflow();
        }}
        contentContainerStyle={styles.grow}
        style={head ? styles.below : styles.page}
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

/**
 * For the part of a card that is being worked on: it's brought into sight, anew with each change of it. Browsers scroll
 * to the caret at every letter, and that of a text to copy stands in the middle of its field.
 */
export function useReveal(isActive: boolean, change: string): Box {
  const box: Box = useRef(null);
  const reveal = useEffectEvent(use(RevealContext));
  useEffect(() => {
    if (isActive) reveal(box);
  }, [isActive, change]);
  return box;
}

/**
 * Like `useReveal`, for a part that isn't drawn again as it changes: `changeOf` is asked whenever the store changes,
 * and gives '' while something else is worked on.
 */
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
  /** No higher than the card: both stand together in the middle. */
  below: { flexGrow: 0, flexShrink: 1 },
  grow: { flexGrow: 1 },
  card: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: 12 },
});
