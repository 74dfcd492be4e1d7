/*
 * Draws a thin bar that a timer shows and hides in turn, while the caller's style gives its place
 * and size.
 */
import { useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { usePracticeColors } from '../look';

/**
 * Length of one half of the blink: 520 ms shown, then 520 ms hidden.
 */
const BLINK_MS = 520;

/** Seen from its first moment on: whoever types quickly never misses it. */
export function BlinkingCaret({ style }: { style: StyleProp<ViewStyle> }) {
  const { caret } = usePracticeColors();
  const [isVisible, setIsVisible] = useState(true);
  useEffect(() => {
    // The updater flips the latest value, so the effect needs no dependencies and one interval
    // lasts until unmount.
    const timer = setInterval(() => setIsVisible((was) => !was), BLINK_MS);
    return () => clearInterval(timer);
  }, []);
  return (
    <View style={[styles.place, style, { opacity: isVisible ? 1 : 0 }]}>
      <View style={[styles.caret, { backgroundColor: caret }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', left: 0, justifyContent: 'center', pointerEvents: 'none', zIndex: 9 },
  caret: { width: 2, height: '66%', borderRadius: 1 },
});
