import { renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { persistUserInfo } from '@/data/learner/learner';
import { signIn } from '@/testing/learner';
import { useStudyByEar } from './away';
import { createVisitRecord } from './visitRecord';

test('a lesson heard in the background, where no timer runs, is kept as it goes on', async () => {
  await persistUserInfo(await signIn());
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const passed = vi.spyOn(performance, 'now').mockReturnValue(0);
  const place = { coursePackId: 'pack', courseId: 'text', courseTitle: '', coursePackName: '', courseContent: '' };
  const visit = createVisitRecord({
    place: () => place,
    standing: () => ({ type: 'walkman', answers: {}, totalCount: 9, index: 0, lastQuestionText: '' }),
    isWorthKeeping: (seconds) => seconds > 0,
  });
  visit.setStudying(true);
  const { rerender } = renderHook(({ heard }) => useStudyByEar(true, heard), { initialProps: { heard: '' } });
  for (const seconds of [8, 16, 24, 32]) {
    passed.mockReturnValue(seconds * 1000);
    rerender({ heard: `after ${seconds} s` });
  }
  expect(useCourseStore.getState().progress[0]?.sessions[0]?.durationSeconds).toBe(32);
  visit.setStudying(false);
  vi.useRealTimers();
});
