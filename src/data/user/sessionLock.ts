import { createQueue } from '@/app/values/queue';

/**
 * A lock for signing in, restoring a session and signing out: only one of them runs at a time. Work under the lock must
 * not wait for the lock again, which would be a deadlock, nor for an answer of the learner.
 */
export const inSession = createQueue().run;
