import { useListening } from '@/practice/walkman/listening';
import { useEffect, useState } from 'react';
import { env } from '@/app/config/env';
import { useLearnSettings } from '@/app/settings/useLearnSettings';
import { createPlayer } from '@/sound/player';
import { buildTextAudioUrl } from '@/dictionary/addresses';

/** Returns a function that plays a greeting with the current speed and volume. */
export function usePronunciationSample(): () => void {
  const [player] = useState(() => createPlayer());
  useEffect(() => () => player.release(), [player]);
  return () => {
    if (useListening.getState().isPlaying) return; // a sample would stop the walkman
    const { pronunciationRate, pronunciationVolume } = useLearnSettings.getState().bookSettings;
    const address = buildTextAudioUrl(env.GREETING_TEXT);
    if (!address) return;
    void player.play({ spans: [{ address }], rate: pronunciationRate, volume: pronunciationVolume / 100 });
  };
}
