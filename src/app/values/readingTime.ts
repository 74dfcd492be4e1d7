/** The longest recording that the services score. The app stops recording a little earlier. */
export const LONGEST_READING_SECONDS = 60;
