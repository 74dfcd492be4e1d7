/*
 * Runs visit records against the real course store, with a learner signed in first and
 * `performance.now` mocked so that each test sets the study time by hand. The tests then compare
 * two figures that can differ: the course's own duration, which a restart or completion resets,
 * and the session's, which keeps every second studied.
 */
import { renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { persistUserInfo } from '@/data/learner/learner';
import { UserDataSyncService } from '@/data/sync/UserDataSyncService';
import { signIn } from '@/testing/learner';
import { useStudyByListening } from './studyPresence';
import { SAVE_INTERVAL_MS } from './visit';
import { createVisitRecord } from './visitRecord';

const standing = { type: 'walkman', answers: {}, totalCount: 9, index: 0, lastQuestionText: '' } as const;
/**
 * The state's type is taken from `keep`, since `visitRecord` does not export it. `at` is what the
 * record reads by itself when it saves on a timer, on a played text or on completion.
 */
const open = (courseId: string, at: Parameters<ReturnType<typeof createVisitRecord>['keep']>[0] = standing) =>
  createVisitRecord({
    place: () => ({ coursePackId: 'pack', courseId, courseTitle: '', coursePackName: '', courseContent: '' }),
    currentState: () => at,
    // Guards only the saves that the record starts itself; a direct call of `keep` skips it.
    isWorthKeeping: (seconds) => seconds > 0,
  });
const progressOf = (courseId: string) =>
  useCourseStore.getState().progress.find((progress) => progress.courseId === courseId);

test('a course that begins anew is timed anew, and no second of the day is lost', async () => {
  await persistUserInfo(await signIn());
  const passed = vi.spyOn(performance, 'now').mockReturnValue(0);
  const visit = open('again');
  visit.setStudying(true);
  passed.mockReturnValue(8000);
  visit.restart();
  passed.mockReturnValue(9000);
  await visit.keep(standing);
  visit.setStudying(false);
  // The restart at 8 s is subtracted from the course's time, 9 - 8 = 1, while the session takes
  // all 9 s not yet reported.
  expect(progressOf('again')).toMatchObject({ learnDurationSeconds: 1, sessions: [{ durationSeconds: 9 }] });
});

test('a course that is done is not begun anew by the seconds until its page goes', async () => {
  await persistUserInfo(await signIn());
  // Keeps completion from running a real sync.
  vi.spyOn(UserDataSyncService, 'syncUpAfterLesson').mockResolvedValue(undefined as never);
  const passed = vi.spyOn(performance, 'now').mockReturnValue(0);
  const visit = open('done');
  visit.setStudying(true);
  passed.mockReturnValue(8000);
  await visit.complete();
  passed.mockReturnValue(9000);
  // Saves nothing, because `complete` has ended the record; the ninth second therefore reaches
  // neither figure.
  await visit.keep(standing);
  visit.setStudying(false);
  expect(progressOf('done')).toMatchObject({ learnDurationSeconds: 0, sessions: [{ durationSeconds: 8 }] });
});

test('who comes back to a lesson finds the time of earlier answers in its result', async () => {
  await persistUserInfo(await signIn());
  const passed = vi.spyOn(performance, 'now').mockReturnValue(0);
  const now = Date.now();
  // Only `before` began ahead of the visit, so its 40 s are added to the 25 s measured: 65. The 8
  // s of `after` belong to the visit's own time and would otherwise count twice.
  const answers = {
    before: { s: now - 90_000, e: now - 50_000, time: 40, accuracyRate: 1 },
    after: { s: now + 1000, e: now + 9000, time: 8, accuracyRate: 1 },
  };
  const visit = open('back', { ...standing, answers });
  visit.setStudying(true);
  passed.mockReturnValue(25_000);
  expect(visit.seconds()).toBe(65);
});

test('a lesson heard in the background, where no timer runs, is kept as it goes on', async () => {
  await persistUserInfo(await signIn());
  // The faked timers are never advanced, so any save must come from a played text.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const passed = vi.spyOn(performance, 'now').mockReturnValue(0);
  const visit = open('heard');
  visit.setStudying(true);
  const { rerender } = renderHook(({ heard }) => useStudyByListening(true, heard), { initialProps: { heard: '' } });
  for (const words of [1, 2, 3, 4]) {
    // Words come at 8, 16, 24 and 32 s. Those at 16 and 32 s find at least 10 s uncounted and save
    // 16 s each, which makes 32 in one session.
    passed.mockReturnValue(words * 0.8 * SAVE_INTERVAL_MS);
    rerender({ heard: `word ${words}` });
  }
  expect(progressOf('heard')?.sessions[0]?.durationSeconds).toBe((3.2 * SAVE_INTERVAL_MS) / 1000);
  // Stops following played texts and cancels the pending save, so that neither outlives the test.
  visit.setStudying(false);
  vi.useRealTimers();
});
