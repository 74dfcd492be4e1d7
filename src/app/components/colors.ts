/** Over what lies below a dialog. */
export const VEIL = 'rgba(0, 0, 0, 0.45)';

export const NOTICE_GROUNDS = { success: '#15803D', error: '#DC2626', info: '#2563EB' };
