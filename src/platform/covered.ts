import type { ViewStyle } from 'react-native';

/** For a page below another layer: a browser's Tab key skips the page. */
export const covered: ViewStyle | null = null;
