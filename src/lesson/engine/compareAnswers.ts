import { inSpellingOf } from '@/app/values/spellings';
import { withoutAccents } from '@/app/values/values';
import { normalizeLearnSentenceDisplayText } from '@/text/tokens';

// Whether a typed answer is right: only letters and digits are compared, never punctuation.

/** Removes accents and makes full-width letters normal: "cafe" is right for "café", and "ａ" is an "a". */
const plain = (text: unknown): string => withoutAccents(String(text ?? '').normalize('NFKC'));

const cleanAnswer = (text: unknown): string =>
  plain(text)
    .replace(/[^a-zA-Z0-9\s]/g, '')
    .replace(/\s+/g, ' ')
    .trim();

/** The text for a comparison: in capitals, unless the learner wants upper and lower case to matter. */
export const inCaseOf = (text: string, matchMode: string): string =>
  matchMode === 'exact' || matchMode === 'exactCase' ? text : text.toUpperCase();

/** British and American spellings are both right: "color" where "colour" is taught. */
export function isSameAnswer(expected: unknown, typed: unknown, matchMode: string): boolean {
  const answer = cleanAnswer(expected);
  return inCaseOf(answer, matchMode) === inCaseOf(inSpellingOf(answer, cleanAnswer(typed)), matchMode);
}

export const isSameSentence = (expected: string, typed: string, matchMode: string): boolean =>
  isSameAnswer(expected, typed, matchMode) ||
  isSameAnswer(normalizeLearnSentenceDisplayText(expected), normalizeLearnSentenceDisplayText(typed), matchMode);

/** A copied text has to keep its spelling: "gray" is wrong for "grey". */
export const isSameCopy = (expected: string, typed: string, matchMode: string): boolean =>
  inCaseOf(cleanAnswer(expected), matchMode) === inCaseOf(cleanAnswer(typed), matchMode);

/** Whether a word has letters or digits, unlike a lone comma or dash. */
export const isGradable = (word: unknown): boolean => /[a-z0-9]/i.test(plain(word));

export const isLongEnough = (typed: string, answer: string): boolean =>
  cleanAnswer(typed).length >= cleanAnswer(answer).length;
