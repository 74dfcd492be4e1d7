import type { ViewStyle } from 'react-native';

/** For cards of a fixed size: browsers then lay out only the card that changes. */
export const selfContained: ViewStyle | null = null;
