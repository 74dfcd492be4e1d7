import { useEffect } from 'react';
import { create } from 'zustand';
import { useAppState } from '@/app/screen/useAppState';
import { useLearningStore } from '@/data/time/useLearningStore';

// A lesson that is heard goes on with the screen off, and counts as studied there too.

const useHearing = create(() => ({ isHearing: false, heard: '' }));

/** For whoever plays a lesson: whether it sounds, and what is heard at the moment. */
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

/** Calls back with every word that sounds, and gives the way to end it. In the background nothing else happens. */
export const whenHeard = (goOn: () => void): (() => void) => useHearing.subscribe(goOn);

/** Another app is in front, and nothing of the lesson is heard. */
export function useIsAway(): boolean {
  const { isBackground } = useAppState();
  const isHearing = useHearing((state) => state.isHearing);
  return isBackground && !isHearing;
}
