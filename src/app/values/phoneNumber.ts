/** Only mobile numbers of mainland China can sign in. */
export const PHONE_NUMBER = /^1[3-9]\d{9}$/;
export const PHONE_DIGITS = 11;

/** For learners who haven't chosen a name. */
export const unnamed = (phone: unknown): string => `用户${String(phone ?? '').slice(-4)}`;
