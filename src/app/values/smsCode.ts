/** Codes have so many digits. */
export const CODE_LENGTH = 6;

/** No second code is sent sooner: by the local services, which read it here, nor by others that don't say otherwise. */
export const CODE_RESEND_WAIT_SECONDS = 60;
