import { StyleSheet, View } from 'react-native';
import { useIsLate } from './useIsLate';
import { useClosedLayers } from './useBackLayer';

/** A second tap within this time counts as part of a double tap. */
const DOUBLE_TAP_MS = 350;

/**
 * Blocks touches on a page or dialog that has just opened: the second half of a double tap was meant for what was there
 * before. Without `collapsable={false}`, Android would drop the empty view.
 */
export const DoubleTapShield = () =>
  useIsLate(DOUBLE_TAP_MS) ? null : <View collapsable={false} style={StyleSheet.absoluteFill} />;

/**
 * Blocks touches for a moment after a dialog has closed, or the second half of a double tap would hit the page below.
 */
export function ClosingShield() {
  const closings = useClosedLayers(({ count }) => count);
  return closings ? <DoubleTapShield key={closings} /> : null;
}
