/*
 * Wraps Android's runtime permission for notifications. Below API level 33 the system doesn't have
 * it, so `isNeeded` is false there and asking is pointless.
 */
import { PermissionsAndroid, Platform } from 'react-native';

export type NotificationPermission = {
  /** Android asks for this permission since version 13. */
  isNeeded: boolean;
  isGranted(): Promise<boolean>;
  request(): Promise<unknown>;
};

const NAME = 'android.permission.POST_NOTIFICATIONS';

export const notificationPermission: NotificationPermission = {
  isNeeded: Number(Platform.Version) >= 33,
  isGranted: () => PermissionsAndroid.check(NAME),
  request: () => PermissionsAndroid.request(NAME),
};
