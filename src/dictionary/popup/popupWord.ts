import { asRecord, isRecord } from '@/app/values/values';
import { resolveSentenceViewWordStyle } from '@/text/colors';
import {
  type Accent,
  type AccentAddresses,
  buildTextAudioUrl,
  buildWordAudioUrls,
  saying,
  buildWordIllustrationUrl,
  wordIdText,
} from '../addresses';
import { cleanWordForLookup } from '../cleanWord';
import { extractPOS, firstLine, parsedRecord, plainText, splitMeanings, unwrapWordDocument } from '../documentFields';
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

/**
 * The tapped word without the punctuation around it. A verb that begins its sentence is no name: the May of "May I …"
 * isn't the month.
 */
export function lookupWordOf({ word, posName }: TappedWord): string {
  const cleaned = cleanWordForLookup(word);
  return posName?.endsWith('动词') && /^[A-Z][a-z]+$/.test(cleaned) ? cleaned.toLowerCase() : cleaned;
}

/** What the popup takes from a word's document. */
export type PopupRecord = {
  word: string;
  phonetic: string;
  /** Of the text that was looked up: "running" leads to "run", but isn't said so. */
  phoneticAsFound: string;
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
    phoneticAsFound: plainText(document.us) || plainText(document.uk),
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

/**
 * The title: without the sentence's punctuation and its first capital. "Monday" and "I" keep theirs, "9:30" and "2,000"
 * are no words.
 */
function titleOf(token: string, record: PopupRecord | null): string {
  const title = token.replace(/(\d[,.:;!?](?=\d))|[,.:;!?]/g, '$1').toLowerCase();
  return record?.word.toLowerCase() === title ? record.word : title;
}

/** The document is that of another form: of "shoe" for "shoes". */
const isOfOtherForm = (title: string, record: PopupRecord): boolean =>
  record.word !== '' && record.word.toLowerCase() !== title.toLowerCase();

function phoneticOf(title: string, tapped: TappedWord, record: PopupRecord | null): string {
  const known = record?.phonetic || tapped.phonetic || '';
  return record && isOfOtherForm(title, record) ? tapped.phonetic || record.phoneticAsFound || known : known;
}

const sensesOf = (text: string): string[] => text.replace(/^[a-z]+\.\s*/i, '').split('；');

/** 鞋 says no more than 鞋子, and 高兴的 no more than 高兴. */
const coreOf = (sense: string): string => sense.replace(/(.)[子的地了]$/, '$1');

/** The details without what already stands above them, a line for each part of speech. */
function detailsBeside(meaning: string, details: string): string {
  const shown = sensesOf(meaning).map(coreOf);
  return splitMeanings(details)
    .flatMap((line) => {
      const rest = sensesOf(line).filter((sense) => !shown.includes(coreOf(sense)));
      return rest.length ? [[extractPOS(line), rest.join('；')].filter(Boolean).join(' ')] : [];
    })
    .join('\n');
}

/** All that the popup shows: of the meaning the lesson knows best, of the sound the dictionary. */
export function popupTexts(tapped: TappedWord, record: PopupRecord | null) {
  const title = titleOf(tapped.word, record);
  const phonetic = phoneticOf(title, tapped, record);
  const meaning = tapped.translation || tapped.chinese || record?.translation || '';
  const posName = tapped.posName || '';
  const posKey = tapped.posAbbr || record?.posAbbr || posName.replace(/[^a-z.]/gi, '').toLowerCase();
  return {
    title,
    phonetic: !phonetic || phonetic.startsWith('/') ? phonetic : `/${phonetic}/`,
    meaning,
    /** Undefined as long as there is no document. */
    details: record ? detailsBeside(meaning, record.details) : undefined,
    badge: (posName || posKey).toUpperCase(),
    badgeLook: resolveSentenceViewWordStyle(posKey),
  };
}

export function audioOf(title: string, record: PopupRecord | null, pronunciation: Accent): string | null {
  if (!record) return null;
  const ofForm = isOfOtherForm(title, record) ? saying(buildTextAudioUrl(title), record.phoneticAsFound) : null;
  return ofForm ?? record.audioUrls[pronunciation];
}

/** The drawing of the sense that is shown. Not every word has one. */
export function illustrationOf(word: string, meaning: string, document: unknown): string | null {
  const { meaning: senses } = asRecord(unwrapWordDocument(document).wordInfo);
  return buildWordIllustrationUrl(
    buildWordMeaningKey(cleanWordForLookup(word), matchWordMeaningIndex(meaning, senses)),
  );
}
