import { messageOf } from '@/app/requests/errorWording';
import { useUserStore } from '@/data/user/useUserStore';

/** What can't be uploaded even now waits here until the same learner is back. */
export async function signOutAnyway(): Promise<void> {
  const { logout, leave } = useUserStore.getState();
  try {
    await logout();
  } catch (error) {
    console.warn('退出登录失败，仅在本机退出:', messageOf(error));
    await leave({ keepsData: true });
  }
}
