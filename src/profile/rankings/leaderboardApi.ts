import { callUserDataCloudFunction } from '@/app/requests/cloudFunctions';

export type LeaderboardPeriod = 'daily' | 'weekly' | 'monthly' | 'yearly';

export const leaderboardApi = {
  getLeaderboard: async (userId: string, periodType: LeaderboardPeriod, date?: string, limit = 100): Promise<unknown> =>
    (await callUserDataCloudFunction('getLeaderboard', { userId, periodType, ...(date && { date }), limit })).data,
};
