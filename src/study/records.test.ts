import { expect, it } from 'vitest';
import { createRecord, createSession } from './records';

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
    // "pen" was answered before this visit.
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
  // What was missed and is still open is a mistake already, and counts once with its answer.
  expect(createSession({ ...visit, firstRates: { ruler: 0.5, glue: 0, bag: 1 } })).toMatchObject({
    questionKeys: ['ruler', 'bag'],
    mistakeQuestionKeys: ['ruler', 'glue'],
    mistakeCount: 2,
  });
  // A review counts as done when a finished lesson has asked its words, in whichever visit.
  expect(createSession({ ...visit, isCourseCompleted: true }).questionKeys).toEqual(['pen', 'ruler', 'bag']);
  // Without an answer in this visit, the session contains those of earlier visits.
  expect(createSession({ ...visit, startedAt: 190_000, isCourseCompleted: true })).toMatchObject({
    sessionCompletedCount: 3,
    completedCount: 8,
    progressPercent: 100,
  });
});

it('a night between a question and its answer is no study', () => {
  const [startedAt, now] = [Date.parse('2026-05-09T22:00+08:00'), Date.parse('2026-05-10T07:30+08:00')];
  const record = createRecord({ startedAt, now, accuracyRate: 1 });
  expect(record).toMatchObject({ s: startedAt, e: now });
  expect(record.time).toBeLessThan(300);
});
