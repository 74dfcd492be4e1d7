import type { ViewStyle } from 'react-native';

/** The style of what lies under a layer of its own page: the Tab key must not lead there. */
export const covered: ViewStyle | null = null;
