/*
 * Gives a component one voice for its lifetime and a stable callback that speaks a word with the
 * accent and volume set at that moment.
 */
import { useCallback, useEffect, useState } from 'react';
import { useSettingsStore } from '@/app/settings/useSettingsStore';
import { createItemVoice } from '@/dictionary/itemVoice';

export type Word = { english: string; wid?: unknown };

/** Reads a word aloud, once and at normal speed. */
export function useWordPlayer(): (word: Word) => void {
  // The initializer function runs for the first render only, so later renders reuse the same
  // voice.
  const [voice] = useState(() => createItemVoice());
  // Releases the voice when the component unmounts.
  useEffect(() => () => voice.release(), [voice]);
  return useCallback(
    ({ english, wid }) => {
      // Read at the time of the call, so a changed setting applies without a new callback.
      const { pronunciation: accent, pronunciationVolume: volume } = useSettingsStore.getState();
      const text = english.trim();
      // A word of spaces only trims to an empty text and isn't spoken.
      if (text) void voice.say({ item: { english: text, wid } }, { accent, rate: 1, volume });
    },
    [voice],
  );
}
