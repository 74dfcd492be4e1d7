/*
 * Turns a raw leaderboard reply into rows ready for display and the learner's own standing.
 * `readLeaderboard` filters the entries, numbers them and formats their fields; `listedRank` then
 * decides whether the standing counts as a place in the list. Scores stay `unknown` until
 * `secondsOf` reads them, so missing or malformed ones count as zero instead of failing.
 */
import type { Leaderboard, Received } from '@/app/values/contract';
import { asList, firstNonEmpty, toText } from '@/app/values/values';
import { signatureText, type User } from '@/data/learner/learner';

export type LeaderboardPeriod = 'daily' | 'weekly' | 'monthly' | 'yearly';

/** The first tab is open at the start. */
export const tabOptions: readonly { key: LeaderboardPeriod; label: string }[] = [
  { key: 'daily', label: '日榜' },
  { key: 'weekly', label: '周榜' },
  { key: 'monthly', label: '月榜' },
  { key: 'yearly', label: '年榜' },
];

/** How many places the leaderboard shows. The service sends at most `MOST_LISTED` in `services/leaderboard.ts`. */
export const RANKED_LEARNERS = 100;

export type RankRowData = {
  id: string;
  rank: number;
  name: string;
  subtitle: string;
  duration: string;
  avatar: string;
};

/**
 * `rank` is 0 when neither the list nor the reply gives a place.
 */
export type Standing = { userId: string; rank: number; scoreSeconds: unknown };

/**
 * `Number('much')` is NaN, which `|| 0` turns into 0, and `Math.max` lifts negative scores to 0.
 */
const secondsOf = (score: unknown): number => Math.max(0, Number(score) || 0);

/**
 * For '3725', 1 hour leaves 125 seconds, which make 2 minutes and 5 seconds: `1小时02分钟05秒`. Hours
 * are neither padded nor turned into days.
 */
export function durationText(score: unknown): string {
  const seconds = Math.floor(secondsOf(score));
  const twoDigits = (part: number) => String(part).padStart(2, '0');
  return `${Math.floor(seconds / 3600)}小时${twoDigits(Math.floor((seconds % 3600) / 60))}分钟${twoDigits(seconds % 60)}秒`;
}

/**
 * Falls back to an id made from the phone number. An empty result tells the leaderboard hook to
 * send no request.
 */
export const leaderboardUserId = (user: User | null): string =>
  firstNonEmpty(user?.userId, user?.id, user?.uid) || (user?.phone ? `user-${user.phone}` : '');

/** Leaves out learners without any study time. */
export function readLeaderboard(reply?: Received<Leaderboard>): { rows: RankRowData[]; me: Standing | null } {
  // Filtering comes before numbering, so the places have no gaps. Nothing is sorted here: the
  // places follow the order of the reply.
  const studied = asList(reply?.list).filter((entry) => secondsOf(entry?.scoreSeconds) > 0);
  const rows = studied.map((entry, index) => ({
    id: toText(entry?.userId),
    rank: index + 1,
    name: toText(entry?.nickname),
    subtitle: signatureText(entry?.signature),
    duration: durationText(entry?.scoreSeconds),
    avatar: toText(entry?.avatar),
  }));
  const me = reply?.me;
  // Rows without an id are passed over, or a standing without one would match them.
  const own = rows.find(({ id }) => id && id === toText(me?.userId));
  // The place in the filtered list wins over the one sent, since dropped entries move later
  // learners up. The sent rank is used for a learner who is not among the rows.
  const rank = own?.rank ?? (Number(me?.rank) || 0);
  return { rows, me: me ? { userId: toText(me.userId), rank, scoreSeconds: me.scoreSeconds } : null };
}

/** The learner's place, or null if it is too low for the list. */
export const listedRank = (me: Standing | null): number | null =>
  me && me.rank > 0 && me.rank <= RANKED_LEARNERS ? me.rank : null;
