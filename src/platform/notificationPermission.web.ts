import type { NotificationPermission } from './notificationPermission';

/** Browsers show playback buttons without a permission. */
export const notificationPermission = {
  isNeeded: false,
  isGranted: async () => true,
  request: async () => {},
} satisfies NotificationPermission;
