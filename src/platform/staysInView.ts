import type { ViewStyle } from 'react-native';

/** The style of a column beside a long page: it stays while the page scrolls. Android's views all scroll along. */
export const staysInView: ViewStyle | null = null;
