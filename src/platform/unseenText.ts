import type { TextStyle } from 'react-native';

/** Of a field that lies unseen over a text: with letters this small, a tap never puts the caret between them. */
// oxlint-disable-next-line house/readable-text -- Nobody reads it.
export const UNSEEN_TEXT: TextStyle = { fontSize: 1 };
