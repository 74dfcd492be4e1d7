import { inSpellingOf } from '@/app/values/spellings';
import { withoutAccents } from '@/app/values/values';
import { normalizeLearnSentenceDisplayText } from '@/text/tokens';

// When two answers are the same: letters and digits count, punctuation never does.

/** As most keyboards write it: "café" is right as "cafe", and a Chinese keyboard's wide "ａ" is an "a". */
const plain = (text: unknown): string => withoutAccents(String(text ?? '').normalize('NFKC'));

const cleanAnswer = (text: unknown): string =>
  plain(text)
    .replace(/[^a-zA-Z0-9\s]/g, '')
    .replace(/\s+/g, ' ')
    .trim();

/** As it is compared: with its capitals only where the learner wants them to count. */
export const inCaseOf = (text: string, matchMode: string): string =>
  matchMode === 'exact' || matchMode === 'exactCase' ? text : text.toUpperCase();

/** For two words, or two texts in the form in which they are shown. "Color" is right where "colour" is taught. */
export function isSameAnswer(expected: unknown, typed: unknown, matchMode: string): boolean {
  const answer = cleanAnswer(expected);
  return inCaseOf(answer, matchMode) === inCaseOf(inSpellingOf(answer, cleanAnswer(typed)), matchMode);
}

/** The display text splits "no.1" into two words, but not "No.1": so the texts are also compared as they stand. */
export const isSameSentence = (expected: string, typed: string, matchMode: string): boolean =>
  isSameAnswer(expected, typed, matchMode) ||
  isSameAnswer(normalizeLearnSentenceDisplayText(expected), normalizeLearnSentenceDisplayText(typed), matchMode);

/** What stands there to be copied is copied as it stands: "gray" is no "grey". */
export const isSameCopy = (expected: string, typed: string, matchMode: string): boolean =>
  inCaseOf(cleanAnswer(expected), matchMode) === inCaseOf(cleanAnswer(typed), matchMode);

/** Something in it has to be typed: a comma or a dash stands there by itself. */
export const isGradable = (word: unknown): boolean => /[a-z0-9]/i.test(plain(word));

/** Whether enough is typed to be judged: an Enter in the middle of a copied sentence isn't an answer. */
export const isWholeLength = (typed: string, answer: string): boolean =>
  cleanAnswer(typed).length >= cleanAnswer(answer).length;
