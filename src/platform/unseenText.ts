import type { TextStyle } from 'react-native';

/** So small that a tap on the invisible field can't put the caret between two letters. */
// oxlint-disable-next-line house/readable-text -- The text is invisible.
export const UNSEEN_TEXT: TextStyle = { fontSize: 1 };
