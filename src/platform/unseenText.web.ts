import type { UNSEEN_TEXT as contract } from './unseenText';

/** iPhones zoom in on a focused field whose letters are smaller than 16 points. */
export const UNSEEN_TEXT: typeof contract = { fontSize: 16, color: 'transparent' };
