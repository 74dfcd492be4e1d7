/** Raise this number to ask all learners for their agreement again. */
export const TERMS_EDITION = 1;
