import { useEffect, useMemo, useState } from 'react';
import { isUnanswered, useAskUntilAnswered } from '@/app/screen/useAskUntilAnswered';
import { toText } from '@/app/values/values';
import type { CoursePack } from '@/data/content/courseApi';
import { withCounts } from '@/data/courses/packsSlice';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { useUserStore } from '@/data/user/useUserStore';
import { learnerKey } from './trackPackOpening';

/** Each request is an object of its own: so the reply to an older one is known, and ignored. */
type PackRequest = { isRefresh: boolean };
type Answer = { to: PackRequest; error: unknown };

/** The page's pack, with the learner's progress in it. What the store already has is there at once. */
export function usePack(packId: string) {
  const userId = useUserStore(({ user }) => learnerKey(user));
  const inStore = useCourseStore(({ currentCoursePack }) =>
    currentCoursePack && toText(currentCoursePack.id) === packId ? currentCoursePack : null,
  );
  // While the learner looks at another pack, the store holds that one.
  const [known, setPack] = useState(inStore);
  if (inStore && inStore !== known) setPack(inStore);
  // The store counts finished lessons for its own pack alone: this page counts by itself.
  const progress = useCourseStore((state) => state.progress);
  const pack = useMemo(() => known && withCounts(known, progress), [known, progress]);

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
    /** Why there is no pack to show; null when there is one. */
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
