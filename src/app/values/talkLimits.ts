/** The input field takes no more characters, and the services refuse more. */
export const LONGEST_TALK_SENTENCE = 400;

/** After this time, the app stops recording and sends the sentence. */
export const LONGEST_SPOKEN_SECONDS = 30;

/** The app asks for this many recent conversations, and the services list no more. */
export const MOST_RECENT_TALKS = 50;
