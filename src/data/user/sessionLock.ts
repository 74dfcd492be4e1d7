import { createQueue } from '@/app/values/queue';

/**
 * Signing in, restoring a session and signing out run one after the other. Nested calls would be a deadlock.
 *
 * Work under this lock must not wait for the learner's answer, which would block the next sign-in.
 */
export const inSession = createQueue().run;
