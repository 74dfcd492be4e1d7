import { asList, asRecord, clamp, firstNonEmpty, toText } from '@/app/values/values';
import type { WordLearnWord } from '@/study/content/wordLesson';
import { buildWordPictureUrl, isOne, mediaAddress, resolveNumericWid, withContentHash } from '@/dictionary/addresses';
import { parsedRecord, safeParse, unwrapWordDocument } from '@/dictionary/documentFields';

/** A word with everything that the walkman needs to play it. */
export type WordWalkmanItem = WordLearnWord & { english: string; translationAudioUrl: string };

/** The recording of a word's meaning in Chinese; "" for a word without an id in the dictionary. */
export function getWordWalkmanTranslationUrl(wid: unknown): string {
  const id = resolveNumericWid(wid);
  return id && mediaAddress(`app_media/words_mp3_v2/zg/zg_${id}.mp3`);
}

export const createWordWalkmanItems = (words: readonly WordLearnWord[]): WordWalkmanItem[] =>
  words.map((word) => ({
    ...word,
    english: word.display,
    translationAudioUrl: withContentHash(getWordWalkmanTranslationUrl(word.wid), word.chinese) ?? '',
  }));

/** The stored position, limited to the number of words that the lesson has now. */
export function getWordWalkmanProgressIndex(value: unknown, items: unknown): number {
  const count = asList(items).length;
  return count ? clamp(Math.floor(Number(value)) || 0, 0, count - 1) : 0;
}

/** The first meaning, from a list, a JSON string or a single text. */
function firstDetailText(value: unknown): string {
  const parsed = typeof value === 'string' ? safeParse(value, value) : value;
  return Array.isArray(parsed) ? firstNonEmpty(...parsed) : toText(parsed);
}

/** Adds the meaning and the phonetics that a lesson's word lacks, from its dictionary document. */
export function mergeWordWalkmanDetail<Item extends Pick<WordLearnWord, 'chinese' | 'us' | 'uk'>>(
  item: Item,
  detail: unknown,
): Item {
  const document = unwrapWordDocument(detail);
  const info = asRecord(document.wordInfo);
  const meanings = [info.new_tran, info.tran_memo, info.whole_tran].map(firstDetailText);
  return {
    ...item,
    chinese: firstNonEmpty(item.chinese, document.chinese, info.chinese, ...meanings),
    us: firstNonEmpty(item.us, document.us, info.us),
    uk: firstNonEmpty(item.uk, document.uk, info.uk),
  };
}

/** The address of a word's picture; "" if it has none. */
export function getPictureUrl(wid: unknown, detail: unknown): string {
  const status = parsedRecord(asRecord(unwrapWordDocument(detail).wordInfo).v_status);
  return isOne(status.img) ? buildWordPictureUrl(wid) : '';
}
