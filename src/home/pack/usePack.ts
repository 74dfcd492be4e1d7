import { useEffect, useMemo, useState } from 'react';
import { isUnanswered, useAskUntilAnswered } from '@/app/screen/useAskUntilAnswered';
import { toText } from '@/app/values/values';
import type { CoursePack } from '@/data/content/courseApi';
import { withCompletionCounts } from '@/data/courses/packsSlice';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { useUserStore } from '@/data/user/useUserStore';
import { learnerKey } from './trackPackOpening';

/** A new object for each request, so that replies to older requests are ignored. */
type PackRequest = { isRefresh: boolean };
type Answer = { to: PackRequest; error: unknown };

/** A pack with the learner's progress, at first from the store, then from the network. */
export function usePack(packId: string) {
  const userId = useUserStore(({ user }) => learnerKey(user));
  const inStore = useCourseStore(({ currentCoursePack }) =>
    currentCoursePack && toText(currentCoursePack.id) === packId ? currentCoursePack : null,
  );
  // Kept here, because the store holds only the pack opened last.
  const [known, setPack] = useState(inStore);
  if (inStore && inStore !== known) setPack(inStore);
  // Finished lessons are counted here, since the store counts them only in the pack opened last.
  const progress = useCourseStore((state) => state.progress);
  const pack = useMemo(() => known && withCompletionCounts(known, progress), [known, progress]);

  const [request, setRequest] = useState<PackRequest>({ isRefresh: false });
  const [answer, setAnswer] = useState<Answer | null>(null);
  useEffect(() => {
    let isWanted = true;
    function settle(fresh: CoursePack | null, error: unknown): void {
      if (!isWanted) return;
      if (fresh) setPack(fresh);
      setAnswer({ to: request, error });
    }
    loadPack(packId, userId, request).then(
      (fresh) => settle(fresh, null),
      (error) => settle(null, error),
    );
    return () => {
      isWanted = false;
    };
  }, [packId, userId, request]);

  const isWaiting = answer?.to !== request;
  const failure = pack || !answer ? null : answer.error;
  const retry = () => setRequest({ isRefresh: false });
  useAskUntilAnswered(!isWaiting && isUnanswered(failure), () => loadPack(packId, userId, request), retry);
  return {
    pack,
    isLoading: isWaiting && !pack,
    refreshing: isWaiting && request.isRefresh,
    /** Error of the last request; null as long as there is a pack to show. */
    failure,
    onRefresh: () => setRequest({ isRefresh: true }),
    retry,
  };
}

async function loadPack(packId: string, userId: string, { isRefresh }: PackRequest): Promise<CoursePack> {
  const { loadActiveCourseMap, syncProgressFromCloud, loadCoursePack } = useCourseStore.getState();
  await loadActiveCourseMap();
  if (isRefresh) await syncProgressFromCloud(userId);
  return loadCoursePack(packId, isRefresh);
}
