import { callUserDataCloudFunction } from '@/app/requests/cloudFunctions';
import { asList, asRecord } from '@/app/values/values';

type PackItem = { libraryType: string; packId: string; learnerCount?: number };
type OpenedPack = { userId: string; libraryType: string; packId: string; requestId: string };

/** Cloud functions that count how many learners study each pack. */
export const packLearnersApi = {
  setPackBaseCounts: (items: readonly PackItem[] = []) => callUserDataCloudFunction('setPackBaseCounts', { items }),

  trackPackLearning: ({ userId, libraryType, packId, requestId }: OpenedPack) =>
    callUserDataCloudFunction('trackPackLearning', { userId, libraryType, packId, requestId }),

  getPackLearnerCounts(query: readonly PackItem[] | { items?: readonly PackItem[]; libraryType?: string } = []) {
    const { items, libraryType } = Array.isArray(query) ? { items: query } : asRecord(query);
    return callUserDataCloudFunction('getPackLearnerCounts', {
      items: asList(items),
      ...(typeof libraryType === 'string' && { libraryType }),
    });
  },
};
