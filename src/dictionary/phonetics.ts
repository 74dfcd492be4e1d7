import { firstNonEmpty, type JsonRecord, toText } from '@/app/values/values';

const withoutSlashes = (phonetic: unknown): string => toText(phonetic).replace(/^[/\s]+|[/\s]+$/g, '');

export function formatPhonetic(phonetic: unknown): string {
  const sounds = withoutSlashes(phonetic);
  return sounds && `/${sounds}/`;
}

/** The phonetic in the learner's accent, or else in the other one. */
export function phoneticOf(item: JsonRecord | undefined, pronunciation = 'american'): string {
  const [first, second] = pronunciation === 'british' ? [item?.uk, item?.us] : [item?.us, item?.uk];
  return withoutSlashes(firstNonEmpty(first, second, item?.soundmark));
}
