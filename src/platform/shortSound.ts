import { openClip } from './audioClip';

/** A short packaged sound, such as the click of a key. It mixes with other sounds. */
export type ShortSound = {
  /**
   * Plays the sound from its beginning; `gain` is 1 for normal loudness and 2 at most. Resolves when it has ended or
   * was stopped, and never rejects.
   */
  play(gain: number): Promise<void>;
  stop(): void;
  /** Stops the sound for good, also while it's still loading. */
  release(): void;
};

export type OpenShortSound = (asset: number) => ShortSound;

/**
 * Players can't make a sound louder than its file. So normal loudness is half the volume, which leaves room for a gain
 * of 2.
 */
const volumeOfGain = (gain: number): number => Math.min(1, Math.max(0, gain / 2));

export const openShortSound: OpenShortSound = (asset) => {
  const clip = openClip(asset);
  return {
    play: async (gain) => void (await clip.play({ rate: 1, volume: volumeOfGain(gain) })),
    stop: clip.stop,
    release: clip.release,
  };
};
