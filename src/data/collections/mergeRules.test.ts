/*
 * Gives the merge rules small lists, the device's first and the cloud's second, and checks what
 * comes out, including the order and the entries that are dropped. Many records overlap on
 * purpose: the same day, word or lesson stands on both sides with different values, so the result
 * shows whose value holds. Marks such as `from` and `kept` tell where a field came from.
 */
import { describe, expect, test } from 'vitest';
import {
  mergeByDate,
  mergeCourseProgress,
  mergeFavoriteBooks,
  mergeLearningDailyTimeList,
  mergeMasteredElements,
  mergeProgressSessions,
  toItemKey,
} from './mergeRules';

const word = (english: string, more: object = {}) => ({ english, ...more });

test('books of one day become one, the newest day first', () => {
  const mine = [
    { date: '2026-05-08', items: [word('only here')] },
    { date: '2026-05-09', note: 'mine', items: [word('cat', { id: 1 }), word('dog', { id: 2, from: 'mine' })] },
    { date: '', items: [word('lost')] },
  ];
  // Only dog has the id 2 on both sides. The two cats have the ids 1 and 3, so they stay two words
  // although their text is the same.
  const cloud = [
    { date: '2026-05-09', note: 'theirs', kept: true, items: [word('dog', { id: 2 }), word('cat', { id: 3 })] },
  ];
  // `note` is the device's, and `kept` remains because only the cloud has it. Of the shared dog
  // the cloud's record stays, so `from` is gone.
  expect(mergeByDate<object & Record<string, unknown>>(mine, cloud)).toEqual([
    {
      date: '2026-05-09',
      note: 'mine',
      kept: true,
      items: [word('dog', { id: 2 }), word('cat', { id: 3 }), word('cat', { id: 1 })],
    },
    { date: '2026-05-08', items: [word('only here')] },
  ]);
  // `originalId` goes before `id`, so the first key is 'a' and not 'b'.
  expect([{ originalId: ' A ', id: 'b' }, { wid: 7 }, { word: 'Cat', courseId: 'C1' }].map(toItemKey)).toEqual([
    'a',
    '7',
    'cat|c1',
  ]);
});

test('favourite books without an id are known by their name, their words by id or text', () => {
  // Cat and cat have no id and meet under the key 'cat||'. The book with neither id nor name has
  // no key and drops out.
  const mine = [{ name: '我的', items: [word('Cat'), word('dog', { id: 'x', from: 'mine' })] }, { items: [] }];
  const cloud = [
    { name: '我的', items: [word('cat'), word('dog', { id: 'x' })] },
    { id: 'b', items: undefined },
  ];
  expect(mergeFavoriteBooks<Record<string, unknown>>(mine, cloud)).toEqual([
    { name: '我的', items: [word('cat'), word('dog', { id: 'x' })] },
    { id: 'b', items: [] },
  ]);
});

describe('course progress', () => {
  // Noon in the device's own time zone, so that the UTC text leads back to the same device day
  // wherever the test runs.
  const session = (day: number, durationSeconds: number, more: object = {}) => ({
    coursePackId: 'p',
    courseId: 'c',
    type: 'dictation',
    endedAt: new Date(2026, 0, day, 12).toISOString(),
    durationSeconds,
    ...more,
  });

  test('has the larger count, the answers of both and each session once', () => {
    const item = { coursePackId: ' p ', courseId: 'c', mode: 'dictation' };
    // The quiz is an entry of its own since `type` goes before `mode`. The entry without a pack
    // has no key, so `others` holds one item.
    const [merged, ...others] = mergeCourseProgress<Record<string, unknown>>(
      [
        {
          ...item,
          completionCount: 3,
          learnDurationSeconds: 20,
          completedQuestions: { a: 1 },
          sessions: [session(2, 300)],
        },
        { ...item, type: 'quiz' },
        { courseId: 'c' },
      ],
      [
        {
          ...item,
          completionCount: 5,
          learnDurationSeconds: 90,
          lastCompletedAt: '2026-01-01',
          completedQuestions: { a: 2, b: 2 },
          sessions: [session(2, 420), session(1, 60)],
        },
      ],
    );
    // The learning time is 20 and not 90: it has no rule of its own, so the device's value holds.
    // The two sessions of day 2 become one with the larger duration, 420 seconds.
    expect(merged).toMatchObject({
      coursePackId: 'p',
      type: 'dictation',
      completionCount: 5,
      learnDurationSeconds: 20,
      lastCompletedAt: '2026-01-01',
      completedQuestions: { a: 1, b: 2 },
      sessions: [{ durationSeconds: 420 }, { durationSeconds: 60 }],
    });
    expect(others).toMatchObject([{ type: 'quiz' }]);
  });

  test('of a word lesson has one type, whatever was written', () => {
    // The id contains "unit" once it is in lower case, so both types become 'word' and both sides
    // get the same key.
    const item = { coursePackId: 'p', courseId: 'Unit-1' };
    expect(
      mergeCourseProgress<Record<string, unknown>>([{ ...item, type: 'dictation' }], [{ ...item, type: 'word' }]),
    ).toHaveLength(1);
  });

  test('joins two parts of a session and keeps the 50 latest', () => {
    const [joined] = mergeProgressSessions(
      [
        session(2, 60, {
          startedAt: '2026-01-02T01',
          questionKeys: ['b', ' a '],
          totalCount: 4,
          completedCount: 3,
          lastQuestionKey: 'b',
        }),
      ],
      [
        session(2, 90, {
          startedAt: '2026-01-02T00',
          questionKeys: ['a', ''],
          totalCount: 4,
          completedCount: 1,
          lessonTitle: '一',
        }),
      ],
    );
    // Two distinct question keys raise the session's count to 2, and the percentage comes from the
    // larger counts: 3 of 4 is 75. The title, which the device lacks, comes from the cloud.
    expect(joined).toMatchObject({
      id: 'p::c::dictation::2026-01-02',
      startedAt: '2026-01-02T00',
      durationSeconds: 90,
      questionKeys: ['a', 'b'],
      sessionCompletedCount: 2,
      progressPercent: 75,
      lastQuestionKey: 'b',
      lessonTitle: '一',
    });
    const many = (from: number) => Array.from({ length: 30 }, (_, index) => session(from + index, index));
    // Days 31 to 60 and 1 to 30 make 60 different sessions, as days past January roll over into
    // the next months. `null` is skipped, and days 11 to 60 remain.
    const kept = mergeProgressSessions([...many(31), null], many(1));
    expect(kept).toHaveLength(50);
    expect(kept[0]?.endedAt).toBe(session(60, 0).endedAt);
  });
});

test('of a day the longer time holds, the oldest day first', () => {
  const day = (date: string, duration: number) => ({ date, duration });
  expect(
    mergeLearningDailyTimeList([day('d2', 600), day('d1', 5), day('', 9)], [day('d2', 900), day('d3', 1)]),
  ).toEqual([day('d1', 5), day('d2', 900), day('d3', 1)]);
});

test('of a mastered word the later record holds', () => {
  const element = (id: string, wid: number, masteredAt: string) => ({ id, content: { wid }, masteredAt });
  const merged = mergeMasteredElements(
    [element('mine', 1, '2026-01-02'), element('old', 2, '2026-01-01'), element('new', 3, '')],
    [element('theirs', 1, '2026-01-02'), element('later', 2, '2026-01-03')],
  );
  // Equal times leave word 1 to the device, and word 2 goes to the cloud's later record. Word 3
  // has no rival and stays.
  expect(merged.map(({ id }) => id)).toEqual(['mine', 'later', 'new']);
});
