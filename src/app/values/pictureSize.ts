/** Of a picture that learners send. The app asks before it sends one, the services check it. */
export const LARGEST_PICTURE_MB = 5;

/** In pixels: a photographed list of words can still be read, and a phone's browser can't draw much more. */
export const LONGEST_PICTURE_SIDE = 2048;
