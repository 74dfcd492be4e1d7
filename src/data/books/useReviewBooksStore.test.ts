/*
 * Follows two words through an evening, the next morning, and the marking and unmarking of one as
 * mastered.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { useMasteredElementsStore } from './useMasteredElementsStore';
import { useReviewBooksStore } from './useReviewBooksStore';

afterEach(() => void vi.useRealTimers());

test("yesterday's words are due when the app comes back before school, but for those mastered since", async () => {
  // Only `Date` is faked, so promises and timers run as usual.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-05-09T20:00:00+08:00') });
  const words = ['cat', 'dog'].map((english) => ({ english, chinese: '动物' }));
  await useReviewBooksStore.getState().addLearningRecords('小学英语', 'c1', '', '', words);
  expect(useReviewBooksStore.getState().todayReviewCount).toBe(0);

  vi.setSystemTime('2026-05-10T07:00:00+08:00');
  document.dispatchEvent(new Event('visibilitychange'));
  // Checked without waiting: the due books must be recomputed within the event itself.
  expect(useReviewBooksStore.getState()).toMatchObject({
    todayReviewCount: 2,
    reviewBooksToShow: [{ date: '2026-05-09' }],
  });
  const takeBack = await useMasteredElementsStore.getState().addElement(words[0]);
  expect(useReviewBooksStore.getState().todayReviewCount).toBe(1);
  // The undo returns no promise, so the count must be right at once.
  takeBack?.();
  expect(useReviewBooksStore.getState().todayReviewCount).toBe(2);
});
