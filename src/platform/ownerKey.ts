/** The key of the learner to whom the stored data belong. */
export const OWNER_KEY = '@learner_data_owner';
