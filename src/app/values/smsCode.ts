/** With fewer digits, also allow fewer attempts in `services/limits.ts`. */
export const CODE_LENGTH = 6;

/** The server can name another time. */
export const CODE_RESEND_WAIT_SECONDS = 60;

/** After an SMS code, learners can sign out more devices for this long without another code. */
export const DEVICE_LOGOUT_MINUTES = 10;
