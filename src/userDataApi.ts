import { learnerDataApi } from '@/data/collections/learnerDataApi';
import { packLearnersApi } from '@/home/shared/packLearnersApi';
import { leaderboardApi } from '@/profile/rankings/leaderboardApi';
import { soeSessionApi } from '@/speaking/soeSessionApi';

/** Collects all requests for learners' data in one object, which only `scripts/storm` uses. */
export const userDataApi = { ...learnerDataApi, ...leaderboardApi, ...soeSessionApi, ...packLearnersApi };
