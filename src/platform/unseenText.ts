import type { TextStyle } from 'react-native';

/** For an invisible field over a text: a tap can't put the caret between such small letters. */
// oxlint-disable-next-line house/readable-text -- The text is invisible.
export const UNSEEN_TEXT: TextStyle = { fontSize: 1 };
