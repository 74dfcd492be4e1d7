import type { NotificationPermission } from './notificationPermission';

/** Browsers show what plays without asking. */
export const notificationPermission = {
  isNeeded: false,
  isGranted: async () => true,
  request: async () => {},
} satisfies NotificationPermission;
