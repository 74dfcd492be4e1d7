import { useEffect } from 'react';
import { create } from 'zustand';
import { useAppState } from '@/app/screen/useAppState';
import { useLearningStore } from '@/data/time/useLearningStore';

// While a lesson is played as sound, it goes on and counts as studied, also with the screen off.

const useHearing = create(() => ({ isHearing: false, heard: '' }));

/** Called by players: whether a lesson is playing, and which word or sentence. */
export function useStudyByEar(isHearing: boolean, heard: string): void {
  useEffect(() => {
    useLearningStore.getState().catchUp();
    useHearing.setState({ heard });
  }, [isHearing, heard]);
  useEffect(() => {
    useHearing.setState({ isHearing });
    return () => useHearing.setState({ isHearing: false });
  }, [isHearing]);
}

/** Calls `onHeard` for each word that is played, also with the screen off, when phones stop timers. */
export const whenHeard = (onHeard: () => void): (() => void) => useHearing.subscribe(onHeard);

/** Whether the learner is away: another app is in front or the screen is off, and no lesson is playing. */
export function useIsAway(): boolean {
  const { isBackground } = useAppState();
  const isHearing = useHearing((state) => state.isHearing);
  return isBackground && !isHearing;
}
