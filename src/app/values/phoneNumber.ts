/** Who may sign in: mainland mobile numbers. The local services read it here. */
export const PHONE_NUMBER = /^1[3-9]\d{9}$/;
export const PHONE_DIGITS = 11;

/** What a learner without a name of their own is called, in the ranking too. */
export const unnamed = (phone: unknown): string => `用户${String(phone ?? '').slice(-4)}`;
