/*
 * Slides a text through its box when it's too long to fit. `MarqueeLabel` learns the box's width
 * from its own layout and the text's full width from an invisible ruler, `marqueeMove` turns both
 * into a distance and a time, and `MovingCopy` repeats the movement. A plain one-line label lies
 * beneath and is what shows whenever nothing moves.
 */
import { useEffect, useState } from 'react';
import { Animated, Easing, type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { useNativeDriver } from '@/platform/animation';
import { useReduceMotion } from '@/platform/reduceMotion';

/** Space after the end of a scrolled text, in points. */
const TAIL = 14;

/**
 * Rest before each pass, so that the beginning can be read.
 */
const REST_MS = 500;

/** How far and how long (ms) a text scrolls; null if it fits its box. */
export function marqueeMove(textWidth: number, boxWidth: number): { distance: number; duration: number } | null {
  // A box width of 0 means that it isn't measured yet. The extra point absorbs rounding: a text of
  // 100.6 in a box of 100 stays still.
  if (!boxWidth || textWidth <= boxWidth + 1) return null;
  const distance = textWidth - boxWidth + TAIL;
  // A text of 150 in a box of 100 moves 64 points in 1664 ms. One of 110 moves 24, which would
  // take 624 ms, so the minimum of 1600 applies.
  return { distance, duration: Math.max(1600, 26 * distance) };
}

type MarqueeLabelProps = { text: string; isActive: boolean; textStyle: StyleProp<TextStyle> };

/** One line of text, which scrolls sideways if it's too long and `isActive`. */
export function MarqueeLabel({ text, isActive, textStyle }: MarqueeLabelProps) {
  const [boxWidth, setBoxWidth] = useState(0);
  const [textWidth, setTextWidth] = useState(0);
  const isStill = useReduceMotion();
  // Stays null until both widths are known, as they start at 0.
  const move = isActive && !isStill ? marqueeMove(textWidth, boxWidth) : null;
  return (
    <View style={styles.box} onLayout={({ nativeEvent }) => setBoxWidth(nativeEvent.layout.width)}>
      {/* Invisible while its copy moves, but still laid out: the label's height never changes. */}
      <Label numberOfLines={1} style={[textStyle, move && styles.invisible]}>
        {text}
      </Label>
      {isActive ? (
        <View aria-hidden style={styles.ruler}>
          <Label
            onLayout={({ nativeEvent: { layout } }) =>
              setTextWidth((known) => (Math.abs(layout.width - known) < 0.5 ? known : layout.width))
            }
            style={textStyle}
          >
            {text}
          </Label>
        </View>
      ) : null}
      {move ? <MovingCopy text={text} textStyle={textStyle} width={textWidth + 4} {...move} /> : null}
    </View>
  );
}

type MovingCopyProps = Omit<MarqueeLabelProps, 'isActive'> & { width: number; distance: number; duration: number };

function MovingCopy({ text, textStyle, width, distance, duration }: MovingCopyProps) {
  // Created once and kept, so that re-renders don't disturb a running animation.
  const [offset] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const to = (toValue: number, time: number, delay = 0) =>
      Animated.timing(offset, { toValue, duration: time, delay, easing: Easing.linear, useNativeDriver });
    // Rests, slides left, then jumps back within 1 ms, and starts over.
    const loop = Animated.loop(Animated.sequence([to(-distance, duration, REST_MS), to(0, 1)]));
    // When the distance changes, the effect runs again and the new loop begins at the text's
    // start.
    offset.setValue(0);
    loop.start();
    return () => loop.stop();
  }, [offset, distance, duration]);
  return (
    <Animated.View aria-hidden style={[styles.copy, { width, transform: [{ translateX: offset }] }]}>
      <Label numberOfLines={1} style={[textStyle, styles.fromStart]}>
        {text}
      </Label>
    </Animated.View>
  );
}

/**
 * `ruler` is a very wide row, so its label takes its natural width and not that of the box. Being
 * absolute, it adds nothing to the layout.
 */
const styles = StyleSheet.create({
  box: { alignSelf: 'stretch', overflow: 'hidden' },
  invisible: { opacity: 0 },
  ruler: {
    position: 'absolute',
    left: 0,
    top: 0,
    width: 4000,
    flexDirection: 'row',
    opacity: 0,
    pointerEvents: 'none',
  },
  copy: { position: 'absolute', left: 0, top: 0, bottom: 0 },
  fromStart: { textAlign: 'left' },
});
