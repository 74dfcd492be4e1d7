import type { ViewStyle } from 'react-native';

/** The style of a view with a size of its own, of which there are many: a change inside it lays out nothing around it. */
export const selfContained: ViewStyle | null = null;
