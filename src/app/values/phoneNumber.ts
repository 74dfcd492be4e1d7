/** Only mobile numbers of mainland China can sign in. */
export const PHONE_NUMBER = /^1[3-9]\d{9}$/;
export const PHONE_DIGITS = 11;

/** The name shown for learners who haven't chosen one, also in the ranking. */
export const unnamed = (phone: unknown): string => `用户${String(phone ?? '').slice(-4)}`;
