/** Characters of a sentence typed to a coach: the field takes no more, and the services refuse it. */
export const LONGEST_TALK_SENTENCE = 400;

/** Of a spoken one: the app ends the recording then, and sends it. The services refuse only what is twice as long. */
export const LONGEST_SPOKEN_SECONDS = 30;
