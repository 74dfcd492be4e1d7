import { useEffect, useState } from 'react';
import { env } from '@/app/config/env';
import { useLearnSettings } from '@/app/settings/useLearnSettings';
import { createPlayer } from '@/sound/player';
import { buildTextAudioUrl } from '@/words/addresses';

/** Says a greeting as the settings have it now; the newest sample silences what sounded before. */
export function usePronunciationSample(): () => void {
  const [player] = useState(() => createPlayer());
  useEffect(() => () => player.release(), [player]);
  return () => {
    const { pronunciationRate, pronunciationVolume } = useLearnSettings.getState().bookSettings;
    const address = buildTextAudioUrl(env.GREETING_TEXT);
    if (!address) return;
    void player.play({ spans: [{ address }], rate: pronunciationRate, volume: pronunciationVolume / 100 });
  };
}
