import { asRecord, isRecord } from '@/app/values/values';
import { resolveSentenceViewWordStyle } from '@/text/colors';
import {
  type Accent,
  type AccentAddresses,
  buildTextAudioUrl,
  buildWordAudioUrls,
  resolveNumericWid,
  withContentHash,
  buildWordIllustrationUrl,
} from '../addresses';
import { cleanWordForLookup } from '../cleanWord';
import {
  extractPOS,
  firstTranslation,
  parsedRecord,
  plainText,
  splitMeanings,
  unwrapWordDocument,
} from '../documentFields';
import { buildWordMeaningKey, matchWordMeaningIndex } from '../wordMeaning';

export type TappedWord = {
  /** The word as written in the sentence, with punctuation. */
  word: string;
  phonetic?: string;
  translation?: string;
  chinese?: string;
  /** Part of speech: an abbreviation such as "n.", or a Chinese label. */
  posAbbr?: string;
  posName?: string;
};

/** Verbs are looked up in lower case, or "May I …" would show the month. */
export function lookupWordOf({ word, posName }: TappedWord): string {
  const cleaned = cleanWordForLookup(word);
  return posName?.endsWith('动词') && /^[A-Z][a-z]+$/.test(cleaned) ? cleaned.toLowerCase() : cleaned;
}

/** What the popup shows of a word's dictionary document. */
export type PopupRecord = {
  word: string;
  phonetic: string;
  /** The phonetic of the tapped form, such as "running", while `phonetic` is that of "run". */
  formPhonetic: string;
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
  const wid = resolveNumericWid(document.wid);
  if (!wid && !Object.keys(info).length) return null;
  const translation = firstTranslation(info.new_tran);
  const word = plainText(document.word) || plainText(info.word);
  return {
    word,
    phonetic: plainText(info.us) || plainText(info.uk),
    formPhonetic: plainText(document.us) || plainText(document.uk),
    translation,
    posAbbr: extractPOS(translation) ?? '',
    details: firstTranslation(info.whole_tran),
    wid,
    audioUrls: buildWordAudioUrls({
      wid,
      word,
      vStatus: parsedRecord(info.v_status),
      audioFileName: parsedRecord(info.audio_file_name),
    }),
  };
}

/** Removes punctuation and a sentence's first capital, but keeps "9:30", "Monday" and "Sundays". */
function titleOf(token: string, record: PopupRecord | null): string {
  const written = cleanWordForLookup(token).replace(/(\d[,.:;!?](?=\d))|[,.:;!?]/g, '$1');
  const title = written.toLowerCase();
  const word = record?.word ?? '';
  if (word.toLowerCase() === title) return word;
  return /^[A-Z]/.test(word) ? written : title;
}

/** Whether the dictionary document is that of another form of the word, such as "shoe" for "shoes". */
const isOfOtherForm = (title: string, record: PopupRecord): boolean =>
  record.word !== '' && record.word.toLowerCase() !== title.toLowerCase();

function phoneticOf(title: string, tapped: TappedWord, record: PopupRecord | null): string {
  const known = record?.phonetic || tapped.phonetic || '';
  return record && isOfOtherForm(title, record) ? tapped.phonetic || record.formPhonetic || known : known;
}

const sensesOf = (text: string): string[] => text.replace(/^[a-z]+\.\s*/i, '').split('；');

/** Drops an ending that adds no meaning: 鞋子 means the same as 鞋. */
const coreOf = (sense: string): string => sense.replace(/(.)[子的地了]$/, '$1');

/** The dictionary's meanings except those that the popup shows already. */
function detailsBeside(meaning: string, details: string): string {
  const shown = sensesOf(meaning).map(coreOf);
  return splitMeanings(details)
    .flatMap((line) => {
      const rest = sensesOf(line).filter((sense) => !shown.includes(coreOf(sense)));
      return rest.length ? [[extractPOS(line), rest.join('；')].filter(Boolean).join(' ')] : [];
    })
    .join('\n');
}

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
    /** Undefined until the word's dictionary document is loaded. */
    details: record ? detailsBeside(meaning, record.details) : undefined,
    badge: (posName || posKey).toUpperCase(),
    badgeLook: resolveSentenceViewWordStyle(posKey),
  };
}

export function audioOf(title: string, record: PopupRecord | null, pronunciation: Accent): string | null {
  if (!record) return null;
  const ofForm = isOfOtherForm(title, record) ? withContentHash(buildTextAudioUrl(title), record.formPhonetic) : null;
  return ofForm ?? record.audioUrls[pronunciation];
}

/** The address that a picture for this meaning would have. Most words have no picture. */
export function illustrationOf(word: string, meaning: string, document: unknown): string | null {
  const { meaning: senses } = asRecord(unwrapWordDocument(document).wordInfo);
  return buildWordIllustrationUrl(
    buildWordMeaningKey(cleanWordForLookup(word), matchWordMeaningIndex(meaning, senses)),
  );
}
