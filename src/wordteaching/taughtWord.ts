import { asRecord, firstNonEmpty, isRecord, toText, withoutAccents } from '@/app/values/values';
import type { WordLearnWord } from '@/study/content/wordLesson';
import type { Span } from '@/sound/plan';
import { pronunciationAccent } from '@/dictionary/addresses';
import { parsedRecord, safeParse, unwrapWordDocument } from '@/dictionary/documentFields';
import { getPhonicsAudioUrl } from '@/dictionary/phonicsTable';
import { getPhonicsParts } from './phonicsParts';
import { getPracticalExamples, type PracticalExample } from './practicalExamples';
import { getSplitAudioPlaybackData, resolveWordAudioUrl, type SyllableSegment } from './wordAudio';

/** Everything that the steps show and play of a word, from the lesson and the dictionary. */
export type TaughtWord = {
  text: string;
  phonetic: string;
  meaning: string;
  wholeUrl: string | null;
  splitUrl: string | null;
  syllables: readonly string[];
  /** `segments[i]` is the part of the recording at `splitUrl` that says `syllables[i]`. */
  segments: readonly SyllableSegment[];
  syllablePhonetics: string;
  /** Letters with their sound; null for silent ones. */
  phonics: readonly { text: string; soundUrl: string | null }[];
  examples: readonly PracticalExample[];
};

/** Documents store a meaning as a text, a list or an object, sometimes as JSON. */
function getTranslation(value: unknown): string {
  const meaning = safeParse(value, value);
  if (Array.isArray(meaning)) return meaning.map(toText).filter(Boolean).join('；');
  if (!isRecord(meaning)) return toText(meaning);
  return firstNonEmpty(meaning.word, meaning.text, meaning.value, meaning.meaning, meaning.name);
}

/** The last consonant of a syllable can still be heard for this long after the marked end. */
const SYLLABLE_TAIL_MS = 80;

/** The part of the recording that says one syllable; null when there is none. */
export function syllableSpan({ splitUrl, segments }: TaughtWord, index: number): Span | null {
  const segment = segments[index];
  if (!splitUrl || !segment) return null;
  const { startMs: from, durationMs } = segment;
  return { address: splitUrl, from, to: from + durationMs + SYLLABLE_TAIL_MS };
}

const IDEOGRAPHIC_SPACES = '\u3000\u3000';

/** For comparing words: "Ice cream" and "ice-cream" are the same. */
const lettersOf = (text: unknown): string =>
  withoutAccents(toText(text))
    .replace(/[^\p{L}\p{N}]/gu, '')
    .toLowerCase();

/** Whether a document is about the lesson's word, and not for example about "go" instead of "went". */
export function isDocumentOf({ display }: WordLearnWord, wordDetail: unknown): boolean {
  const headword = lettersOf(asRecord(unwrapWordDocument(wordDetail).wordInfo).word);
  return !headword || headword === lettersOf(display);
}

export function teachWord(word: WordLearnWord, wordDetail: unknown, pronunciation: unknown): TaughtWord {
  const document = isDocumentOf(word, wordDetail) ? unwrapWordDocument(wordDetail) : {};
  const wordInfo = asRecord(document.wordInfo);
  const accent = pronunciationAccent(pronunciation) === 'british' ? 'uk' : 'us';
  const text = firstNonEmpty(wordInfo.word, word.display);
  const splitPlayback = getSplitAudioPlaybackData({
    wordInfo,
    syllable: document.syllable ?? document.syllables,
    pronunciation,
  });
  return {
    text,
    phonetic: firstNonEmpty(wordInfo[accent], word[accent]),
    meaning: getTranslation(wordInfo.tran_memo) || word.chinese,
    wholeUrl: resolveWordAudioUrl(wordInfo, pronunciation),
    splitUrl: splitPlayback.audioUrl,
    syllables: splitPlayback.spellingParts,
    segments: splitPlayback.segments,
    syllablePhonetics: toText(parsedRecord(wordInfo.my_syllable)[accent]).replace(/[-|]/g, IDEOGRAPHIC_SPACES),
    phonics: getPhonicsParts(text, wordInfo.y_phonics).map((part) => ({
      text: part.text,
      soundUrl: getPhonicsAudioUrl(part.sound, pronunciationAccent(pronunciation)),
    })),
    examples: getPracticalExamples(document),
  };
}
