import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';
import { useEffect } from 'react';

/** Names this request to keep the screen on. Expo's default name won't do: Expo itself uses it during development. */
const TAG = 'learner-speaks';

/**
 * Keeps the screen on while the learner speaks. Nobody touches it then: some phones would turn it off after 15 s and
 * lose the recording.
 */
export function useScreenOn(isSpeaking: boolean): void {
  useEffect(() => {
    if (!isSpeaking) return;
    const asked = activateKeepAwakeAsync(TAG).catch(() => {}); // a browser may refuse, or not know how
    return () => void asked.then(() => deactivateKeepAwake(TAG)).catch(() => {});
  }, [isSpeaking]);
}
