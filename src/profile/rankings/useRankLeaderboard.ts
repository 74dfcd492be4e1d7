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

const NOBODY: RankRowData[] = [];

const today = () => shanghaiDay(Date.now());

/** The ranking of one period, and the learner's own place in it. */
export function useRankLeaderboard() {
  const { user, getNickname, getSignature } = useUserStore();
  const userId = leaderboardUserId(user);
  const [activeTab, setActiveTab] = useState(tabOptions[0]!.key);
  const [day, setDay] = useState(today);
  const load = useCallback(async () => {
    void day; // not sent, but a new day repeats the request
    return readLeaderboard(userId && (await leaderboardApi.getLeaderboard(userId, activeTab)));
  }, [userId, activeTab, day]);
  const { value, state, error, retry } = useLoaded(load, '加载排行榜失败:');
  useReturn(() => {
    setDay(today());
    if (state === 'failed') retry();
  });
  const [selected, setSelected] = useState<{ among: RankRowData[]; id: string }>();

  const currentRows = value?.rows ?? NOBODY;
  const me = value?.me ?? null;
  const currentRank = listedRank(me);
  const loading = state === 'loading';
  return {
    tabOptions,
    activeTab,
    /** Also for the period that is chosen already: after a failure, another tap tries again. */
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
    /** The learner's own row, until they tap another one of this list. */
    selectedEntryId: selected?.among === currentRows ? selected.id : (me?.userId ?? null),
    setSelectedEntryId: (id: string) => setSelected({ among: currentRows, id }),
    currentUserName: getNickname(),
    currentUserSubtitle: getSignature(),
    /** Without a reply nobody knows whether the learner has a place. */
    isStandingKnown: state === 'loaded',
    currentRank,
    currentStatusText: currentRank ? `第 ${currentRank} 名` : '未上榜',
    currentUserDurationText: durationText(me?.scoreSeconds),
    userAvatar: user?.avatar || '',
  };
}
