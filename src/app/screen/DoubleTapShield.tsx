import { StyleSheet, View } from 'react-native';
import { useIsLate } from './useIsLate';
import { useClosedLayers } from './useBackLayer';

const DOUBLE_TAP_MS = 350;

/** Keeps the second half of a double tap from a page that has just opened. */
export const DoubleTapShield = () =>
  useIsLate(DOUBLE_TAP_MS) ? null : <View collapsable={false} style={StyleSheet.absoluteFill} />;

export function ClosingShield() {
  const closings = useClosedLayers(({ count }) => count);
  return closings ? <DoubleTapShield key={closings} /> : null;
}
