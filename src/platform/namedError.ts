/** The error's name decides which help the learner gets. */
export const namedError = (name: string, message: string): Error => Object.assign(new Error(message), { name });
