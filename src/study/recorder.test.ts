import { expect, test, vi } from 'vitest';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { persistUserInfo } from '@/data/learner/learner';
import { UserDataSyncService } from '@/data/sync/UserDataSyncService';
import { signIn } from '@/testing/learner';
import { completeCourse, recordAnswer, resetProgress, type StudyPlace } from './recorder';
import { createRecord } from './records';

const place: StudyPlace = { coursePackId: 'p', courseId: 'c', courseTitle: '', coursePackName: '', courseContent: '' };

test.each([
  ['ends', () => completeCourse(place, 'speaking', {})],
  ['is started anew', () => resetProgress(place, 'speaking')],
])('an answer just before the course %s is not the first of its next pass', async (_, end) => {
  vi.spyOn(UserDataSyncService, 'syncUpAfterLesson').mockResolvedValue(true);
  await persistUserInfo(await signIn());
  void recordAnswer(place, 'speaking', 'last', createRecord({ startedAt: 0, now: 1000, accuracyRate: 0 }));
  await end();
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(useCourseStore.getState().progress.map((item) => item.completedQuestions)).toEqual([{}]);
});
