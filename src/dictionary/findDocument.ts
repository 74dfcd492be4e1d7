import { getUserFriendlyErrorMessage, statusOf } from '@/app/requests/errorWording';
import { courseApi } from '@/data/content/courseApi';

// Looks up a word in several spellings, for example Don't, don't and dont.

const APOSTROPHES = /[‘’ʼ']/g;
const APOSTROPHES_AND_MARKS = /[‘’ʼ',，?？!！.。;；:：]/g;

const distinct = (texts: string[]) => [...new Set(texts.filter(Boolean))];

/** The spellings that the word card and the dictionary page try, in this order. */
export const wordSpellings = (word: string): string[] =>
  distinct([word, word.toLowerCase(), word.toLowerCase().replace(APOSTROPHES, '')]);

/** The spellings that are tried for a tapped word, the last one without punctuation. */
export const tokenSpellings = (word: string): string[] =>
  distinct([word, word.toLowerCase(), word.toLowerCase().replace(APOSTROPHES_AND_MARKS, '')]);

/** Rejects with a 404 only if every spelling is missing, not if a request failed. */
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

export function lookupFailureText(failure: unknown, notFound: string): string {
  if (isMissingWord(failure)) return notFound;
  const status = statusOf(failure);
  return getUserFriendlyErrorMessage(status ? { status, message: String(status) } : failure);
}
