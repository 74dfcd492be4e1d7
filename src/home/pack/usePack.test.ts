/*
 * Checks that the end of a superseded request doesn't end the waiting, and that a pack loaded
 * elsewhere doesn't replace the one the hook shows. The refresh has to start while the first load
 * is still running.
 */
import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { persistUserInfo, type User } from '@/data/learner/learner';
import { useUserStore } from '@/data/user/useUserStore';
import { planFaults, signIn } from '@/testing/learner';
import { usePack } from './usePack';

/** Longer than `waitFor` allows by default, for busy machines. */
const PATIENT = { timeout: 15_000 };

test('waits for the newest request alone, and keeps its pack while another one is opened elsewhere', async () => {
  const { phone, userId } = await signIn();
  const user = { phone, userId, id: userId } as User;
  await persistUserInfo(user);
  act(() => useUserStore.getState().initUser(user));
  // Only a refresh syncs progress, so this delay holds back the second request and not the first.
  await planFaults({ route: 'getAllCourseProgress', delayMs: 1500 });

  const { result } = renderHook(() => usePack('lexivo_book133'));
  expect(result.current.isLoading).toBe(true);
  act(() => result.current.onRefresh()); // the first load ends long before this one
  // The hook ignores the first request's own reply, so the pack arrives here through the store.
  await waitFor(() => expect(result.current.pack).toMatchObject({ id: 'lexivo_book133' }), PATIENT);
  expect(result.current).toMatchObject({ isLoading: false, refreshing: true });
  await waitFor(() => expect(result.current.refreshing).toBe(false), PATIENT);

  // The store's pack no longer matches the hook's id; the hook's own state keeps the old one.
  await act(() => useCourseStore.getState().loadCoursePack('s_2'));
  expect(useCourseStore.getState().currentCoursePack).toMatchObject({ id: 's_2' });
  expect(result.current.pack).toMatchObject({ id: 'lexivo_book133' });
}, 30_000);
