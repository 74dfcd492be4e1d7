/**
 * The version of the terms that learners agree to. After it is raised, everybody is asked again at their next start.
 */
export const TERMS_EDITION = 1;
