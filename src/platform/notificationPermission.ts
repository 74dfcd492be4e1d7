import { PermissionsAndroid, Platform } from 'react-native';

/** For showing what plays. */
export type NotificationPermission = {
  /** Whether the device has such a question at all: Android since version 13. */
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
