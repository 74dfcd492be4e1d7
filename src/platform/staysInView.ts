import type { ViewStyle } from 'react-native';

/** For what stays in sight while a long page scrolls. Only browsers know it. */
export const staysInView: ViewStyle | null = null;
