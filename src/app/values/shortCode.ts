/** Digits of the code by which a second device finds a streamer's lesson. */
export const SHORT_CODE_LENGTH = 6;
