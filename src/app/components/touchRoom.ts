import type { ViewStyle } from 'react-native';

/**
 * Enlarges a small control's touch area by `px` on each side, without changing the layout. (`hitSlop` doesn't work in
 * browsers.)
 */
export const touchRoom = (px: number): ViewStyle => ({ padding: px, margin: -px });
