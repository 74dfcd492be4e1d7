/** The number of digits in the code that connects a second device to a streamer's lesson. */
export const SHORT_CODE_LENGTH = 6;
