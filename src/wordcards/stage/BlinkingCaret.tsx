import { useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { usePracticeColors } from '../colors';

const BLINK_MS = 520;

/** Seen from its first moment on: whoever types quickly never misses it. */
export function BlinkingCaret({ style }: { style: StyleProp<ViewStyle> }) {
  const { caret } = usePracticeColors();
  const [isVisible, setIsVisible] = useState(true);
  useEffect(() => {
    const timer = setInterval(() => setIsVisible((was) => !was), BLINK_MS);
    return () => clearInterval(timer);
  }, []);
  return <View style={[styles.caret, style, { backgroundColor: caret, opacity: isVisible ? 1 : 0 }]} />;
}

const styles = StyleSheet.create({
  caret: { position: 'absolute', width: 2, borderRadius: 1, pointerEvents: 'none', zIndex: 9 },
});
