import { normalizeLearnSentenceDisplayText } from '@/text/tokens';

// When two answers are the same: letters and digits count, punctuation never does.

/** "café" is typed as "cafe" on most keyboards, and right. */
const withoutAccents = (text: string): string => text.normalize('NFKD').replace(/\p{M}/gu, '');

const cleanAnswer = (text: unknown): string =>
  withoutAccents(String(text ?? ''))
    .replace(/[^a-zA-Z0-9\s]/g, '')
    .replace(/\s+/g, ' ')
    .trim();

/** As it is compared: with its capitals only where the learner wants them to count. */
export const inCaseOf = (text: string, matchMode: string): string =>
  matchMode === 'exact' || matchMode === 'exactCase' ? text : text.toUpperCase();

/** Two words, or texts that were made readable before. */
export const isSameAnswer = (one: unknown, other: unknown, matchMode: string): boolean =>
  inCaseOf(cleanAnswer(one), matchMode) === inCaseOf(cleanAnswer(other), matchMode);

/** Made readable, "No.1" stays one word and "no.1" becomes two: what is the same as it stands is right too. */
export const isSameSentence = (one: string, other: string, matchMode: string): boolean =>
  isSameAnswer(one, other, matchMode) ||
  isSameAnswer(normalizeLearnSentenceDisplayText(one), normalizeLearnSentenceDisplayText(other), matchMode);

/** Something in it has to be typed: a comma or a dash stands there by itself. */
export const isGradable = (word: unknown): boolean => /[a-z0-9]/i.test(withoutAccents(String(word ?? '')));

/** Whether enough is typed to be judged: an Enter in the middle of a copied sentence isn't an answer. */
export const isWholeLength = (typed: string, answer: string): boolean =>
  cleanAnswer(typed).length >= cleanAnswer(answer).length;
