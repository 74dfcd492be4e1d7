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

/**
 * Calls `goOn` for each word that is played: unlike a timer, this also works with the screen off. Returns a function
 * that stops the calls.
 */
export const whenHeard = (goOn: () => void): (() => void) => useHearing.subscribe(goOn);

/** Whether the learner is away: another app is in front or the screen is off, and no lesson is playing. */
export function useIsAway(): boolean {
  const { isBackground } = useAppState();
  const isHearing = useHearing((state) => state.isHearing);
  return isBackground && !isHearing;
}
