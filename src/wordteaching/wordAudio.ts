import type { JsonRecord } from '@/app/values/values';
import {
  accentFlag,
  buildNamedWordAudioUrl,
  buildSplitAudioUrl,
  getSplitSegmentField,
  isOne,
  pronunciationAccent,
} from '@/dictionary/addresses';
import { parsedRecord } from '@/dictionary/documentFields';
import { buildSyllableSpellingRanges, normalizeSplitSegments } from '@/dictionary/syllables';

// Addresses of a word's recordings: one says the whole word, the other its syllables one by one.

/** The part of a recording that says one syllable. */
export type SyllableSegment = { startMs: number; durationMs: number };

export type SplitAudioPlaybackData = {
  audioUrl: string | null;
  /** One segment for each syllable in `spellingParts`; empty when the recording has another number of syllables. */
  segments: readonly SyllableSegment[];
  spellingParts: readonly string[];
  hasHumanVoice: boolean;
};

function voiceOf(wordInfo: JsonRecord, pronunciation: unknown) {
  const variant = pronunciationAccent(pronunciation);
  const isNewVoice = isOne(parsedRecord(wordInfo.v_status)[accentFlag(variant)]);
  return { variant, isNewVoice, names: parsedRecord(wordInfo.audio_file_name) };
}

export function resolveWordAudioUrl(wordInfo: JsonRecord, pronunciation: unknown = 'american'): string | null {
  const { names, ...voice } = voiceOf(wordInfo, pronunciation);
  return buildNamedWordAudioUrl({ ...voice, fileName: voice.isNewVoice ? names.word : names.old_word || names.word });
}

export function resolveSplitAudioUrl(wordInfo: JsonRecord, pronunciation: unknown = 'american'): string | null {
  const { names, ...voice } = voiceOf(wordInfo, pronunciation);
  return buildSplitAudioUrl({ ...voice, fileName: voice.isNewVoice ? names.split : names.old_split });
}

function segmentsOfParts<Segment>(segments: readonly Segment[], parts: number): readonly Segment[] {
  if (!parts) return [];
  if (segments.length === parts + 2) return segments.slice(1, -1); // the whole word is said first and last
  if (segments.length === 2 * parts) return segments.slice(parts); // all syllables are said twice
  return segments.length === parts ? segments : [];
}

const getSyllableParts = (wordInfo: JsonRecord): string[] =>
  buildSyllableSpellingRanges(parsedRecord(wordInfo.my_syllable).ws).map(({ text }) => text);

type Split = { wordInfo: JsonRecord; syllable?: unknown; pronunciation?: unknown };

export function getSplitAudioPlaybackData({ wordInfo, syllable, pronunciation }: Split): SplitAudioPlaybackData {
  const voice = voiceOf(wordInfo, pronunciation);
  const spellingParts = getSyllableParts(wordInfo);
  const timing = normalizeSplitSegments(parsedRecord(syllable)[getSplitSegmentField(voice)]);
  return {
    audioUrl: resolveSplitAudioUrl(wordInfo, pronunciation),
    segments: segmentsOfParts(timing, spellingParts.length).map(({ s, d }) => ({ startMs: s, durationMs: d })),
    spellingParts,
    hasHumanVoice: voice.isNewVoice,
  };
}
