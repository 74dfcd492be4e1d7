import { messageOf } from '@/app/requests/errorWording';
import { useUserStore } from '@/data/user/useUserStore';

/** Signs out even if uploading fails. Unless this device is full, the data stay here for the learner's next login. */
export async function signOutAnyway(): Promise<void> {
  const { logout, leave } = useUserStore.getState();
  try {
    await logout({ anyway: true });
  } catch (error) {
    console.warn('退出登录失败，仅在本机退出:', messageOf(error));
    await leave({ keepsData: true });
  }
}
