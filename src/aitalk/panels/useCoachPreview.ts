import { useState } from 'react';
import { aiTalkApi, type Coach } from '../aiTalkApi';
import { createAskedOnce } from '../askedOnce';
import { useExclusivePlayer } from '../exclusivePlayback';

/** Plays a sample of a coach's voice. Each is requested once per coach and speed. */
export function useCoachPreview({ ttsRate, onError }: { ttsRate: number; onError(text: string): void }) {
  const { playing, resolving, play, stop } = useExclusivePlayer();
  const [askedOnce] = useState(createAskedOnce);

  async function preview({ roleId }: Coach): Promise<void> {
    if (!roleId) return;
    const result = await play(String(roleId), () =>
      askedOnce(`${roleId}:${ttsRate}`, async () => {
        const { audioUrl } = await aiTalkApi.previewCoachAudio({ roleId, ttsRate });
        return audioUrl?.trim() ?? '';
      }),
    );
    if (result === 'failed') onError('助教语音试听失败，请稍后重试。');
  }

  return { previewingRoleId: playing ?? resolving, preview, stop };
}
