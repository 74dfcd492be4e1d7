import type { ViewStyle } from 'react-native';

/** So much more on each side for a finger, while the control takes no more room. Browsers don't know of `hitSlop`. */
export const touchRoom = (px: number): ViewStyle => ({ padding: px, margin: -px });
