import { useEffect } from 'react';
import { create } from 'zustand';
import { useAppState } from '@/app/screen/useAppState';
import { UserDataSyncService } from '@/data/sync/UserDataSyncService';
import { useLearningStore } from '@/data/time/useLearningStore';

// Listening to a lesson counts as study, even with the screen off.

const useListening = create(() => ({ isListening: false, position: '' }));

/** Counts study time whenever `position` in the lesson changes, since phones stop timers while the screen is off. */
export function useStudyByListening(isListening: boolean, position: string): void {
  useEffect(() => {
    useLearningStore.getState().catchUp();
    useListening.setState({ position });
  }, [isListening, position]);
  useEffect(() => {
    useListening.setState({ isListening });
    return () => useListening.setState({ isListening: false });
  }, [isListening]);
}

/** In place of a timer, which phones stop when the screen is off. */
export const onEachPlayedText = (callback: () => void): (() => void) => useListening.subscribe(callback);

export function useIsAway(): boolean {
  const { isBackground } = useAppState();
  const isListening = useListening((state) => state.isListening);
  return isBackground && !isListening;
}

/** The learner can go on with another device, even if this one isn't opened again. */
export function useUploadWhenAway(isAway: boolean): void {
  useEffect(() => {
    if (isAway) void UserDataSyncService.syncUpWhenAway();
  }, [isAway]);
}
