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

/** Less than this is the edge of the last row. */
const LEAST_HIDDEN = 12;
/** How much of the page a step down leaves behind: a row that was cut is seen whole. */
const STEP = 0.7;

/** Whether words lie below the edge of the page. `blankEnd`: how much of the last row is empty. */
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
    scrollEventThrottle: 16, // of slower ones Android leaves out the last: the arrow would stay at the end
  };
}

type MoreBelowProps = { visible: boolean; color: string; onPress: () => void };

/**
 * The arrow below the words while more of them follow. On many phones a row ends right at the edge, and the sentence
 * seems to end with it. The room for it stays when it goes: the words lie still.
 */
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
  // The button reaches over the edge of the words: a finger needs more than the room below them.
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
