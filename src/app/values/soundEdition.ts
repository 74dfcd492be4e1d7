/**
 * Increase this when the app's voices or the films of a speaking mouth are to change. The services then make them anew,
 * and devices download recordings again. A film that was already seen may stay the old one for a month.
 */
export const SOUND_EDITION = 2;
