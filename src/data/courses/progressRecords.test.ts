/*
 * Checks how raw progress is brought into normal form: first single values, then one session, then
 * lists of sessions and items, in which entries with the same key are joined. The functions take
 * the present time as an argument, so a fixed `now` makes the filled-in times predictable.
 */
import { describe, expect, test } from 'vitest';
import {
  appendProgressSessionToItem,
  freshProgressItem,
  normalizeAccuracyRate,
  normalizeCompletedQuestions,
  joinProgressItems,
  normalizeProgressItem,
  normalizeProgressSession,
  normalizeProgressSessions,
  normalizeProgressType,
} from './progressRecords';
import { SESSIONS_KEPT } from '../collections/merge';

/**
 * Noon in Shanghai, whose calendar decides the day of a session.
 */
const now = Date.parse('2026-03-05T04:00:00.000Z');
const place = { coursePackId: 'p1', courseId: 'c1', type: 'dictation' as const };

// Spaces around a type are cut off, but capitals aren't accepted. For courses such as "Unit 3" and
// "community", the course decides and the given type is ignored.
test.each([
  ['copy', 'c1', 'copy'],
  [' copy ', 'c1', 'copy'],
  ['Copy', 'c1', 'dictation'],
  [undefined, 'c1', 'dictation'],
  ['copy', 'Unit 3', 'word'],
  ['speaking', 'community', 'word'],
])('practice type %j of course %j counts as %s', (type, courseId, expected) => {
  expect(normalizeProgressType(type, courseId)).toBe(expected);
});

// A missing rate counts as right, but null becomes 0, since `Number(null)` is 0. Three decimals
// are kept.
test.each([
  [undefined, 1],
  ['none', 1],
  [1.5, 1],
  [-0.2, 0],
  [null, 0],
  [0.66666, 0.667],
  ['0.5', 0.5],
])('an accuracy of %j counts as %d', (rate, expected) => expect(normalizeAccuracyRate(rate)).toBe(expected));

test('answers are kept with whatever a practice adds, anything else is dropped', () => {
  // Only q1 is a record under a key that isn't empty; as it brings no accuracy, it gets 1.
  const answers = { q1: { s: 1, index: 4 }, q2: ['a list'], '': { s: 1 }, q3: null };
  expect(normalizeCompletedQuestions(answers)).toEqual({ q1: { s: 1, index: 4, accuracyRate: 1 } });
  expect(normalizeCompletedQuestions([{ s: 1 }])).toEqual({});
});

describe('a session', () => {
  const normal = (session: object, position?: number) => normalizeProgressSession(session, now, position);

  // All rows are read with position 3, which shows only in the id of the session that has nothing
  // else to be known by. Fields that a row doesn't name aren't compared.
  test.each([
    [
      'without times ends now, and began when its seconds say',
      { ...place, durationSeconds: 90 },
      {
        endedAt: '2026-03-05T04:00:00.000Z',
        startedAt: '2026-03-05T03:58:30.000Z',
        id: 'p1::c1::dictation::2026-03-05',
      },
    ],
    [
      'has older names for its fields',
      { ...place, type: '', mode: 'copy', completedAt: '2026-03-01T08:00:00Z', duration: '12.4', courseTitle: ' A ' },
      { type: 'copy', endedAt: '2026-03-01T08:00:00.000Z', durationSeconds: 12, lessonTitle: 'A' },
    ],
    [
      'of a finished course has all its questions',
      { ...place, isCourseCompleted: true, totalCount: 20, completedCount: 5, progressPercent: 25 },
      { completedCount: 20, progressPercent: 100 },
    ],
    [
      'is finished only when it says true',
      { ...place, isCourseCompleted: 'true', totalCount: 20, completedCount: 5 },
      { isCourseCompleted: false, completedCount: 5, progressPercent: 25 },
    ],
    [
      'has no more questions than the course, and no more than 100 percent',
      { ...place, totalCount: 20, completedCount: 25, progressPercent: 250 },
      { completedCount: 20, progressPercent: 100 },
    ],
    ['without a pack keeps its own id', { courseId: 'c1', id: ' s7 ' }, { id: 's7', coursePackId: '' }],
    ['without any id is known by its end', { mode: 'copy' }, { id: '2026-03-05T04:00:00.000Z-copy-3' }],
    ['keeps the fields that it brings', { ...place, device: 'tablet' }, { device: 'tablet' }],
  ])('%s', (_what, session, expected) => expect(normal(session, 3)).toMatchObject(expected));

  test('is nothing without a record or with a blank id', () => {
    expect([null, 'text', [place]].map((value) => normalizeProgressSession(value, now))).toEqual([null, null, null]);
    // A blank id is refused, while a session with no id at all gets one, as in the table above.
    expect(normal({ id: '  ' })).toBeNull();
  });

  test('in its normal form stays as it is', () => {
    // The empty key is dropped, but the second "a" stays. Times and percentage are filled in here,
    // so the second pass must keep them although its `now` is later.
    const session = normal({ ...place, questionKeys: ['a', '', 'a'], totalCount: 3, completedCount: 1 });
    expect(normalizeProgressSession(session, now + 99_999)).toEqual(session);
  });
});

