import { createQueue } from '@/app/values/queue';

/**
 * Signing in, restoring and signing out take turns: none sees what another has half done. Work under the lock must end
 * by itself and must not ask for the lock again.
 */
export const inSession = createQueue().run;
