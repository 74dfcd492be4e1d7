import { setAudioModeAsync } from 'expo-audio';

const INTERRUPTIONS = { effect: 'mixWithOthers', short: 'duckOthers', long: 'doNotMixPersistent' } as const;

/**
 * How the app's sound stands beside that of others. "effect": beside somebody's music, which would go down and up with
 * each letter otherwise. "short": over somebody's music, which becomes softer for a moment.
 * "long": in place of it, also with the screen off; the music doesn't begin again when a lesson is paused.
 */
export type AudioMode = keyof typeof INTERRUPTIONS;

export const setAudioMode = (mode: AudioMode): Promise<void> =>
  setAudioModeAsync({
    playsInSilentMode: true,
    shouldPlayInBackground: mode === 'long',
    interruptionMode: INTERRUPTIONS[mode],
  });
