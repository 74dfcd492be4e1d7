import { StyleSheet, View } from 'react-native';
import { useIsLate } from './useIsLate';
import { useClosedLayers } from './useBackLayer';

/** Within this time a second tap belongs to the first. */
const DOUBLE_TAP_MS = 350;

/**
 * Lies over what has just appeared: the second half of a double tap was meant for what stood here before. Android leaves
 * out a view that draws nothing, unless it is told not to.
 */
export const DoubleTapShield = () =>
  useIsLate(DOUBLE_TAP_MS) ? null : <View collapsable={false} style={StyleSheet.absoluteFill} />;

/** The same for the page below a dialog that has just closed. */
export function ClosingShield() {
  const closings = useClosedLayers(({ count }) => count);
  return closings ? <DoubleTapShield key={closings} /> : null;
}
