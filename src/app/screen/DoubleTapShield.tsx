import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { cameByItself, LATE_PRESS_MS } from '@/platform/latePresses';
import { useIsLate } from './useIsLate';
import { useClosedLayers } from './useBackLayer';

const DOUBLE_TAP_MS = 350;

const Shield = ({ ms }: { ms: number }) =>
  useIsLate(ms) ? null : <View collapsable={false} style={StyleSheet.absoluteFill} />;

/** Keeps the second half of a double tap from a page that has just opened. */
export const DoubleTapShield = () => <Shield ms={DOUBLE_TAP_MS} />;

/** For a page that opens by itself: keeps all taps and keys from it until the learner can have seen it. */
export function LatePressShield() {
  useEffect(cameByItself, []);
  return <Shield ms={LATE_PRESS_MS} />;
}

export function ClosingShield() {
  const closings = useClosedLayers(({ count }) => count);
  return closings ? <DoubleTapShield key={closings} /> : null;
}
