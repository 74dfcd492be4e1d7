import { useFocusEffect } from '@react-navigation/native';
import { useAppState } from '@/app/screen/useAppState';

/** Runs whenever the learner comes to the page, from another one or from another app. The callback stays the same. */
export function useReturn(callback: () => void): void {
  useFocusEffect(callback);
  useAppState(callback);
}
