import { env } from '@/app/config/env';
import { asRecord, getStableHash, toText } from '@/app/values/values';

// Every recording and picture of a word on the media host. Nobody else puts such an address together.

export type Accent = 'american' | 'british';

export const pronunciationAccent = (pronunciation: unknown): Accent =>
  pronunciation === 'british' ? 'british' : 'american';

export type AccentAddresses = Record<Accent, string | null>;

export const mediaAddress = (path: string): string =>
  `${env.MEDIA_BASE_URL.replace(/\/+$/, '')}/${path.replace(/^\/+/, '')}`;

const WORD_AUDIO_BASE_URL = mediaAddress('app_media/words_mp3_v2');
const WORD_IMAGE_BASE_URL = mediaAddress('app_media/word_picture');

/** New recordings are by other speakers than the old ones, and stand in folders of their own. */
const VOICES = {
  american: { folder: 'us', flag: 'us', newVoice: 'alysa', oldVoice: 'aria' },
  british: { folder: 'gb', flag: 'uk', newVoice: 'scott', oldVoice: 'ryan' },
} as const;

const voicesOf = (accent: string) => VOICES[accent === 'american' ? 'american' : 'british'];

/** The member of `v_status` that tells of an accent's recordings. */
export const accentFlag = (accent: string): 'us' | 'uk' => voicesOf(accent).flag;

export const isOne = (value: unknown): boolean => String(value) === '1';

/**
 * A file's name as the dictionary has it: never encoded again, since some hold "%25" on purpose. "" when there is none,
 * or when it would lead out of its folder.
 */
function storedName(value: unknown): string {
  const name = toText(value);
  return /[/\\?#]|^\.\.?$|^null(\.mp3)?$/i.test(name) ? '' : name;
}

const inFolder = (folder: string, name: string, ending = ''): string | null =>
  name ? mediaAddress(`app_media/${folder}/${name}${ending}`) : null;

/** The word's id when it is one: digits only. */
export function wordIdText(value: unknown): string {
  const id = toText(value);
  return /^\d+$/.test(id) ? id : '';
}

const nameLetters = (text: unknown): string =>
  toText(text)
    .replace(/[^a-z\d ]/gi, '')
    .trim()
    .toLowerCase();

/**
 * A recording that the device has kept is never asked for again. Where its name tells no more than a word or a text, this
 * makes the address change with what is `said`: a phonetic, or a meaning.
 */
export const saying = (address: string | null, said: unknown): string | null =>
  address && toText(said) ? `${address}?${getStableHash(toText(said)).toString(36)}` : address;

/** Blanks are encoded twice: "ice cream" is "ice%2520cream", both accents alike. */
const namedRecording = (name: string): string | null =>
  name ? mediaAddress(`web/mp3/english-mp3/normal/${name.replaceAll('%20', '%2520')}.mp3`) : null;

/** The recording of a word or greeting by its text. */
export const buildTextAudioUrl = (word: unknown) => namedRecording(nameLetters(word).replaceAll(' ', '%20'));

/** The names of long sentences are cut there, even within a word. */
const LONGEST_SENTENCE_NAME = 200;

/** The recording of a text of the lessons. */
export const buildSentenceAudioUrl = (text: unknown) =>
  namedRecording(nameLetters(text).replace(/ +/g, '%20').slice(0, LONGEST_SENTENCE_NAME));

type WordAudio = { wid?: unknown; word?: unknown; vStatus?: unknown; audioFileName?: unknown };

function wordAudioUrl(accent: Accent, { wid, word, vStatus, audioFileName }: WordAudio): string | null {
  const id = wordIdText(wid);
  if (!id) return buildTextAudioUrl(word);
  const { folder, flag, newVoice, oldVoice } = voicesOf(accent);
  const names = asRecord(audioFileName);
  const newName = isOne(asRecord(vStatus)[flag]) ? storedName(names.word) : '';
  const [voice, file] = newName ? [newVoice, newName] : [oldVoice, storedName(names.old_word) || `${id}.mp3`];
  return `${WORD_AUDIO_BASE_URL}/${folder}/${voice}_word/${file}`;
}

/** The whole word in both accents; null for what has neither id nor text. */
export const buildWordAudioUrls = (word: WordAudio): AccentAddresses => ({
  american: wordAudioUrl('american', word),
  british: wordAudioUrl('british', word),
});

type SplitVoice = { variant: string; isNewVoice: boolean };

/** The whole word by the name of its file alone, whatever its id. */
export function buildNamedWordAudioUrl({ variant, isNewVoice, fileName }: SplitVoice & { fileName: unknown }) {
  const { folder, newVoice, oldVoice } = voicesOf(variant);
  return inFolder(`words_mp3_v2/${folder}/${isNewVoice ? newVoice : oldVoice}_word`, storedName(fileName));
}

/** The word said syllable by syllable. */
export function buildSplitAudioUrl({ variant, isNewVoice, fileName }: SplitVoice & { fileName: unknown }) {
  const { folder, newVoice, oldVoice } = voicesOf(variant);
  return inFolder(`words_mp3_v2/${folder}/${isNewVoice ? newVoice : oldVoice}_split`, storedName(fileName));
}

/** The list that says when which syllable sounds in the recording of `buildSplitAudioUrl`. */
export function getSplitSegmentField({ variant, isNewVoice }: SplitVoice): string {
  const speaker = variant === 'american' ? 'us_aria' : 'en_ryan';
  return `${isNewVoice ? 'mySpeech' : 'oldSpeech'}_${speaker}_split`;
}

export const buildExampleSentenceAudioUrl = (audioName: unknown) =>
  inFolder('ex_sentence/en_v1', typeof audioName === 'string' ? storedName(audioName) : '');

export const buildPracticalSpokenAudioUrl = (exampleId: unknown) =>
  inFolder('spoken_v1/us_jane', encodeURIComponent(String(exampleId ?? '').trim()), '.mp3');

/** What is said of a form: "过去式：wanted" is "wanted". */
function getTransformAudioText(form: unknown): string {
  const pieces = typeof form === 'string' ? form.trim().split(/[:：]/) : [];
  return (pieces.length > 1 ? pieces.slice(1) : pieces).join(':').trim();
}

export const buildTransformAudioUrl = (form: unknown) =>
  inFolder('transform_v1', encodeURIComponent(getTransformAudioText(form)), '.mp3');

export const buildFixedPhraseAudioUrl = (phrase: unknown) =>
  inFolder('fixed_phrase', storedName(phrase).replace(/\s+/g, '%2520'), '.mp3');

export function buildWordPictureUrl(wid: unknown): string {
  const id = wordIdText(wid);
  return id && `${WORD_IMAGE_BASE_URL}/${id}.jpeg`;
}

/** The drawing of one sense of a word. Its key comes from a tapped text: it stays one segment of the address. */
export const buildWordIllustrationUrl = (key: string | null): string | null =>
  key && mediaAddress(`web/wordImage/output_APP最终图片/${encodeURIComponent(key)}.webp`);
