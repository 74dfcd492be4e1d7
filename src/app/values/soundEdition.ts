/**
 * Counts up when voices are to sound otherwise, or films of a mouth to look otherwise. The services then make them anew, and
 * devices ask anew for the recordings that they have kept; a film that was seen stays the old one for a month at most.
 */
export const SOUND_EDITION = 2;
