import type { UNSEEN_TEXT as contract } from './unseenText';

/** An iPhone would zoom in on smaller letters. The field itself holds the caret at the end. */
export const UNSEEN_TEXT: typeof contract = { fontSize: 16, color: 'transparent' };
