import type { ViewStyle } from 'react-native';

/** Enlarges a control's touch area, since `hitSlop` doesn't work in browsers. */
export const touchRoom = (px: number): ViewStyle => ({ padding: px, margin: -px });
