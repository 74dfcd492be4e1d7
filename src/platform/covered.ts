import type { ViewStyle } from 'react-native';

/** Keeps the Tab key out of a page below a dialog. Only browsers need a style for that. */
export const covered: ViewStyle | null = null;
