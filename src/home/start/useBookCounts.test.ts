/*
 * Runs the hook with the real stores and a server whose answers can be made to fail. The tests
 * follow the mastered count through three states: null while nothing is known, the live number
 * once the books are complete, and a known number when the live one is gone again.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { useMasteredElementsStore } from '@/data/books/useMasteredElementsStore';
import { BOOK_STORES, forgetLearnerData, loadLearnerData } from '@/data/sync/learnerStores';
import { persistUserInfo, type User } from '@/data/learner/learner';
import { useUserStore } from '@/data/user/useUserStore';
import { planFaults, signIn } from '@/testing/learner';
import { useBookCounts } from './useBookCounts';

it("books that aren't read yet count as they did the last time, for their own learner alone", async () => {
  const { phone, userId } = await signIn();
  await persistUserInfo({ phone, userId, id: userId } as User);
  // The user changes inside `act`, so the hook has rendered for the new learner before the next
  // check.
  const show = (id: string) => act(() => useUserStore.setState({ user: { id } as User }));
  show('lin');
  const { result } = renderHook(() => useBookCounts('2026-03-01'));
  expect(result.current.mastered).toBeNull();

  // The added word makes the count 1, which can't be mistaken for an empty book's 0.
  await act(async () => {
    await loadLearnerData();
    await Promise.all(BOOK_STORES.map((store) => store.getState().joinServer()));
    await useMasteredElementsStore.getState().addElement({ type: 'word', english: 'apple', chinese: '苹果' });
  });
  // The stores lose the learner's data here, so the numbers below have to be the remembered ones.
  await act(forgetLearnerData);
  expect(result.current).toEqual({ mastered: 1, favorites: 0, mistakes: 0, reviews: 0 });

  // Another learner on the same device must get null, not the first one's 1.
  show('wang');
  expect(result.current.mastered).toBeNull();
});

it('on a new device there are no zeros before the books have come down', async () => {
  const { phone, userId } = await signIn();
  await persistUserInfo({ phone, userId, id: userId } as User);
  // Just one request fails: the same call rejects first and succeeds when it's repeated.
  await planFaults({ route: 'getMasteredElements', outcome: 500, times: 1 });
  const { result } = renderHook(() => useBookCounts('2026-03-01'));
  await act(loadLearnerData);
  const { joinServer } = useMasteredElementsStore.getState();
  // After a failed download an empty list doesn't mean that no word is mastered, so the count has
  // to stay null.
  await act(() => expect(joinServer()).rejects.toThrow());
  expect(result.current.mastered).toBeNull();
  await act(joinServer);
  expect(result.current.mastered).toBe(0);

  // From now on the server fails, and the count that the device has stored is shown.
  await planFaults({ route: 'getMasteredElements', outcome: 500 });
  await act(forgetLearnerData);
  await act(loadLearnerData);
  await act(() => expect(joinServer()).rejects.toThrow());
  // The second round shows that the failed download has left the stored state usable.
  await act(forgetLearnerData);
  await act(loadLearnerData);
  expect(result.current.mastered).toBe(0);
});
