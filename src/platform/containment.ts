import type { ViewStyle } from 'react-native';

/** The style of a view with a size of its own, of which there are many: outside the window its inside is left alone. */
export const selfContained: ViewStyle | null = null;
