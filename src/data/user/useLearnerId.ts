import { firstText } from '@/app/values/values';
import { useUserStore } from './useUserStore';

/** The id with which pages load the learner's stores; null while nobody is signed in. */
export const useLearnerId = (): string | null =>
  useUserStore(({ user }) => firstText(user?.id, user?.userId, user?._id, user?.uid, user?.phone) || null);
