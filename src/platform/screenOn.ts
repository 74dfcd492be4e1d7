import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';
import { useEffect } from 'react';

/** A tag of its own, since Expo itself keeps the screen on during development with the default tag. */
const TAG = 'speaking';

/** Some phones turn the screen off after 15 s: a recording would be lost, and a coach's reply not read aloud. */
export function useScreenOn(isNeeded: boolean): void {
  useEffect(() => {
    if (!isNeeded) return;
    const asked = activateKeepAwakeAsync(TAG).catch(() => {}); // some browsers can't do it
    return () => void asked.then(() => deactivateKeepAwake(TAG)).catch(() => {});
  }, [isNeeded]);
}
