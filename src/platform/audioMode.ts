import { setAudioModeAsync } from 'expo-audio';

const INTERRUPTIONS = { effect: 'mixWithOthers', short: 'duckOthers', long: 'doNotMixPersistent' } as const;

/**
 * What happens to other apps' music while the app plays. "effect": it goes on unchanged, for the clicks of typed
 * letters. "short": it gets softer for a moment. "long": it stops, and stays off when a lesson is paused; only "long"
 * also plays with the screen off.
 */
export type AudioMode = keyof typeof INTERRUPTIONS;

export const setAudioMode = (mode: AudioMode): Promise<void> =>
  setAudioModeAsync({
    playsInSilentMode: true,
    shouldPlayInBackground: mode === 'long',
    interruptionMode: INTERRUPTIONS[mode],
  });
