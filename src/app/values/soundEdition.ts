/**
 * Increase this number to have all recordings and all films of a speaking mouth made anew. Devices download the
 * recordings again at once, but may show a cached film for up to a month.
 */
export const SOUND_EDITION = 2;
