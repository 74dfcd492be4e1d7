import { createQueue } from '@/app/values/queue';

/** Signing in, restoring a session and signing out run one after the other. Nested calls would be a deadlock. */
export const inSession = createQueue().run;
