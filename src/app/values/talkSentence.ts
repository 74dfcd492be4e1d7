/** The most characters in a sentence typed to a coach. The input field takes no more, and the services refuse more. */
export const LONGEST_TALK_SENTENCE = 400;

/**
 * The longest sentence spoken to a coach: after this time, the app stops recording and sends it. The services refuse
 * only recordings of twice this length.
 */
export const LONGEST_SPOKEN_SECONDS = 30;
