import type { SpellingRange, WordDetailSyllable } from './syllables';

// Reads a word aloud: each syllable letter by letter, then whole, and finally the word.

type PhonicsUnit = { audioUrl: string | null; position: readonly number[] };

export type PhonicsQueueItem = {
  type: 'phonics' | 'syllable' | 'word';
  url: string;
  startMs?: number;
  durationMs?: number;
  /** The groups of letters that are highlighted while this recording plays. */
  activePhonicsIndexes: number[];
};

type PhonicsWord = {
  phonics: readonly PhonicsUnit[];
  syllables?: { american?: readonly WordDetailSyllable[] };
  syllableRanges?: readonly SpellingRange[];
  wholeWordUrl?: string | null;
};

/** The index of the syllable in which a group of letters begins; -1 for none. */
function findRangeIndexForPhonics(position: unknown, ranges: unknown): number {
  if (!Array.isArray(position) || !position.length || !Array.isArray(ranges)) return -1;
  const first = Number(position[0]);
  return (ranges as SpellingRange[]).findIndex(({ start, end }) => start <= first && first <= end);
}

function syllableItem(syllable: WordDetailSyllable | undefined, activePhonicsIndexes: number[]): PhonicsQueueItem[] {
  const { audioUrl: url, audioStartMs: startMs, audioDurationMs: durationMs } = syllable ?? {};
  return url && startMs !== undefined && durationMs
    ? [{ type: 'syllable', url, startMs, durationMs, activePhonicsIndexes }]
    : [];
}

export function buildPhonicsPlaybackQueue(word: PhonicsWord): PhonicsQueueItem[] {
  const { phonics, syllables, syllableRanges = [], wholeWordUrl } = word;
  if (!phonics.length) return [];
  const soundOf = (index: number): PhonicsQueueItem[] => {
    const url = phonics[index]?.audioUrl;
    return url ? [{ type: 'phonics', url, activePhonicsIndexes: [index] }] : [];
  };

  const rangeOf = phonics.map(({ position }) => findRangeIndexForPhonics(position, syllableRanges));
  const queue = syllableRanges.flatMap((_, range) => {
    const group = [...phonics.keys()].filter((index) => rangeOf[index] === range);
    return [...group.flatMap(soundOf), ...syllableItem(syllables?.american?.[range], group)];
  });
  // Letters that belong to no syllable are read after all syllables.
  const said = new Set(queue.flatMap(({ activePhonicsIndexes }) => activePhonicsIndexes));
  const rest = [...phonics.keys()].filter((index) => !said.has(index)).flatMap(soundOf);
  const whole: PhonicsQueueItem[] = wholeWordUrl ? [{ type: 'word', url: wholeWordUrl, activePhonicsIndexes: [] }] : [];
  return [...queue, ...rest, ...whole];
}
