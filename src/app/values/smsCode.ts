/** Codes have so many digits. With fewer, `services/limits.ts` has to allow fewer wrong ones. */
export const CODE_LENGTH = 6;

/** No second code is sent sooner: by the local services, which read it here, nor by others that don't say otherwise. */
export const CODE_RESEND_WAIT_SECONDS = 60;

/** So long after a code was right, further devices are signed out without one. */
export const DEVICE_LOGOUT_MINUTES = 10;
