import { useRef } from 'react';
import { aiTalkApi, type Coach } from '../aiTalkApi';
import { useExclusivePlayer } from '../exclusivePlayback';

/** Lets a coach be heard. Each voice and speed is asked for once. */
export function useCoachPreview({ ttsRate, onError }: { ttsRate: number; onError(text: string): void }) {
  const { playing, resolving, play, stop } = useExclusivePlayer();
  const addresses = useRef(new Map<string, Promise<string>>());

  async function preview({ roleId }: Coach): Promise<void> {
    if (!roleId) return;
    const known = addresses.current;
    const key = `${roleId}:${ttsRate}`;
    const result = await play(String(roleId), () => {
      const address =
        known.get(key) ??
        aiTalkApi.previewCoachAudio({ roleId, ttsRate }).then(({ audioUrl }) => audioUrl?.trim() ?? '');
      known.set(key, address);
      // Nothing to hear, or no answer: the next press asks again.
      address.then((text) => text || known.delete(key)).catch(() => known.delete(key));
      return address;
    });
    if (result === 'failed') onError('教练语音试听失败，请稍后重试。');
  }

  return { previewingRoleId: playing ?? resolving, preview, stop };
}
