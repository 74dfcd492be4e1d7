/** Characters of a sentence to a coach: the field takes no more, and the services refuse it. */
export const LONGEST_TALK_SENTENCE = 400;
