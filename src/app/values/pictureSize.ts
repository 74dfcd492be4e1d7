/** The services check this limit, too. */
export const LARGEST_PICTURE_MB = 5;

/** Phone browsers can't draw much larger pictures. */
export const LONGEST_PICTURE_SIDE = 2048;
