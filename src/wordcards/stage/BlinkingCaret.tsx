import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { usePracticeColors } from '../colors';
import { usePracticeHost } from '../practiceContext';

const BLINK_MS = 520;

/** Seen from the first moment in its place: whoever types quickly never misses it. */
export function BlinkingCaret() {
  const { caret } = usePracticeColors();
  const { machine } = usePracticeHost();
  const [isVisible, setIsVisible] = useState(true);
  useEffect(() => {
    let timer: ReturnType<typeof setInterval>;
    function begin(): void {
      clearInterval(timer);
      setIsVisible(true);
      timer = setInterval(() => setIsVisible((was) => !was), BLINK_MS);
    }
    begin();
    const leave = machine.subscribe(({ typed }, before) => {
      if (typed.length !== before.typed.length) begin();
    });
    return () => {
      leave();
      clearInterval(timer);
    };
  }, [machine]);
  return <View style={[styles.caret, { backgroundColor: caret, opacity: isVisible ? 1 : 0 }]} />;
}

const styles = StyleSheet.create({ caret: { width: 2, height: '100%', borderRadius: 1 } });
