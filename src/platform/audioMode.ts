import { setAudioModeAsync } from 'expo-audio';

/**
 * How the app's sound stands beside that of others. "short": over somebody's music, which becomes softer for a moment.
 * "long": in place of it, also with the screen off; the music doesn't begin again when a lesson is paused.
 */
export type AudioMode = 'short' | 'long';

export const setAudioMode = (mode: AudioMode): Promise<void> =>
  setAudioModeAsync({
    playsInSilentMode: true,
    shouldPlayInBackground: mode === 'long',
    interruptionMode: mode === 'long' ? 'doNotMixPersistent' : 'duckOthers',
  });
