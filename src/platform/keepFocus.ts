import type { ViewProps } from 'react-native';

/**
 * Props for a view with buttons beside a text field: when one is pressed, the field keeps the focus and the soft
 * keyboard stays open.
 */
export const keepFocus: ViewProps = {};
