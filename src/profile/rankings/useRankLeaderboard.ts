/*
 * Holds the state behind the leaderboard screen: the open tab, the current day and the pressed
 * row. The user id, tab and day feed `load`, which gets a new identity when one of them changes,
 * and `useLoaded` turns it into a value, a state and an error. Rows, standing, texts and flags are
 * derived from these on each render and not stored.
 */
import { useCallback, useState } from 'react';
import { useLoaded } from '@/app/screen/useLoaded';
import { useReturn } from '@/app/screen/useReturn';
import { shanghaiDay } from '@/app/values/days';
import { leaderboardApi } from './leaderboardApi';
import { useUserStore } from '@/data/user/useUserStore';
import {
  durationText,
  type LeaderboardPeriod,
  leaderboardUserId,
  listedRank,
  type RankRowData,
  readLeaderboard,
  tabOptions,
} from './rankRules';

/**
 * One shared array, because the selection compares rows by identity and a fresh `[]` on each
 * render would never match.
 */
const NOBODY: RankRowData[] = [];

const today = () => shanghaiDay(Date.now());

/** The ranking for one period, and the learner's own place in it. */
export function useRankLeaderboard() {
  const { user, getNickname, getSignature } = useUserStore();
  const userId = leaderboardUserId(user);
  const [activeTab, setActiveTab] = useState(tabOptions[0]!.key);
  const [day, setDay] = useState(today);
  const load = useCallback(async () => {
    void day; // a new day loads the ranking again
    // Without a user id no request is made, and the result is an empty list with no standing.
    return readLeaderboard(userId ? await leaderboardApi.getLeaderboard(userId, activeTab) : undefined);
  }, [userId, activeTab, day]);
  const { value, state, error, retry } = useLoaded(load, '加载排行榜失败:');
  useReturn(() => {
    // Setting the same day again changes nothing, so a return on the same day loads again only
    // after a failure.
    setDay(today());
    if (state === 'failed') retry();
  });
  // The selection is tied to the rows it was made among. Once other rows arrive it no longer
  // matches, and the highlight goes back to the learner's own row without a reset.
  const [selected, setSelected] = useState<{ among: RankRowData[]; id: string }>();

  const currentRows = value?.rows ?? NOBODY;
  const me = value?.me ?? null;
  // Null for a place beyond the list as well as for none, and `currentStatusText` then reads
  // `未上榜`.
  const currentRank = listedRank(me);
  const loading = state === 'loading';
  return {
    tabOptions,
    activeTab,
    /** After a failure, pressing the open tab again retries. */
    setActiveTab(period: LeaderboardPeriod) {
      if (period !== activeTab) setActiveTab(period);
      else if (state === 'failed') retry();
    },
    retry,
    currentRows,
    me,
    loading,
    error,
    isEmpty: !loading && currentRows.length === 0,
    /** The highlighted row: the learner's own, until they press another one. */
    selectedEntryId: selected?.among === currentRows ? selected.id : (me?.userId ?? null),
    setSelectedEntryId: (id: string) => setSelected({ among: currentRows, id }),
    currentUserName: getNickname(),
    currentUserSubtitle: getSignature(),
    isStandingKnown: state === 'loaded',
    currentRank,
    currentStatusText: currentRank ? `第 ${currentRank} 名` : '未上榜',
    currentUserDurationText: durationText(me?.scoreSeconds),
    userAvatar: user?.avatar || '',
  };
}
