import type { ViewStyle } from 'react-native';

/**
 * Style for cards of a fixed size in long lists: when something in a card changes, the browser lays out only that card.
 */
export const selfContained: ViewStyle | null = null;
