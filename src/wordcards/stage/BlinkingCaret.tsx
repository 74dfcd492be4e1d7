/*
 * Draws a thin bar whose opacity is switched by a timer. The lit flag lives in a small store of
 * the component's own, from which `useLook` takes the style, while the practice machine restarts
 * the timer when the typed text changes.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { createStore } from 'zustand/vanilla';
import { useLook } from '@/platform/look';
import { usePracticeColors } from '../colors';
import { usePracticeHost } from '../practiceContext';

const BLINK_MS = 520;

const LIT = { opacity: 1 };
const DARK = { opacity: 0 };

/** A caret that stays lit while letters are typed, and blinks in between. */
export function BlinkingCaret() {
  const { caret } = usePracticeColors();
  const { machine } = usePracticeHost();
  const [blinking] = useState(() => createStore(() => ({ isLit: true })));
  const { ref, style } = useLook(blinking, () => (blinking.getState().isLit ? LIT : DARK));
  useEffect(() => {
    let timer: ReturnType<typeof setInterval>;
    function begin(): void {
      // Without this, a restart would leave the earlier interval running, and two timers would
      // switch the same flag.
      clearInterval(timer);
      blinking.setState({ isLit: true });
      timer = setInterval(() => blinking.setState(({ isLit }) => ({ isLit: !isLit })), BLINK_MS);
    }
    begin();
    const leave = machine.subscribe(({ typedText }, before) => {
      // Practice changes that keep the length the same don't disturb the rhythm.
      if (typedText.length !== before.typedText.length) begin();
    });
    return () => {
      leave();
      clearInterval(timer);
    };
  }, [machine, blinking]);
  return <View ref={ref} style={[styles.caret, { backgroundColor: caret }, style]} />;
}

const styles = StyleSheet.create({ caret: { width: 2, height: '100%', borderRadius: 1 } });
