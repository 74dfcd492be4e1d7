import { storage } from '@/app/storage/storage';
import { showAlert } from '@/platform/alert';
import { notificationPermission } from '@/platform/notificationPermission';

const NOTICE_KEY = '@permission_notice_walkman_notification';

async function showWalkmanNotificationPermissionPurpose(): Promise<boolean> {
  const answer = await showAlert({
    title: '开启通知权限',
    message: '随身听需要通知权限，才能在后台持续播放并显示播放控制。',
    buttons: [{ label: '暂不允许', cancel: true }, { label: '继续' }],
  });
  return answer === 1;
}

/** Whether the walkman may play with the screen off. The learner is told why before the device asks. */
export async function ensureWalkmanNotificationPermission(): Promise<boolean> {
  const { isKnown, isNeeded, isGranted, request } = notificationPermission;
  if (!isKnown) return true;
  const hasAgreed = String(await storage.get(NOTICE_KEY)) === 'true';
  if (!hasAgreed && !(await showWalkmanNotificationPermissionPurpose())) return false;
  const rationale = {
    title: '允许通知权限',
    message: '随身听需要通知权限，以便在后台持续播放并显示播放控制。',
    yes: '允许',
    no: '暂不允许',
  };
  if (isNeeded && !(await isGranted()) && !(await request(rationale))) {
    await showAlert({
      title: '无法启动随身听',
      message: '未允许通知权限时，随身听不能进行后台播放。请在系统设置中开启通知权限后重试。',
      buttons: [{ label: '确定' }],
    });
    return false;
  }
  if (!hasAgreed) await storage.set(NOTICE_KEY, true);
  return true;
}
