import type { ViewProps } from 'react-native';

/** For a view with buttons beside a text field: pressing them leaves the field its focus, and the soft keyboard open. */
export const keepFocus: ViewProps = {};
