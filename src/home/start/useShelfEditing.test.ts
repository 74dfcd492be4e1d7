/*
 * Drives the editing of the shelf through the real course store: choosing, asking, calling off and
 * removing. The hook gets its books from the live store, so a pack removed there leaves the shelf
 * as it would in the app.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { shelfBooks } from './shelfRules';
import { MIN_REMOVAL_MS, useShelfEditing } from './useShelfEditing';

const nothing = { textbooks: new Map(), packs: new Map(), documents: new Map(), remembered: new Map() };

/**
 * Returns the hook with packs a, b and c on the shelf and editing switched on.
 */
async function startEditing() {
  const { updateActiveCourseMap } = useCourseStore.getState();
  for (const packId of ['a', 'b', 'c']) await updateActiveCourseMap(packId, 'course');
  const { result } = renderHook(() =>
    useShelfEditing(
      shelfBooks(
        useCourseStore((state) => state.activeCourseMap),
        nothing,
      ),
    ),
  );
  act(() => result.current.toggleEditing());
  return result;
}

const packs = () => Object.keys(useCourseStore.getState().activeCourseMap);

test('a chosen book that leaves the shelf by itself is not chosen any more; the end of editing forgets the choice', async () => {
  const editing = await startEditing();
  // With nothing chosen, asking opens no dialog.
  act(() => editing.current.askToRemove());
  expect(editing.current.isConfirming).toBe(false);
  // `c` is toggled twice and ends up not chosen. Each call needs its own `act`, because `toggle`
  // works from the selection of the last render.
  for (const packId of ['a', 'b', 'c', 'c']) act(() => editing.current.toggle(packId));
  // The pack is removed in the store and not through the hook, so the hook has to notice by
  // itself.
  await act(() => useCourseStore.getState().removeActiveCourseMap('a'));
  expect(editing.current.selection).toEqual(['b']);
  act(() => editing.current.toggleEditing());
  act(() => editing.current.toggleEditing());
  expect(editing.current).toMatchObject({ isEditing: true, selection: [] });
});

test('a removal can be called off until it has begun, takes its time, and ends the editing', async () => {
  const editing = await startEditing();
  for (const packId of ['a', 'c']) act(() => editing.current.toggle(packId));
  act(() => editing.current.askToRemove());
  act(() => void editing.current.cancel());
  expect(editing.current).toMatchObject({ isConfirming: false, selection: ['a', 'c'] });

  // Only `setTimeout` is faked, which the minimum duration relies on.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  act(() => editing.current.askToRemove());
  // `void` keeps `act` from waiting for the removal, so the test can look at it halfway.
  act(() => void editing.current.remove());
  // After 240 of 250 ms the packs are gone, but the dialog is still busy.
  await act(() => vi.advanceTimersByTimeAsync(MIN_REMOVAL_MS - 10));
  expect(packs()).toEqual(['b']);
  // Calling off has no effect once the removal is running.
  act(() => void editing.current.cancel());
  expect(editing.current).toMatchObject({ isConfirming: true, isRemoving: true });
  await act(() => vi.advanceTimersByTimeAsync(10));
  // `leavingCount` stays 2: the dialog still shows the number of books while it fades out.
  expect(editing.current).toMatchObject({ isConfirming: false, isRemoving: false, isEditing: false, leavingCount: 2 });
  vi.useRealTimers();
});
