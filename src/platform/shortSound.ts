import { openClip } from './audioClip';

export type ShortSound = {
  /** `gain` is 1 for normal loudness, and 2 at most. */
  play(gain: number): Promise<void>;
  stop(): void;
  release(): void;
};

export type OpenShortSound = (asset: number) => ShortSound;

/** Half the volume is normal, so that a gain of 2 can still be played. */
const volumeOfGain = (gain: number): number => Math.min(1, Math.max(0, gain / 2));

export const openShortSound: OpenShortSound = (asset) => {
  const clip = openClip(asset);
  return {
    play: async (gain) => void (await clip.play({ rate: 1, volume: volumeOfGain(gain) })),
    stop: clip.stop,
    release: clip.release,
  };
};
