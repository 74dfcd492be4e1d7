import type { ViewStyle } from 'react-native';

/** Style for a page that another layer covers: in a browser, it keeps the Tab key out of it. */
export const covered: ViewStyle | null = null;
