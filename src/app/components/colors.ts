import { dangerColors, roles } from '@/app/theme/roles';

/** The dark backdrop behind a dialog. */
export const VEIL = 'rgba(0, 0, 0, 0.45)';

export const NOTICE_GROUNDS = { success: roles.right.light, error: dangerColors.notice, info: '#2563EB' };
