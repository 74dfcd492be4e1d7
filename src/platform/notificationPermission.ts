import { PermissionsAndroid, Platform } from 'react-native';

/** The permission to show a notification with playback buttons. */
export type NotificationPermission = {
  /** Whether the device asks for this permission: Android does since version 13. */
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
