/*
 * Wraps three cloud functions, which set base counts, record that a learner studies a pack, and
 * return the counts. Each method only shapes its payload and hands back the call's promise, so
 * failures are left to the caller.
 */
import { callUserDataCloudFunction } from '@/app/requests/cloudFunctions';
import type { CountedPack, Pack } from '@/app/values/contract';
import { asList, asRecord } from '@/app/values/values';

type OpenedPack = { userId: string; libraryType: string; packId: string; requestId: string };

/** Cloud functions that count how many learners study each pack. */
export const packLearnersApi = {
  setPackBaseCounts: (items: readonly CountedPack[] = []) => callUserDataCloudFunction('setPackBaseCounts', { items }),

  trackPackLearning: ({ userId, libraryType, packId, requestId }: OpenedPack) =>
    callUserDataCloudFunction('trackPackLearning', { userId, libraryType, packId, requestId }),

  // An array is taken as the packs themselves, with no library; an object may name packs, a
  // library or both.
  getPackLearnerCounts(query: readonly Pack[] | { items?: readonly Pack[]; libraryType?: string } = []) {
    const { items, libraryType } = Array.isArray(query) ? { items: query } : asRecord(query);
    return callUserDataCloudFunction('getPackLearnerCounts', {
      items: asList(items) as Pack[],
      libraryType: typeof libraryType === 'string' ? libraryType : undefined,
    });
  },
};
