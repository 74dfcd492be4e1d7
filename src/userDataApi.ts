import { learnerDataApi } from '@/data/collections/learnerDataApi';
import { packLearnersApi } from '@/home/shared/packLearnersApi';
import { leaderboardApi } from '@/profile/rankings/leaderboardApi';
import { soeSessionApi } from '@/speaking/soeSessionApi';

/** All that can be asked about learners, under one name. In the app each request stands with its subject. */
export const userDataApi = { ...learnerDataApi, ...leaderboardApi, ...soeSessionApi, ...packLearnersApi };
