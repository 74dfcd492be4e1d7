/*
 * Asks the `getLeaderboard` cloud function for one period's ranking and returns the `data` of its
 * reply as it came.
 */
import { callUserDataCloudFunction } from '@/app/requests/cloudFunctions';
import { type LeaderboardPeriod, RANKED_LEARNERS } from './rankRules';

export const leaderboardApi = {
  // An empty `date` is sent as undefined, just like an omitted one.
  getLeaderboard: async (userId: string, periodType: LeaderboardPeriod, date?: string, limit = RANKED_LEARNERS) =>
    (await callUserDataCloudFunction('getLeaderboard', { userId, periodType, date: date || undefined, limit })).data,
};
