/*
 * Connects components to the shared `practiceTracker`. Effects tell it who is learning, whether
 * the app is active and, if asked, to count practice; its store then supplies the history from
 * which each render works out the usage.
 */
import { useEffect } from 'react';
import { useStore } from 'zustand';
import { useAppState } from '@/app/screen/useAppState';
import { onNewDay } from '@/app/screen/useReturn';
import { firstNonEmpty } from '@/app/values/values';
import { useUserStore } from '@/data/user/useUserStore';
import { usageOf, type Usage } from './practiceTime';
import { practiceTracker } from './practiceTracker';

type UsageOptions = {
  userId: string | null;
  phone: string | null;
  /** Only the chat screen counts practice time; others just show it. */
  isTracking?: boolean;
};

export function useAiTalkUsage({ userId, phone, isTracking }: UsageOptions): Usage {
  const { isActive } = useAppState();
  // `void` drops the result, because React takes whatever an effect returns for its cleanup.
  useEffect(() => void practiceTracker.setLearner({ userId, phone }), [userId, phone]);
  useEffect(() => practiceTracker.setInFront(isActive), [isActive]);
  useEffect(() => onNewDay(() => void practiceTracker.refresh()), []);
  useEffect(() => {
    if (!isTracking) return;
    // The cleanup ends the counting on unmount or when `isTracking` turns off.
    practiceTracker.setTracking(true);
    return () => practiceTracker.setTracking(false);
  }, [isTracking]);
  const { history, seenAt } = useStore(practiceTracker.store);
  return usageOf(history, seenAt);
}

export function useTalkLearner(): { userId: string | null; phone: string | null } {
  const user = useUserStore((state) => state.user) as { [field: string]: unknown } | null;
  // A user with neither `id` nor `uid` goes by the phone number.
  return {
    userId: firstNonEmpty(user?.id, user?.uid, user?.phone) || null,
    phone: firstNonEmpty(user?.phone, user?.mobile) || null,
  };
}
