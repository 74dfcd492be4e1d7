import { expect, it } from 'vitest';
import { createSession } from './records';

it('a session counts what was answered in its visit, and how far the whole lesson is', () => {
  const answer = (s: number, accuracyRate: number) => ({ s, e: s + 4000, time: 4, accuracyRate });
  const visit = {
    coursePackId: 'pack',
    courseId: 'unit',
    type: 'dictation',
    lessonTitle: ' At school ',
    lessonLabel: '',
    startedAt: 100_000,
    durationSeconds: 61.4,
    totalCount: 8,
    index: 3,
    lastQuestionText: 'ruler',
    isCourseCompleted: false,
    now: 200_000,
    // Answered before this visit, and then by turns: the last answer isn't the last entry.
    answers: { pen: answer(50_000, 0), ruler: answer(150_000, 0.5), bag: answer(120_000, 1) },
  } as const;
  expect(createSession(visit)).toMatchObject({
    questionKeys: ['ruler', 'bag'],
    mistakeQuestionKeys: ['ruler'],
    lastQuestionKey: 'ruler',
    sessionCompletedCount: 2,
    correctCount: 1,
    mistakeCount: 1,
    completedCount: 3,
    progressPercent: 38,
    durationSeconds: 61,
    lessonTitle: 'At school',
  });
  // Who only looked at the lesson again has a session with all that stands there.
  expect(createSession({ ...visit, startedAt: 190_000, isCourseCompleted: true })).toMatchObject({
    sessionCompletedCount: 3,
    completedCount: 8,
    progressPercent: 100,
  });
});
