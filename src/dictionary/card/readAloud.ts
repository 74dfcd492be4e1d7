import type { Plan } from '@/sound/plan';
import type { Accent } from '../addresses';
import { PHONICS_PAUSE_MS } from '../itemVoice';
import type { PhonicsQueueItem } from '../phonicsQueue';
import type { WordDetailSyllable } from '../syllables';
import type { Light } from '../useWordSound';

/** Plays the sounds of a word's letters one after the other. */
export const phonicsPlan = (queue: readonly PhonicsQueueItem[]): Plan => ({
  spans: queue.map(({ url: address, startMs: from, durationMs, activePhonicsIndexes: letters }, index) => ({
    address,
    letters,
    isOptional: true,
    pause: index < queue.length - 1 ? PHONICS_PAUSE_MS : 0,
    ...(from !== undefined && durationMs ? { from, to: from + durationMs } : {}),
  })),
});

export const syllableKey = (accent: Accent, index: number): string => `${accent}-syllable-${index}`;

/** When to highlight each syllable; none if the time of one is unknown. */
export const syllableLights = (accent: Accent, syllables: readonly WordDetailSyllable[]): Light[] =>
  syllables.every(({ canHighlight }) => canHighlight)
    ? syllables.map(({ audioStartMs = 0, audioDurationMs = 0 }, index) => ({
        key: syllableKey(accent, index),
        startMs: audioStartMs,
        durationMs: audioDurationMs,
      }))
    : [];
