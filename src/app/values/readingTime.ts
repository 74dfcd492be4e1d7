/** The longest recording that the services score. */
export const LONGEST_READING_SECONDS = 60;
