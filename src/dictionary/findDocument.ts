import { getUserFriendlyErrorMessage, statusOf } from '@/app/requests/errorWording';
import { courseApi } from '@/data/content/courseApi';

// A word of a sentence rarely stands in the dictionary as it's written there: "Don't" is tried as Don't, don't and dont.

const APOSTROPHES = /[‘’ʼ']/g;
const APOSTROPHES_AND_MARKS = /[‘’ʼ',，?？!！.。;；:：]/g;

const distinct = (texts: string[]) => [...new Set(texts.filter(Boolean))];

/** The spellings under which the card and the lookup try a cleaned word, in turn. */
export const wordSpellings = (word: string): string[] =>
  distinct([word, word.toLowerCase(), word.toLowerCase().replace(APOSTROPHES, '')]);

/** The spellings under which the popup tries a word: its token may hold a full stop within. */
export const tokenSpellings = (word: string): string[] =>
  distinct([word, word.toLowerCase(), word.toLowerCase().replace(APOSTROPHES_AND_MARKS, '')]);

/**
 * The first document that arrives. The failure is a 404 only when the dictionary has none of the spellings: after a
 * failed connection nobody knows.
 */
export async function findWordDocument(spellings: readonly string[]): Promise<{ spelling: string; document: unknown }> {
  let failure: unknown = new Error('empty word');
  for (const [index, spelling] of spellings.entries()) {
    try {
      return { spelling, document: await courseApi.getWordDetailFromWord(spelling) };
    } catch (error) {
      if (index === 0 || isMissingWord(failure)) failure = error;
    }
  }
  throw failure;
}

export const isMissingWord = (failure: unknown): boolean => statusOf(failure) === 404;

/** What a learner is told: the word isn't in the dictionary, or what else is in the way. */
export function missingWordText(failure: unknown, notFound: string): string {
  if (isMissingWord(failure)) return notFound;
  const status = statusOf(failure);
  return getUserFriendlyErrorMessage(status ? { status, message: String(status) } : failure);
}
