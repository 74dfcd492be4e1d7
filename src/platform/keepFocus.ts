import type { ViewProps } from 'react-native';

/**
 * Props for a view with buttons beside a text field. In a browser, they keep the focus in the field when a button is
 * pressed; on Android the focus stays there anyway.
 */
export const keepFocus: ViewProps = {};
