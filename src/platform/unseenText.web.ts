import type { UNSEEN_TEXT as contract } from './unseenText';

/** iPhones zoom in on fields with smaller letters. In a browser, the field itself keeps the caret at the end. */
export const UNSEEN_TEXT: typeof contract = { fontSize: 16, color: 'transparent' };
