import { messageOf } from '@/app/requests/errorWording';
import { useUserStore } from '@/data/user/useUserStore';

/**
 * Signs out even if uploading the learner's data fails. The data then stay on this device until the same learner signs
 * in again.
 */
export async function signOutAnyway(): Promise<void> {
  const { logout, leave } = useUserStore.getState();
  try {
    await logout();
  } catch (error) {
    console.warn('退出登录失败，仅在本机退出:', messageOf(error));
    await leave({ keepsData: true });
  }
}
