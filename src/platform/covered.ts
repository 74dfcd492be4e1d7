import type { ViewStyle } from 'react-native';

/** Style for a page below another layer: in a browser, the Tab key skips the covered page. */
export const covered: ViewStyle | null = null;
