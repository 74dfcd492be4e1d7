import { firstText } from '@/app/values/values';
import { useUserStore } from './useUserStore';

export const useLearnerId = (): string | null =>
  useUserStore(({ user }) => firstText(user?.id, user?.userId, user?._id, user?.uid, user?.phone) || null);
