import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { useMasteredElementsStore } from '@/data/books/useMasteredElementsStore';
import { AppSyncService } from '@/data/sync/AppSyncService';
import { forgetLearnerData, loadLearnerData } from '@/data/sync/learnerStores';
import { persistUserInfo, type User } from '@/data/learner/learner';
import { useUserStore } from '@/data/user/useUserStore';
import { planFaults, signIn } from '@/testing/learner';
import { useBookCounts } from './useBookCounts';

it("books that aren't read yet count as they did the last time, for their own learner alone", async () => {
  await signIn();
  const show = (id: string) => act(() => useUserStore.setState({ user: { id } as User }));
  show('lin');
  const { result } = renderHook(() => useBookCounts('2026-03-01'));
  expect(result.current.mastered).toBeNull();

  await act(async () => {
    await loadLearnerData();
    await useMasteredElementsStore.getState().addElement({ type: 'word', english: 'apple', chinese: '苹果' });
  });
  await act(forgetLearnerData);
  expect(result.current).toEqual({ mastered: 1, favorites: 0, mistakes: 0, reviews: 0 });

  show('wang');
  expect(result.current.mastered).toBeNull();
});

it('on a new device there are no zeros while the books come down', async () => {
  const { phone, userId } = await signIn();
  await persistUserInfo({ phone, userId, id: userId } as User);
  await planFaults({ route: 'getMasteredElements', delayMs: 500 });
  const { result } = renderHook(() => useBookCounts('2026-03-01'));
  await act(loadLearnerData);
  let download: Promise<unknown> | undefined;
  act(() => void (download = useMasteredElementsStore.getState().joinServer()));
  expect(result.current.mastered).toBeNull();
  await act(() => download);
  expect(result.current.mastered).toBe(0);

  // Once they have come, an empty book is an empty book, whatever is fetched again.
  await act(() => AppSyncService.initialSync(true));
  act(() => void (download = useMasteredElementsStore.getState().loadFromServer()));
  await waitFor(() => expect(useMasteredElementsStore.getState().isLoading).toBe(true));
  expect(result.current.mastered).toBe(0);
  await act(() => download);
});
