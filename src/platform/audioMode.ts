import { setAudioModeAsync } from 'expo-audio';

const INTERRUPTIONS = { effect: 'mixWithOthers', short: 'duckOthers', long: 'doNotMixPersistent' } as const;

/** What a sound does to other apps' music. Only "long" sounds go on when the screen is off. */
export type AudioMode = keyof typeof INTERRUPTIONS;

export const setAudioMode = (mode: AudioMode): Promise<void> =>
  setAudioModeAsync({
    playsInSilentMode: true,
    shouldPlayInBackground: mode === 'long',
    interruptionMode: INTERRUPTIONS[mode],
  });
