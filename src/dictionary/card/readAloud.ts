import type { Plan } from '@/sound/plan';
import type { Accent } from '../addresses';
import { PHONICS_PAUSE_MS } from '../itemVoice';
import type { PhonicsQueueItem } from '../phonicsQueue';
import type { WordDetailSyllable } from '../syllables';
import type { Light } from '../useWordSound';

/** The letters of a word, one sound after the other. What has no recording is passed over. */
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

/** When which syllable lights up. None does unless all of them can. */
export const syllableLights = (accent: Accent, syllables: readonly WordDetailSyllable[]): Light[] =>
  syllables.every(({ canHighlight }) => canHighlight)
    ? syllables.map(({ audioStartMs = 0, audioDurationMs = 0 }, index) => ({
        key: syllableKey(accent, index),
        startMs: audioStartMs,
        durationMs: audioDurationMs,
      }))
    : [];
