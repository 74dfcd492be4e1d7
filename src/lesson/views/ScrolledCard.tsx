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

const RevealContext = createContext<(box: Box) => void>(() => {});

/** A card in the middle of its room. One that is higher than that is scrolled, and follows who types. */
export function ScrolledCard({ children }: { children: ReactNode }) {
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const content = useRef<ComponentRef<typeof View>>(null);
  const seen = useRef({ top: 0, height: 0 });
  const revealed = useRef<Box>(null);

  function reveal(box: Box): void {
    revealed.current = box;
    if (!content.current) return;
    box.current?.measureLayout(content.current, (_left, top, _width, height) => {
      const room = seen.current;
      const isSeen = top >= room.top && top + height <= room.top + room.height;
      if (!isSeen) scroller.current?.scrollTo({ y: Math.max(0, top - (room.height - height) / 2), animated: false });
    });
  }
  return (
    <ScrollView
      ref={scroller}
      keyboardShouldPersistTaps="always"
      scrollEventThrottle={100}
      onScroll={({ nativeEvent }) => (seen.current.top = nativeEvent.contentOffset.y)}
      onLayout={({ nativeEvent }) => {
        seen.current.height = nativeEvent.layout.height;
        if (revealed.current) reveal(revealed.current); // the keyboard has come
      }}
      contentContainerStyle={styles.grow}
      style={styles.page}
    >
      <View ref={content} collapsable={false} style={styles.card}>
        <RevealContext value={reveal}>{children}</RevealContext>
      </View>
    </ScrollView>
  );
}

/**
 * For the part of a card that is being worked on: it's brought into sight, anew with each change of it. Browsers scroll
 * to the field at every letter, and the field of a text to copy begins at its top.
 */
export function useReveal(isActive: boolean, change: string): Box {
  const box: Box = useRef(null);
  const reveal = useEffectEvent(use(RevealContext));
  useEffect(() => {
    if (isActive) reveal(box);
  }, [isActive, change]);
  return box;
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  grow: { flexGrow: 1 },
  card: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: 12 },
});
