import { asRecord, isRecord } from '@/app/values/values';
import { resolveSentenceViewWordStyle } from '@/text/sentenceViewColors';
import {
  type Accent,
  type AccentAddresses,
  buildWordAudioUrls,
  buildWordIllustrationUrl,
  wordIdText,
} from '../addresses';
import { cleanWordForLookup } from '../cleanWord';
import { extractPOS, firstLine, parsedRecord, plainText, unwrapWordDocument } from '../documentFields';
import { buildWordMeaningKey, matchWordMeaningIndex } from '../wordMeaning';

/** What a host knows of the word that was tapped. Any text may be missing. */
export type TappedWord = {
  /** As it stands in the sentence, punctuation included. */
  word: string;
  phonetic?: string;
  translation?: string;
  chinese?: string;
  /** "n.", or a Chinese label. */
  posAbbr?: string;
  posName?: string;
};

/** What the popup takes from a word's document. */
export type PopupRecord = {
  word: string;
  phonetic: string;
  translation: string;
  posAbbr: string;
  details: string;
  wid: string;
  audioUrls: AccentAddresses;
};

export function normalizeWordDetailForModal(source: unknown): PopupRecord | null {
  if (!isRecord(source)) return null;
  const document = unwrapWordDocument(source);
  const info = asRecord(document.wordInfo);
  const wid = wordIdText(document.wid);
  if (!wid && !Object.keys(info).length) return null;
  const translation = firstLine(info.new_tran);
  const word = plainText(document.word) || plainText(info.word);
  return {
    word,
    phonetic: plainText(info.us) || plainText(info.uk),
    translation,
    posAbbr: extractPOS(translation) ?? '',
    details: firstLine(info.whole_tran),
    wid,
    audioUrls: buildWordAudioUrls({
      wid,
      word,
      vStatus: parsedRecord(info.v_status),
      audioFileName: parsedRecord(info.audio_file_name),
    }),
  };
}

/** Without the sentence's punctuation and its first capital. "Monday" and "I" keep theirs, "9:30" and "2,000" are no words. */
function titleOf(token: string, record: PopupRecord | null): string {
  const title = token.replace(/(?<!\d)[,.:;!?]|[,.:;!?](?!\d)/g, '').toLowerCase();
  return record?.word.toLowerCase() === title ? record.word : title;
}

/** All that the popup shows: of the meaning the lesson knows best, of the sound the dictionary. */
export function popupTexts(tapped: TappedWord, record: PopupRecord | null) {
  const phonetic = record?.phonetic || tapped.phonetic || '';
  const posName = tapped.posName || '';
  const posKey = tapped.posAbbr || record?.posAbbr || posName.replace(/[^a-z.]/gi, '').toLowerCase();
  return {
    title: titleOf(tapped.word, record),
    phonetic: !phonetic || phonetic.startsWith('/') ? phonetic : `/${phonetic}/`,
    meaning: tapped.translation || tapped.chinese || record?.translation || '',
    badge: (posName || posKey).toUpperCase(),
    badgeLook: resolveSentenceViewWordStyle(posKey),
  };
}

export const audioOf = (record: PopupRecord | null, pronunciation: Accent): string | null =>
  record && (record.audioUrls[pronunciation] ?? record.audioUrls.american ?? record.audioUrls.british);

/** The drawing of the sense that is shown. Not every word has one. */
export function illustrationOf(word: string, meaning: string, document: unknown): string | null {
  const { meaning: senses } = asRecord(unwrapWordDocument(document).wordInfo);
  return buildWordIllustrationUrl(
    buildWordMeaningKey(cleanWordForLookup(word), matchWordMeaningIndex(meaning, senses)),
  );
}
