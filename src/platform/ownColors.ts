import type { ViewStyle } from 'react-native';

/** Keeps a view's colours in Windows' contrast themes. */
export const ownColors: ViewStyle | null = null;
