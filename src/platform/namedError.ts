/** An error with a name as browsers give their own: by that the learner is told what to do. */
export const namedError = (name: string, message: string): Error => Object.assign(new Error(message), { name });
