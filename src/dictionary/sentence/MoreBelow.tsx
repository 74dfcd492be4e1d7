import { useRef, useState } from 'react';
import {
  type LayoutChangeEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  Pressable,
  StyleSheet,
  View,
} from 'react-native';
import { Icon } from '@/app/components/Icon';
import { whenPressed } from '@/app/components/whenPressed';

/** The arrow for scrolling down appears only if more than this is hidden, in pixels. */
const LEAST_HIDDEN = 12;
/** The share of the visible height that a tap on the arrow scrolls. */
const STEP = 0.7;

/** `blankEnd` is the height of the empty space below the last word. */
export function useMoreBelow(blankEnd: number) {
  const place = useRef({ top: 0, room: 0, end: 0 });
  const [hasMore, setHasMore] = useState(false);

  function update(change: Partial<typeof place.current>): void {
    const { top, room, end } = Object.assign(place.current, change);
    setHasMore(room > 0 && end - blankEnd - top - room > LEAST_HIDDEN);
  }
  return {
    hasMore,
    nextTop: () => place.current.top + place.current.room * STEP,
    onWordsLayout: ({ nativeEvent: { layout } }: LayoutChangeEvent) => update({ end: layout.y + layout.height }),
    onLayout: ({ nativeEvent: { layout } }: LayoutChangeEvent) => update({ room: layout.height }),
    onScroll: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
      update({ top: nativeEvent.contentOffset.y }),
    scrollEventThrottle: 16, // with a longer interval, Android drops the last event
  };
}

type MoreBelowProps = { visible: boolean; color: string; onPress: () => void };

/** The arrow's space stays even without the arrow, so that the words don't move. */
export const MoreBelow = ({ visible, color, onPress }: MoreBelowProps) => (
  <View style={styles.room}>
    {visible && (
      <Pressable role="button" aria-label="查看后面的单词" onPress={onPress} style={whenPressed(styles.button)}>
        <Icon name="chevron-down" size={22} color={color} />
      </Pressable>
    )}
  </View>
);

const styles = StyleSheet.create({
  room: { height: 20 },
  // The button overlaps the words, because the space below them is too small for a finger.
  button: {
    position: 'absolute',
    bottom: 0,
    alignSelf: 'center',
    width: 120,
    height: 36,
    alignItems: 'center',
    justifyContent: 'flex-end',
  },
});
