/** Increase this number to have all recordings and all films of a speaking mouth made anew. */
export const SOUND_EDITION = 2;
