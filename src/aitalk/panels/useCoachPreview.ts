/*
 * Plays voice samples one at a time through the exclusive player, which gets a function for the
 * address instead of the address itself. Lookups go through a cache that is created once per
 * mounted component.
 */
import { useState } from 'react';
import { aiTalkApi, type Coach } from '../aiTalkApi';
import { createAddressCache } from '../addressCache';
import { useExclusivePlayer } from '../exclusivePlayback';

/** Plays a sample of a coach's voice. */
export function useCoachPreview({ ttsRate, onError }: { ttsRate: number; onError(text: string): void }) {
  const { playing, resolving, play, stop } = useExclusivePlayer();
  const [cachedAddress] = useState(createAddressCache);

  async function previewCoachVoice({ roleId }: Coach): Promise<void> {
    if (!roleId) return;
    onError(''); // that of the coach before
    const result = await play(String(roleId), () =>
      cachedAddress(`${roleId}:${ttsRate}`, async () => {
        // The cache key has the rate beside the role, because the service is asked for a sample at
        // that rate.
        const { audioUrl } = await aiTalkApi.previewCoachAudio({ roleId, ttsRate });
        return audioUrl?.trim() ?? '';
      }),
    );
    if (result === 'failed') onError('助教语音试听失败，请稍后重试。');
  }

  return { previewingRoleId: playing ?? resolving, previewCoachVoice, stopCoachPreview: stop };
}
