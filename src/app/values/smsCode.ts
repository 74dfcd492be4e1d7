/**
 * The number of digits in an SMS code. Whoever lowers this number should also allow fewer attempts in
 * `services/limits.ts`, since shorter codes are easier to guess.
 */
export const CODE_LENGTH = 6;

/** How long a learner waits before requesting another code, unless the server names another time. */
export const CODE_RESEND_WAIT_SECONDS = 60;

/** For this long after a correct SMS code, learners can sign out more devices without another code. */
export const DEVICE_LOGOUT_MINUTES = 10;
