import { openClip } from './audioClip';

/** A packaged sound: a key, a right answer. It sounds beside anything else. */
export type ShortSound = {
  /**
   * From its beginning, also when it still sounds. The gain goes from 0 to 2; 1 is as usual. Resolves when it has ended
   * or been stopped, and never rejects.
   */
  play(gain: number): Promise<void>;
  stop(): void;
  /** Silent at once and for good, also when it is still being loaded. */
  release(): void;
};

export type OpenShortSound = (asset: number) => ShortSound;

/** Packaged sounds use the whole range: played at half of it, they can be made twice as loud, which no player offers. */
const volumeOfGain = (gain: number): number => Math.min(1, Math.max(0, gain / 2));

export const openShortSound: OpenShortSound = (asset) => {
  const clip = openClip(asset);
  return {
    play: async (gain) => void (await clip.play({ rate: 1, volume: volumeOfGain(gain) })),
    stop: clip.stop,
    release: clip.release,
  };
};
