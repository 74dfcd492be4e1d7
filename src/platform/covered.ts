import type { ViewStyle } from 'react-native';

/** Style for a page below another layer. Only browsers need one: there it makes the Tab key skip the page. */
export const covered: ViewStyle | null = null;
