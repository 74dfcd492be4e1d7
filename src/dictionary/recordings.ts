/*
 * Finds the addresses of recordings for a word or sentence: the whole pronunciation, the split one
 * and the phonics parts. The resolvers turn the item's `wid` into a numeric id and read `wordInfo`
 * from the dictionary document, through one loader with a timeout. Without that document, a whole
 * word is still handed to the address builder, while split audio gives null and phonics an empty
 * list.
 */
import type { JsonRecord } from '@/app/values/values';
import { asRecord, toText } from '@/app/values/values';
import { withTimeout } from '@/app/values/withTimeout';
import { isGone } from '@/app/requests/errorWording';
import { courseApi } from '@/data/content/courseApi';
import {
  accentFlag,
  buildExampleSentenceAudioUrl,
  buildSplitAudioUrl,
  buildSentenceAudioUrl,
  buildWordAudioUrls,
  isOne,
  resolveNumericWid,
  withContentHash,
} from './addresses';
import { parsedList, parsedRecord, unwrapWordDocument } from './documentFields';
import { getPhonicsAudioUrl, normalizePhonicsPositions } from './phonicsTable';

export type Sounding = JsonRecord & { english?: unknown; wid?: unknown; id?: unknown; us?: unknown };

const DOCUMENT_TIMEOUT_MS = 3000;

/** Null if the dictionary's document doesn't load in time. */
async function wordInfoOf(wid: string, failure: string): Promise<JsonRecord | null> {
  try {
    const document = await withTimeout(DOCUMENT_TIMEOUT_MS, courseApi.getWordDetail(wid));
    return asRecord(unwrapWordDocument(document).wordInfo);
  } catch (error) {
    console.warn(failure, String(error));
    return null;
  }
}

/** Loads the word's dictionary document, which names the newest recording. False if loading must be tried again. */
export async function hasDocument({ wid }: Sounding): Promise<boolean> {
  const id = resolveNumericWid(wid);
  // An item without a numeric id needs no document, so it counts as loaded. If the request fails,
  // `isGone` judges the error and its verdict is the result.
  return !id || courseApi.getWordDetail(id).then(() => true, isGone);
}

/**
 * An accent other than 'american' is read as British, so the lookup by accent has one of two keys.
 */
const accentOf = (accent: string) => (accent === 'american' ? 'american' : 'british');

/** Sentences have only an American recording. */
export async function resolvePronunciationUrl(item: Sounding | null | undefined, accent = 'american') {
  if (!item) return null;
  const wid = resolveNumericWid(item.wid);
  if (!wid) {
    const id = toText(item.id);
    // Without a numeric id the item is treated as a sentence: an id such as "sen_12" leads to its
    // recording, otherwise the address is built from the English text and `us`.
    return id.startsWith('sen_')
      ? buildExampleSentenceAudioUrl(id)
      : withContentHash(buildSentenceAudioUrl(item.english), item.us);
  }
  const info = await wordInfoOf(wid, '获取单词详情失败:');
  return buildWordAudioUrls({
    wid,
    vStatus: parsedRecord(info?.v_status),
    audioFileName: parsedRecord(info?.audio_file_name),
  })[accentOf(accent)];
}

export async function resolveSplitPronunciationUrl(item: Sounding | null | undefined, accent = 'american') {
  const wid = resolveNumericWid(item?.wid);
  const info = wid && (await wordInfoOf(wid, '获取拼读音频失败:'));
  if (!info) return null;
  const isNewVoice = isOne(parsedRecord(info.v_status)[accentFlag(accent)]);
  const names = parsedRecord(info.audio_file_name);
  // The file name must belong to the same voice as the flag: `split` for the new voice,
  // `old_split` for the other.
  return buildSplitAudioUrl({ variant: accent, isNewVoice, fileName: isNewVoice ? names.split : names.old_split });
}

export type PhonicsEntry = { url: string; positions: readonly number[] };

export async function resolvePhonicsEntries(
  item: Sounding | null | undefined,
  accent = 'american',
): Promise<PhonicsEntry[]> {
  const wid = resolveNumericWid(item?.wid);
  const info = wid && (await wordInfoOf(wid, '获取自然拼读音频失败:'));
  if (!info) return [];
  return parsedList(info.y_phonics).flatMap((entry) => {
    const { sound, position } = asRecord(entry);
    const url = getPhonicsAudioUrl(toText(sound), accent);
    // An entry whose sound has no address is left out, so the result can be shorter than
    // `y_phonics`.
    return url ? [{ url, positions: normalizePhonicsPositions(position).map(Number) }] : [];
  });
}
