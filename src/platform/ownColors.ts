import type { ViewStyle } from 'react-native';

/** The style of a view whose colours alone tell something: Windows' contrast themes leave them as they are. */
export const ownColors: ViewStyle | null = null;
