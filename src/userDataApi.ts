import { learnerDataApi } from '@/data/collections/learnerDataApi';
import { packLearnersApi } from '@/home/shared/packLearnersApi';
import { leaderboardApi } from '@/profile/rankings/leaderboardApi';
import { soeSessionApi } from '@/speaking/soeSessionApi';

/**
 * All requests for learners' data in one object, which `scripts/storm` uses. The app's own code imports each group from
 * its folder.
 */
export const userDataApi = { ...learnerDataApi, ...leaderboardApi, ...soeSessionApi, ...packLearnersApi };
