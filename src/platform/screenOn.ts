import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';
import { useEffect } from 'react';

/** A tag of our own: Expo itself keeps the screen on while the app is being developed. */
const TAG = 'learner-speaks';

/** While a learner speaks nobody touches the screen: some phones go dark after 15 s, and the recording would be lost. */
export function useScreenOn(isSpeaking: boolean): void {
  useEffect(() => {
    if (!isSpeaking) return;
    const asked = activateKeepAwakeAsync(TAG).catch(() => {}); // a browser may refuse, or not know how
    return () => void asked.then(() => deactivateKeepAwake(TAG)).catch(() => {});
  }, [isSpeaking]);
}
