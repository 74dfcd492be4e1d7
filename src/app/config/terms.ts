/** Of what learners agree to. Once it's raised, everybody is asked again at their next start. */
export const TERMS_EDITION = 1;
