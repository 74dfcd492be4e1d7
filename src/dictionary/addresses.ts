import { env } from '@/app/config/env';
import { asRecord, getStableHash, toText } from '@/app/values/values';

// The addresses of words' recordings and pictures are made here and nowhere else.

export type Accent = 'american' | 'british';

export const pronunciationAccent = (pronunciation: unknown): Accent =>
  pronunciation === 'british' ? 'british' : 'american';

export type AccentAddresses = Record<Accent, string | null>;

export const mediaAddress = (path: string): string =>
  `${env.MEDIA_BASE_URL.replace(/\/+$/, '')}/${path.replace(/^\/+/, '')}`;

const WORD_AUDIO_BASE_URL = mediaAddress('app_media/words_mp3_v2');
const WORD_IMAGE_BASE_URL = mediaAddress('app_media/word_picture');

/** The names of the voices in the addresses of recordings, newer and older ones. */
const VOICES = {
  american: { folder: 'us', flag: 'us', newVoice: 'alysa', oldVoice: 'aria' },
  british: { folder: 'gb', flag: 'uk', newVoice: 'scott', oldVoice: 'ryan' },
} as const;

const voicesOf = (accent: string) => VOICES[accent === 'american' ? 'american' : 'british'];

/** The accent's key in the dictionary field `v_status`: 1 there means that the new voice has recorded the word. */
export const accentFlag = (accent: string): 'us' | 'uk' => voicesOf(accent).flag;

export const isOne = (value: unknown): boolean => String(value) === '1';

function storedName(value: unknown): string {
  const name = toText(value);
  return /[/\\?#]|^\.\.?$|^null(\.mp3)?$/i.test(name) ? '' : name;
}

const inFolder = (folder: string, name: string, ending = ''): string | null =>
  name ? mediaAddress(`app_media/${folder}/${name}${ending}`) : null;

/** The word's id in the dictionary; "" unless it's a number. */
export function resolveNumericWid(value: unknown): string {
  const id = toText(value);
  return /^\d+$/.test(id) ? id : '';
}

const nameLetters = (text: unknown): string =>
  toText(text)
    .replace(/[^a-z\d ]/gi, '')
    .trim()
    .toLowerCase();

/** The address changes with what is spoken (`content`), because devices cache recordings for ever. */
export const withContentHash = (address: string | null, content: unknown): string | null =>
  address && toText(content) ? `${address}?${getStableHash(toText(content)).toString(36)}` : address;

/** In the file names of recordings, blanks are encoded twice: "ice cream" is "ice%2520cream". */
const namedRecording = (name: string): string | null =>
  name ? mediaAddress(`web/mp3/english-mp3/normal/${name.replaceAll('%20', '%2520')}.mp3`) : null;

/** The recording of a word, found by the word's text instead of its id. */
export const buildTextAudioUrl = (word: unknown) => namedRecording(nameLetters(word).replaceAll(' ', '%20'));

/** File names of long sentences are cut after this many characters, even within a word. */
const LONGEST_SENTENCE_NAME = 200;

export const buildSentenceAudioUrl = (text: unknown) =>
  namedRecording(nameLetters(text).replace(/ +/g, '%20').slice(0, LONGEST_SENTENCE_NAME));

type WordAudio = { wid?: unknown; word?: unknown; vStatus?: unknown; audioFileName?: unknown };

function wordAudioUrl(accent: Accent, { wid, word, vStatus, audioFileName }: WordAudio): string | null {
  const id = resolveNumericWid(wid);
  if (!id) return buildTextAudioUrl(word);
  const { folder, flag, newVoice, oldVoice } = voicesOf(accent);
  const names = asRecord(audioFileName);
  const newName = isOne(asRecord(vStatus)[flag]) ? storedName(names.word) : '';
  const [voice, file] = newName ? [newVoice, newName] : [oldVoice, storedName(names.old_word) || `${id}.mp3`];
  return `${WORD_AUDIO_BASE_URL}/${folder}/${voice}_word/${file}`;
}

export const buildWordAudioUrls = (word: WordAudio): AccentAddresses => ({
  american: wordAudioUrl('american', word),
  british: wordAudioUrl('british', word),
});

type SplitVoice = { variant: string; isNewVoice: boolean };

export function buildNamedWordAudioUrl({ variant, isNewVoice, fileName }: SplitVoice & { fileName: unknown }) {
  const { folder, newVoice, oldVoice } = voicesOf(variant);
  return inFolder(`words_mp3_v2/${folder}/${isNewVoice ? newVoice : oldVoice}_word`, storedName(fileName));
}

/** The recording of a word said syllable by syllable. */
export function buildSplitAudioUrl({ variant, isNewVoice, fileName }: SplitVoice & { fileName: unknown }) {
  const { folder, newVoice, oldVoice } = voicesOf(variant);
  return inFolder(`words_mp3_v2/${folder}/${isNewVoice ? newVoice : oldVoice}_split`, storedName(fileName));
}

/** The dictionary field with the time of each syllable in the recording of `buildSplitAudioUrl`. */
export function getSplitSegmentField({ variant, isNewVoice }: SplitVoice): string {
  const speaker = variant === 'american' ? 'us_aria' : 'en_ryan';
  return `${isNewVoice ? 'mySpeech' : 'oldSpeech'}_${speaker}_split`;
}

export const buildExampleSentenceAudioUrl = (audioName: unknown) =>
  inFolder('ex_sentence/en_v1', typeof audioName === 'string' ? storedName(audioName) : '');

export const buildPracticalSpokenAudioUrl = (exampleId: unknown) =>
  inFolder('spoken_v1/us_jane', encodeURIComponent(String(exampleId ?? '').trim()), '.mp3');

/** The part of a word form that is spoken: for "过去式：wanted" it's "wanted". */
function getTransformAudioText(form: unknown): string {
  const pieces = typeof form === 'string' ? form.trim().split(/[:：]/) : [];
  return (pieces.length > 1 ? pieces.slice(1) : pieces).join(':').trim();
}

export const buildTransformAudioUrl = (form: unknown) =>
  inFolder('transform_v1', encodeURIComponent(getTransformAudioText(form)), '.mp3');

export const buildFixedPhraseAudioUrl = (phrase: unknown) =>
  inFolder('fixed_phrase', storedName(phrase).replace(/\s+/g, '%2520'), '.mp3');

export function buildWordPictureUrl(wid: unknown): string {
  const id = resolveNumericWid(wid);
  return id && `${WORD_IMAGE_BASE_URL}/${id}.jpeg`;
}

/** The picture of one meaning of a word. */
export const buildWordIllustrationUrl = (key: string | null): string | null =>
  key && mediaAddress(`web/wordImage/output_APP最终图片/${encodeURIComponent(key)}.webp`);
