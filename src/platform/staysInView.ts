import type { ViewStyle } from 'react-native';

/** For a column beside a long page: in a browser it doesn't scroll away. */
export const staysInView: ViewStyle | null = null;
