import { firstText } from '@/app/values/values';
import { useUserStore } from './useUserStore';

/** Whose data the stores are set up with; null while nobody is signed in. */
export const useLearnerId = (): string | null =>
  useUserStore(({ user }) => firstText(user?.id, user?.userId, user?._id, user?.uid, user?.phone) || null);
