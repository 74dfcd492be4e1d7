/*
 * Explains why notifications are useful before the system's own request, and remembers that the
 * learner has seen this.
 */
import { storage } from '@/app/storage/storage';
import { showAlert } from '@/platform/alert';
import { notificationPermission } from '@/platform/notificationPermission';

const NOTICE_KEY = '@permission_notice_walkman_notification';

/** Resolves to true if the learner taps "继续". */
async function showWalkmanNotificationPermissionPurpose(): Promise<boolean> {
  const answer = await showAlert({
    title: '开启通知权限',
    message: '允许通知后，可以在通知栏和锁屏上控制随身听。不允许也能正常收听。',
    buttons: [{ label: '暂不允许', cancel: true }, { label: '继续' }],
  });
  return answer === 1;
}

/** Asks only once, since the walkman also plays without notifications. */
export async function askForNotifications(): Promise<void> {
  const { isNeeded, isGranted, request } = notificationPermission;
  // `String` makes a stored `true` and a stored "true" count alike.
  if (!isNeeded || (await isGranted()) || String(await storage.get(NOTICE_KEY)) === 'true') return;
  const isAccepted = await showWalkmanNotificationPermissionPurpose();
  // Stored before the request and for either answer, so declining also prevents a second notice.
  await storage.set(NOTICE_KEY, true);
  if (isAccepted) await request();
}
