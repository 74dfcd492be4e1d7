import { firstText, type JsonRecord, toText } from '@/app/values/values';

const withoutSlashes = (phonetic: unknown): string => toText(phonetic).replace(/^[/\s]+|[/\s]+$/g, '');

/** Between slashes, however it was written. */
export function formatPhonetic(phonetic: unknown): string {
  const sounds = withoutSlashes(phonetic);
  return sounds && `/${sounds}/`;
}

/** In the learner's accent when the course has it; blanks part what belongs to each word. */
export function phoneticOf(item: JsonRecord | undefined, pronunciation = 'american'): string {
  const [first, second] = pronunciation === 'british' ? [item?.uk, item?.us] : [item?.us, item?.uk];
  return withoutSlashes(firstText(first, second, item?.soundmark));
}
