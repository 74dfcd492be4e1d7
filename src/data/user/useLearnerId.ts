/*
 * Gives components the signed-in user's first non-empty id, with the phone as the last resort, or
 * null.
 */
import { firstNonEmpty } from '@/app/values/values';
import { useUserStore } from './useUserStore';

export const useLearnerId = (): string | null =>
  useUserStore(({ user }) => firstNonEmpty(user?.id, user?.userId, user?._id, user?.uid, user?.phone) || null);
