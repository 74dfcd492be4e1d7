import { afterEach, expect, test, vi } from 'vitest';
import { useReviewBooksStore } from './useReviewBooksStore';

afterEach(() => void vi.useRealTimers());

test("yesterday's words are due when the app comes back in the morning", async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-05-09T20:00:00Z') });
  const { addLearningRecords } = useReviewBooksStore.getState();
  await addLearningRecords('小学英语', 'c1', '', '', [{ english: 'cat', chinese: '猫' }]);
  expect(useReviewBooksStore.getState().todayReviewCount).toBe(0);

  vi.setSystemTime('2026-05-10T07:00:00Z');
  document.dispatchEvent(new Event('visibilitychange'));
  expect(useReviewBooksStore.getState()).toMatchObject({
    todayReviewCount: 1,
    reviewBooksToShow: [{ date: '2026-05-09' }],
  });
});
