import { messageOf } from '@/app/requests/errorWording';
import { firstNonEmpty } from '@/app/values/values';
import type { LibraryType } from '@/data/content/courseApi';
import { packLearnersApi } from '../shared/packLearnersApi';
import { type User, userIdOf } from '@/data/learner/learner';
import { keepLearnerCount } from '../shared/learnerCounts';

/** The id under which the cloud counts who studies a pack; "" while nobody is signed in. */
export const learnerKey = (user: User | null): string =>
  user ? firstNonEmpty(user.id, user.userId, user.uid, userIdOf(user.phone)) : '';

/** Reports that the learner studies the pack, and stores the new number of learners. */
export async function trackAndRefreshLearnerCounts(
  userId: string,
  libraryType: LibraryType,
  packId: string,
): Promise<void> {
  const requestId = `detailopen_${userId}_${libraryType}_${packId}_${Date.now()}`;
  try {
    const { learnerCount } = await packLearnersApi.trackPackLearning({ userId, libraryType, packId, requestId });
    await keepLearnerCount(libraryType, packId, Number(learnerCount) || 0);
  } catch (error) {
    console.warn('trackPackLearning(detail) failed:', messageOf(error));
  }
}
