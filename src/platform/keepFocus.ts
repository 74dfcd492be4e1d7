import type { ViewProps } from 'react-native';

/** For buttons beside a text field: in a browser, pressing them would move the focus. */
export const keepFocus: ViewProps = {};
