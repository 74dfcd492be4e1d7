/*
 * Draws the round button that plays or stops one recording. A tap and the automatic start go
 * through the same function, which hands the shared player a way to get the address; the player's
 * state then picks the icon, its colour and whether a tap is possible.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { Icon } from '@/app/components/Icon';
import { Spinner } from '@/app/components/Spinner';
import { ON_MAIN } from '@/app/theme/roles';
import { useExclusivePlayer } from '../exclusivePlayback';
import { Press } from '../Press';
import { useIconColors } from '../styles/colors';
import { useAiTalkStyles } from '../theme';

type AudioButtonProps = {
  audioUrl?: string | null;
  /** Plays the recording once, without a tap. */
  autoPlay?: boolean;
  onResolveAudio?(): Promise<string | null>;
  variant?: 'assistant' | 'user';
};

const SOUND = 'sound';

/** Plays the recording of one sentence, and stops any other sound of the conversation. */
export function AssistantAudioButton({
  audioUrl,
  autoPlay = false,
  onResolveAudio,
  variant = 'assistant',
}: AudioButtonProps) {
  const s = useAiTalkStyles();
  const colors = useIconColors();
  const { playing, resolving, isHushed, play, stop } = useExclusivePlayer();
  const idle = variant === 'user' ? ON_MAIN : colors.sound;

  // The known address wins; null, undefined and an empty string all lead to onResolveAudio.
  // Without that callback, the result is undefined.
  const start = () => play(SOUND, async () => audioUrl || (await onResolveAudio?.()));
  // Lets the effect call the newest start without listing it as a dependency, so a new address
  // alone starts nothing.
  const startNow = useEffectEvent(start);
  const hasAutoPlayed = useRef(false);
  useEffect(() => {
    // The ref outlives changes of autoPlay: going true, false, true still plays once per mounted
    // button.
    if (!autoPlay || hasAutoPlayed.current) return;
    hasAutoPlayed.current = true;
    void startNow();
  }, [autoPlay]);

  return (
    <Press
      label={playing ? '停止播放当前句子' : '播放当前句子'}
      styles={[s.messageAudioButton, (playing || resolving) && s.messageAudioButtonPlaying]}
      disabled={Boolean(resolving) || isHushed}
      hitSlop={8}
      onPress={() => (playing ? stop() : start())}
    >
      {resolving ? (
        <Spinner size="small" color={idle} />
      ) : (
        <Icon
          name={playing ? 'pause' : 'headphones'}
          size={19}
          color={playing && variant !== 'user' ? colors.active : idle}
          style={isHushed && SILENT}
        />
      )}
    </Press>
  );
}

/**
 * Used further up, but only while rendering, when the module has already run to this line.
 */
const SILENT = { opacity: 0.45 };

/** The button's icon, faded, for a sentence that has no recording yet. */
export const SilentAudio = ({ color }: { color: string }) => (
  <Icon name="headphones" size={19} color={color} style={SILENT} />
);
