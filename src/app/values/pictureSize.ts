/**
 * The largest picture that learners can send. The app checks the size before the upload, and the services check it
 * again.
 */
export const LARGEST_PICTURE_MB = 5;

/**
 * Pictures are scaled down to this many pixels: a photographed word list stays readable, and phone browsers can't draw
 * much larger ones.
 */
export const LONGEST_PICTURE_SIDE = 2048;
