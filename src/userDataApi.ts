import { learnerDataApi } from '@/data/collections/learnerDataApi';
import { packLearnersApi } from '@/home/shared/packLearnersApi';
import { leaderboardApi } from '@/profile/rankings/leaderboardApi';
import { soeSessionApi } from '@/speaking/soeSessionApi';

/** All that can be asked about learners, under one name. The app's own code imports each from its subject's folder. */
export const userDataApi = { ...learnerDataApi, ...leaderboardApi, ...soeSessionApi, ...packLearnersApi };
