import type { ViewStyle } from 'react-native';

/** Style for a view whose meaning is in its colours: Windows' contrast themes don't replace them. */
export const ownColors: ViewStyle | null = null;