test('what was learned of a course on one day is one session, its times added', () => {
  const morning = {
    ...place,
    startedAt: '2026-03-05T02:00:00.000Z',
    endedAt: '2026-03-05T02:10:00.000Z',
    durationSeconds: 600,
    totalCount: 10,
    completedCount: 4,
    questionKeys: ['a', 'b'],
    mistakeQuestionKeys: ['b'],
    lastQuestionText: 'be',
  };
  // No start is given, so it's worked out as 03:55, five minutes before the end; the morning's
  // earlier start wins.
  const noon = {
    ...place,
    endedAt: '2026-03-05T04:00:00.000Z',
    durationSeconds: 300,
    totalCount: 10,
    isCourseCompleted: true,
    questionKeys: ['b', 'c'],
  };
  const yesterday = { ...place, endedAt: '2026-03-04T04:00:00.000Z', durationSeconds: 60 };
  const [today, before] = normalizeProgressSessions([morning, yesterday, noon], now);
  // Neither session says how many questions it completed: 3 is the number of different keys, and
  // the one mistake is b. The finish at noon makes all 10 questions complete, not 4.
  expect(today).toMatchObject({
    durationSeconds: 900,
    startedAt: morning.startedAt,
    endedAt: noon.endedAt,
    completedCount: 10,
    progressPercent: 100,
    questionKeys: ['a', 'b', 'c'],
    sessionCompletedCount: 3,
    mistakeCount: 1,
    lastQuestionText: 'be',
  });
  expect(before).toMatchObject({ durationSeconds: 60 });
});

test('the last sessions are kept, and their records stay the same objects', () => {
  const day = 24 * 60 * 60_000;
  // One day more than is kept, today first: the oldest must fall out.
  const sessions = Array.from({ length: SESSIONS_KEPT + 1 }, (_, age) => ({ ...place, endedAt: now - age * day }));
  const item = { ...freshProgressItem(place), sessions: normalizeProgressSessions(sessions, now) };
  expect(item.sessions).toHaveLength(SESSIONS_KEPT);
  // Without an end it counts for `now`, so it joins today's session, and only that record is
  // replaced.
  const { sessions: after } = appendProgressSessionToItem(item, { ...place, durationSeconds: 5 }, now);
  expect(after[0]).toMatchObject({ durationSeconds: 5 });
  expect(after.slice(1).every((session, index) => session === item.sessions[index + 1])).toBe(true);
});

test('items that were kept under two types of one practice become one', () => {
  const item = { coursePackId: 7, courseId: ' Unit 1 ', completionCount: 2, learnDurationSeconds: 30, note: 'kept' };
  const list = [
    { ...item, type: 'word', completedQuestions: { a: { e: 1 }, b: { e: 1 } } },
    { ...item, coursePackId: ' ' },
    { ...place, completionCount: 'many', sessions: 'none' },
    { ...item, mode: 'copy', completionCount: 1, lastCompletedAt: '2026-01-01', completedQuestions: { b: { e: 2 } } },
    null,
  ];
  // The fourth entry says copy, but its course makes it a word item like the first. The higher
  // count is taken, 2 and not 3, while the seconds add up to 60 and the second answer to b
  // replaces the first.
  expect(joinProgressItems(list.flatMap((entry) => normalizeProgressItem(entry, now) ?? []))).toEqual([
    {
      coursePackId: '7',
      courseId: 'Unit 1',
      type: 'word',
      mode: 'copy',
      note: 'kept',
      completionCount: 2,
      learnDurationSeconds: 60,
      lastCompletedAt: '2026-01-01',
      completedQuestions: { a: { e: 1, accuracyRate: 1 }, b: { e: 2, accuracyRate: 1 } },
      sessions: [],
    },
    freshProgressItem(place),
  ]);
});
