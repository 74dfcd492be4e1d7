import type { ViewStyle } from 'react-native';

/**
 * Style for a column beside a long page: in a browser it stays in place while the page scrolls. Android has nothing
 * like it.
 */
export const staysInView: ViewStyle | null = null;
