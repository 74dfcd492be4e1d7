import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';
import { useEffect } from 'react';

/** A tag of its own, since Expo itself keeps the screen on during development with the default tag. */
const TAG = 'learner-speaks';

/** Some phones would turn the screen off after 15 s and lose the recording. */
export function useScreenOn(isSpeaking: boolean): void {
  useEffect(() => {
    if (!isSpeaking) return;
    const asked = activateKeepAwakeAsync(TAG).catch(() => {}); // some browsers can't do it
    return () => void asked.then(() => deactivateKeepAwake(TAG)).catch(() => {});
  }, [isSpeaking]);
}
