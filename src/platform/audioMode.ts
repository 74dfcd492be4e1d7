import { setAudioModeAsync } from 'expo-audio';

const INTERRUPTIONS = { effect: 'mixWithOthers', short: 'duckOthers', long: 'doNotMixPersistent' } as const;

/**
 * What happens to other apps' music during a sound of this app. "effect", for the clicks of typed letters: the music
 * goes on unchanged. "short": the music gets softer. "long": the music stops, and stays off when a lesson is paused.
 * Only sounds with "long" go on when the screen is off.
 */
export type AudioMode = keyof typeof INTERRUPTIONS;

export const setAudioMode = (mode: AudioMode): Promise<void> =>
  setAudioModeAsync({
    playsInSilentMode: true,
    shouldPlayInBackground: mode === 'long',
    interruptionMode: INTERRUPTIONS[mode],
  });
