import { asRecord, type JsonRecord } from '@/app/values/values';
import { accentFlag, buildSplitAudioUrl, getSplitSegmentField, isOne } from './addresses';
import { parsedList } from './documentFields';

// Splits a word into syllables: its phonetic, its spelling, and the time of each syllable in the recording.

export type SplitTimingSegment = { s: number; d: number; t: string };

export type WordDetailSyllable = {
  text: string;
  scheme: 'prefix' | 'gray';
  isStressed: boolean;
  audioUrl?: string;
  audioStartMs?: number;
  audioDurationMs?: number;
  audioText?: string;
  /** Whether the recording has one part for each syllable, so that each can be highlighted. */
  canHighlight?: boolean;
};

/** A syllable of a word's spelling, with the positions of its first and last letter. */
export type SpellingRange = { text: string; start: number; end: number };

/** Reads a phonetic such as "ˈbæs-kɪt". */
export function parseSyllableString(value: unknown): WordDetailSyllable[] {
  if (typeof value !== 'string' || !value) return [];
  return value.split('-').map((part) => {
    const isStressed = /[ˈˌ]/.test(part);
    return { text: part.replace(/[ˈˌ]/g, ''), scheme: isStressed ? 'prefix' : 'gray', isStressed };
  });
}

/** Reads the syllables of a word that is written with hyphens, such as "bas-ket". */
export function buildSyllableSpellingRanges(value: unknown): SpellingRange[] {
  const parts = typeof value === 'string' ? value.split('-').map((part) => part.trim()) : [];
  let start = 0;
  return parts.filter(Boolean).map((text) => {
    const range = { text, start, end: start + text.length - 1 };
    start += text.length;
    return range;
  });
}

export function normalizeSplitSegments(value: unknown): SplitTimingSegment[] {
  return parsedList(value).flatMap((entry) => {
    const { s, d, t } = asRecord(entry);
    const segment = { s: Number(s), d: Number(d), t: typeof t === 'string' ? t : '' };
    return Number.isFinite(segment.s) && Number.isFinite(segment.d) && segment.d > 0 ? [segment] : [];
  });
}

type SplitAudio = {
  syllables: WordDetailSyllable[];
  variant: string;
  vStatus?: JsonRecord;
  audioFileName?: JsonRecord;
  syllablesBlock?: unknown;
};

export function attachSplitAudioToSyllables(word: SplitAudio): WordDetailSyllable[] {
  const { syllables, variant, vStatus = {}, audioFileName = {}, syllablesBlock } = word;
  const flag = accentFlag(variant);
  if (!Object.hasOwn(vStatus, flag)) return syllables;
  const isNewVoice = isOne(vStatus[flag]);
  const fileName = isNewVoice ? audioFileName.split : audioFileName.old_split;
  const audioUrl = buildSplitAudioUrl({ variant, isNewVoice, fileName });
  if (!audioUrl) return syllables;

  const timing = normalizeSplitSegments(asRecord(syllablesBlock)[getSplitSegmentField({ variant, isNewVoice })]);
  // The recording begins and ends with the whole word: keep only the syllables between.
  const segments = timing.slice(1, -1);
  const canHighlight = segments.length === syllables.length;
  return syllables.map((syllable, index) => {
    const segment = segments[index];
    if (!segment) return syllable;
    const { s: audioStartMs, d: audioDurationMs, t: audioText } = segment;
    return { ...syllable, audioUrl, audioStartMs, audioDurationMs, audioText, canHighlight };
  });
}
