import { asList, asRecord, clamp, firstText, toText } from '@/app/values/values';
import type { WordLearnWord } from '@/study/content/wordLesson';
import { buildWordPictureUrl, isOne, mediaAddress, saying, wordIdText } from '@/dictionary/addresses';
import { parsedRecord, safeParse, unwrapWordDocument } from '@/dictionary/documentFields';

/** A word as the walkman plays it. */
export type WalkmanEntry = WordLearnWord & { english: string; translationAudioUrl: string };

/** What the word means, said in Chinese; "" for words without an id of the dictionary. */
export function getWordWalkmanTranslationUrl(wid: unknown): string {
  const id = wordIdText(wid);
  return id && mediaAddress(`app_media/words_mp3_v2/zg/zg_${id}.mp3`);
}

export const walkmanEntries = (words: readonly WordLearnWord[]): WalkmanEntry[] =>
  words.map((word) => ({
    ...word,
    english: word.display,
    translationAudioUrl: saying(getWordWalkmanTranslationUrl(word.wid), word.chinese) ?? '',
  }));

/** A stored place, within the lesson as it is now. */
export function getWordWalkmanProgressIndex(value: unknown, items: unknown): number {
  const count = asList(items).length;
  return count ? clamp(Math.floor(Number(value)) || 0, 0, count - 1) : 0;
}

/** The first meaning of a list, of the JSON text of one, or the text itself. */
function firstDetailText(value: unknown): string {
  const parsed = typeof value === 'string' ? safeParse(value, value) : value;
  return Array.isArray(parsed) ? firstText(...parsed) : toText(parsed);
}

/** What the lesson doesn't tell of a word, its dictionary document does. */
export function mergeWordWalkmanDetail<Item extends Pick<WordLearnWord, 'chinese' | 'us' | 'uk'>>(
  item: Item,
  detail: unknown,
): Item {
  const document = unwrapWordDocument(detail);
  const info = asRecord(document.wordInfo);
  const meanings = [info.new_tran, info.tran_memo, info.whole_tran].map(firstDetailText);
  return {
    ...item,
    chinese: firstText(item.chinese, document.chinese, info.chinese, ...meanings),
    us: firstText(item.us, document.us, info.us),
    uk: firstText(item.uk, document.uk, info.uk),
  };
}

/** "" for a word without a picture. */
export function getPictureUrl(wid: unknown, detail: unknown): string {
  const status = parsedRecord(asRecord(unwrapWordDocument(detail).wordInfo).v_status);
  return isOne(status.img) ? buildWordPictureUrl(wid) : '';
}
