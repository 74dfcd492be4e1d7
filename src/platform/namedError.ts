/** What browsers call their own errors by; the learner is told what to do by that name. */
export const namedError = (name: string, message: string): Error => Object.assign(new Error(message), { name });
