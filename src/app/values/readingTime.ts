/** Of a recording that is scored. The app ends it a moment before the services refuse the rest. */
export const LONGEST_READING_SECONDS = 60;
