import type { NotificationPermission } from './notificationPermission';

/** Browsers show what plays without asking. */
export const notificationPermission = {
  isKnown: false,
  isNeeded: false,
  isGranted: async () => true,
  request: async () => true,
} satisfies NotificationPermission;
