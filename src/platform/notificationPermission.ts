import { PermissionsAndroid, Platform } from 'react-native';

export type NotificationPermission = {
  /** Whether what plays is shown in a notification, which a learner may refuse. */
  isKnown: boolean;
  /** Whether the device has such a question at all: Android since version 13. */
  isNeeded: boolean;
  isGranted(): Promise<boolean>;
  request(rationale: { title: string; message: string; yes: string; no: string }): Promise<boolean>;
};

const NAME = 'android.permission.POST_NOTIFICATIONS';

export const notificationPermission: NotificationPermission = {
  isKnown: true,
  isNeeded: Number(Platform.Version) >= 33,
  isGranted: () => PermissionsAndroid.check(NAME),
  request: async ({ title, message, yes, no }) =>
    (await PermissionsAndroid.request(NAME, { title, message, buttonPositive: yes, buttonNegative: no })) === 'granted',
};
