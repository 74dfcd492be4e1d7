/*
 * Checks that answers end up in the right place when a lesson stops: locally, if one is still
 * being saved while the course ends or restarts, and on the server, if the app is left during a
 * pause. Both tests sign a learner in first, since the data is filed for that learner.
 */
import { renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { learnerDataApi } from '@/data/collections/learnerDataApi';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { persistUserInfo, useLearner } from '@/data/learner/learner';
import { hasUnsentChanges } from '@/data/sync';
import { UserDataSyncService } from '@/data/sync/UserDataSyncService';
import { useLearningStore } from '@/data/time/useLearningStore';
import { signIn } from '@/testing/learner';
import { completeCourse, recordAnswer, resetProgress, setLearning, type StudyPlace } from './recorder';
import { createRecord } from './records';
import { useUploadWhenAway } from './studyPresence';

const place: StudyPlace = { coursePackId: 'p', courseId: 'c', courseTitle: '', coursePackName: '', courseContent: '' };

test.each([
  ['ends', () => completeCourse(place, 'speaking', {})],
  ['is started anew', () => resetProgress(place, 'speaking')],
])('an answer just before the course %s is not the first of its next pass', async (_, end) => {
  const upload = vi.spyOn(UserDataSyncService, 'syncUpAfterLesson').mockResolvedValue(true);
  await persistUserInfo(await signIn());
  // Not awaited, so that saving overlaps with the end of the course; with an await, this test
  // would check nothing special.
  void recordAnswer(place, 'speaking', 'last', createRecord({ startedAt: 0, now: 1000, accuracyRate: 0 }));
  await end();
  // Gives a late write the time to show up in the progress.
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(useCourseStore.getState().progress.map((item) => item.completedQuestions)).toEqual([{}]);
  upload.mockRestore();
});

test('a paused lesson that goes into the pocket has sent its time and answers for the next device', async () => {
  const { userId, phone } = await signIn();
  await persistUserInfo({ userId, id: userId, phone });
  useLearner.setState({ learner: { id: userId, phone } as never });
  const { syncToServer } = useLearningStore.getState();
  // Still calls the real function, so the time does reach the server while the calls are counted.
  const sent = vi.fn(syncToServer);
  useLearningStore.setState({ syncToServer: sent });
  const { rerender } = renderHook(useUploadWhenAway, { initialProps: false });
  setLearning(true);
  await useLearningStore.getState().addLearningTime(275);
  await recordAnswer(place, 'speaking', 'last', createRecord({ startedAt: 0, now: 1000, accuracyRate: 1 }));
  setLearning(false);
  // Neither saving nor pausing sends the time; that waits until the app is left.
  expect(sent).not.toHaveBeenCalled();

  rerender(true);
  await vi.waitFor(async () =>
    expect(await learnerDataApi.getAllLearningTime(userId)).toMatchObject([{ duration: 275 }]),
  );
  await vi.waitFor(async () =>
    expect(await learnerDataApi.getAllCourseProgress(userId, { timestamp: Date.now() })).toMatchObject({
      copy: [{ completedQuestions: { last: { accuracyRate: 1 } } }],
    }),
  );

  // The server can have the data before the phone has noted that it was sent, and leaving again in
  // between could cause another request.
  await vi.waitFor(async () => expect(await hasUnsentChanges()).toBe(false));
  const requests = vi.spyOn(globalThis, 'fetch');
  rerender(false);
  rerender(true);
  // A request that must not come can't be waited for, so it gets 200 ms in which it would appear.
  await new Promise((resolve) => setTimeout(resolve, 200));
  expect(requests, 'with nothing new, leaving the app costs no data').not.toHaveBeenCalled();
  requests.mockRestore();
});
