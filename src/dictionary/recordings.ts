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
  saying,
  wordIdText,
} from './addresses';
import { parsedList, parsedRecord, unwrapWordDocument } from './documentFields';
import { getPhonicsAudioUrl, normalizePhonicsPositions } from './phonicsTable';

// Finds the recordings of a lesson's word or sentence. If a word's dictionary document doesn't load, an old recording
// is used, whose file name is the word's id.

export type Sounding = JsonRecord & { english?: unknown; wid?: unknown; id?: unknown; us?: unknown };

/** How long to wait for a word's dictionary entry. Without it, an older recording is played. */
const DOCUMENT_TIMEOUT_MS = 3000;

/** The dictionary's data on a word; null if it doesn't load in time. The next call tries again. */
async function wordInfoOf(wid: string, failure: string): Promise<JsonRecord | null> {
  try {
    const document = await withTimeout(DOCUMENT_TIMEOUT_MS, courseApi.getWordDetail(wid));
    return asRecord(unwrapWordDocument(document).wordInfo);
  } catch (error) {
    console.warn(failure, String(error));
    return null;
  }
}

/**
 * False if the word's document can't be loaded: `resolvePronunciationUrl` would then find an old recording instead of
 * the right one.
 */
export async function hasDocument({ wid }: Sounding): Promise<boolean> {
  const id = wordIdText(wid);
  return !id || courseApi.getWordDetail(id).then(() => true, isGone);
}

const accentOf = (accent: string) => (accent === 'american' ? 'american' : 'british');

/** The recording of a whole word or sentence. Sentences have just one, in American English. */
export async function resolvePronunciationUrl(item: Sounding | null | undefined, accent = 'american') {
  if (!item) return null;
  const wid = wordIdText(item.wid);
  if (!wid) {
    const id = toText(item.id);
    return id.startsWith('sen_')
      ? buildExampleSentenceAudioUrl(id)
      : saying(buildSentenceAudioUrl(item.english), item.us);
  }
  const info = await wordInfoOf(wid, '获取单词详情失败:');
  return buildWordAudioUrls({
    wid,
    vStatus: parsedRecord(info?.v_status),
    audioFileName: parsedRecord(info?.audio_file_name),
  })[accentOf(accent)];
}

/** The recording of a word said syllable by syllable; null if there is none. */
export async function resolveSplitPronunciationUrl(item: Sounding | null | undefined, accent = 'american') {
  const wid = wordIdText(item?.wid);
  const info = wid && (await wordInfoOf(wid, '获取拼读音频失败:'));
  if (!info) return null;
  const isNewVoice = isOne(parsedRecord(info.v_status)[accentFlag(accent)]);
  const names = parsedRecord(info.audio_file_name);
  return buildSplitAudioUrl({ variant: accent, isNewVoice, fileName: isNewVoice ? names.split : names.old_split });
}

export type PhonicsEntry = { url: string; positions: readonly number[] };

/** The recordings for the letters of a word, in order. */
export async function resolvePhonicsEntries(
  item: Sounding | null | undefined,
  accent = 'american',
): Promise<PhonicsEntry[]> {
  const wid = wordIdText(item?.wid);
  const info = wid && (await wordInfoOf(wid, '获取自然拼读音频失败:'));
  if (!info) return [];
  return parsedList(info.y_phonics).flatMap((entry) => {
    const { sound, position } = asRecord(entry);
    const url = getPhonicsAudioUrl(toText(sound), accent);
    return url ? [{ url, positions: normalizePhonicsPositions(position).map(Number) }] : [];
  });
}
