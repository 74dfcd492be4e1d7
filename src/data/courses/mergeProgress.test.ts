/*
 * Puts progress items through `merge` with the `courseProgress` rules and checks the result.
 * `item` turns a short text into a full item, `meet` merges a list from each side, and `textOf`
 * turns the result back into text, so tables can be written in that notation. Study time and
 * sessions have no place in it: their tests build the items by hand and look at single fields.
 */
import { expect, test } from 'vitest';
import { merge, RULES } from '@/data/collections/merge';
import {
  appendProgressSessionToItem,
  freshProgressItem,
  normalizeCompletedQuestions,
  normalizeProgressItem,
  type ProgressItem,
} from './progressRecords';

/** "2 a b": finished twice, then answered questions a and b. */
function item(text: string, courseId = 'c1'): ProgressItem {
  // The count also gives the day of completion: "2 a" was finished on 2026-01-02. So equal counts
  // mean the same completion, and only one digit makes a valid date.
  const [count, ...questions] = text.split(' ');
  return {
    ...freshProgressItem({ coursePackId: 'p1', courseId, type: 'copy' }),
    completionCount: Number(count),
    lastCompletedAt: Number(count) ? `2026-01-0${count}T00:00:00.000Z` : null,
    completedQuestions: normalizeCompletedQuestions(Object.fromEntries(questions.map((question) => [question, {}]))),
  };
}

const textOf = ({ completionCount, completedQuestions }: ProgressItem) =>
  [completionCount, ...Object.keys(completedQuestions).sort()].join(' ');

/**
 * Without a base, the two sides have never been synced; an empty base means that they have, but
 * without this course.
 */
const meet = (base: ProgressItem[] | undefined, mine: ProgressItem[], theirs: ProgressItem[]) =>
  merge(RULES.courseProgress, { base, mine, theirs }).entries;

// Completions add up by what each side gained: from 1, the counts 2 and 3 give 1 + 1 + 2 = 4. In
// the last row both sides name the same completion time, so 2 stays 2.
test.each([
  // Columns: last common copy, this device, cloud, merged result.
  ['answers of both sides are kept', '1 a', '1 a b', '1 a c', '1 a b c'],
  ['a course that was started again stays so', '3 a', '0', '3 a', '0'],
  ['answers given before the other device has finished count for the next pass', '1 a', '1 a b', '2', '2 b'],
  ['completions of both sides add up', '1 a', '2', '3', '4'],
  ['courses begun on both sides too', null, '1', '2 a', '3 a'],
  ['a completion that came back by another device counts once', '1 a', '2', '2 b', '2 b'],
])('%s', (_what, before, mine, theirs, expected) => {
  const items = meet(before === null ? [] : [item(before)], [item(mine)], [item(theirs)]);
  expect(items.map(textOf)).toEqual([expected]);
});

type Pass = [completionCount: number, seconds: number];

// Seconds go by the gain too: 60 + 50 - 40 = 70. In the second row this device began a new pass,
// so its 90 seconds count in full, and 10 of the other 50 are new.
test.each<[string, Pass, Pass, Pass, number]>([
  ['of both sides adds up', [0, 40], [0, 60], [0, 50], 70],
  ['began anew here', [0, 40], [1, 90], [0, 50], 100],
  ['counts once when both sides finished and kept it', [0, 40], [1, 40], [1, 40], 40],
  ['began anew on both sides', [0, 40], [1, 90], [1, 0], 90],
])('the time of the present pass %s', (_what, before, mine, theirs, expected) => {
  const list = ([count, learnDurationSeconds]: Pass) => [{ ...item(String(count)), learnDurationSeconds }];
  expect(meet(list(before), list(mine), list(theirs))[0]?.learnDurationSeconds).toBe(expected);
});

// In the first three rows, today's session has grown from 20 to 30 seconds in the cloud, so 10 are
// new. The course was finished here at 10:30: they are dropped if the session ended at 10:20, and
// count if it ended at 10:40.
test.each([
  ['that came from the finished pass are done with', 20, 10, 30, '10:20', 0],
  ['that were studied since count', 20, 10, 30, '10:40', 10],
  ['count but for those of the finished pass', 20, 30, 30, '10:40', 10],
  ['count when there were none in common', 0, 10, 30, '10:20', 10],
])('when both sides have finished a course, seconds %s', (_what, synced, inCloud, inSession, sessionEnd, expected) => {
  const at = (time: string) => `2026-01-02T${time}:00.000Z`;
  const pass = (completedAt: string, learnDurationSeconds: number, durationSeconds: number, end: string) => [
    {
      ...item(completedAt ? '1' : '0'),
      lastCompletedAt: completedAt ? at(completedAt) : null,
      learnDurationSeconds,
      sessions: [{ id: 'today', endedAt: at(end), durationSeconds } as ProgressItem['sessions'][number]],
    },
  ];
  const [base, mine] = [pass('', synced, 20, '10:15'), pass('10:30', 0, 20, '10:30')];
  const theirs = pass('10:10', inCloud, inSession, sessionEnd);
  expect(meet(base, mine, theirs)[0]?.learnDurationSeconds).toBe(expected);
  // Swapped sides must agree, or two devices would show different times.
  expect(meet(base, theirs, mine)[0]?.learnDurationSeconds).toBe(expected);
});

// Without a common copy, nobody can tell which completions are shared: the higher count is taken,
// not the sum.
test.each([
  ['has fewer completions', '2 a', '3 b', '3 a b'],
  ['has more completions', '4 a', '3 b', '4 a b'],
  ['has as many completions', '3 a', '3 b', '3 a b'],
])('the first sync keeps the answers of an unfinished pass when the device %s', (_what, mine, theirs, expected) => {
  expect(meet(undefined, [item(mine)], [item(theirs)]).map(textOf)).toEqual([expected]);
});

test('what was not changed here is as in the cloud, and what is new here stays', () => {
  const [same, old, own] = [item('1 a', 'same'), item('1 a', 'old'), item('1 a', 'own')];
  // The cloud's order leads the result, and what only this device has comes last.
  const cloud = [item('0', 'old'), item('1', 'new'), item('1 a', 'same')];
  const items = meet([old, same], [own, old, same], cloud);
  expect(items.map(({ courseId }) => courseId)).toEqual(['old', 'new', 'same', 'own']);
  expect(items.map(textOf)).toEqual(['0', '1', '1 a', '1 a']);
});

test.each([{}, { coursePackId: 'p1', courseId: 'c1' }])('a session without an id counts once: %o', (place) => {
  // In China, the next day has already begun.
  const session = { ...place, endedAt: '2026-01-02T20:00:00Z', duration: 60 };
  // In this raw form the session has no id and its end lacks milliseconds; `read` has both. They
  // must still be taken for one session of 60 seconds, not 120.
  const early = { coursePackId: 'p1', courseId: 'c1', sessions: [session] };
  const [read] = [early].flatMap((entry) => normalizeProgressItem(entry, 0) ?? []);
  const answered = { ...read!, completedQuestions: normalizeCompletedQuestions({ a: {} }) };
  const cloud = [early] as unknown as ProgressItem[];
  expect(meet(cloud, [answered], [read!])[0]!.sessions).toMatchObject([{ durationSeconds: 60 }]);
  expect(meet(undefined, [answered], cloud)[0]!.sessions).toMatchObject([{ durationSeconds: 60 }]);
});

test.each([
  ['the same question', ['a'], ['a'], 1],
  ['another one', ['a'], ['b'], 2],
])('who misses %s again later that day has as many mistakes on one device as on two', (_, first, second, count) => {
  // Both hours used below fall on one day in Shanghai, so the two sessions get the same id and
  // become one.
  const study = (hour: number, missed: string[]): ProgressItem => {
    const endedAt = `2026-01-02T0${hour}:00:00.000Z`;
    const answers = { questionKeys: missed, mistakeQuestionKeys: missed, mistakeCount: missed.length };
    return appendProgressSessionToItem(item('0'), { ...item('0'), endedAt, ...answers }, 0);
  };
  const [morning, noon] = [study(1, first), study(4, second)];
  const onOne = appendProgressSessionToItem(morning, noon.sessions[0], 0);
  const [onTwo] = meet([item('0')], [noon], [morning]);
  for (const { sessions } of [onOne, onTwo!]) {
    expect(sessions).toMatchObject([{ mistakeCount: count }]);
  }
});

// The old copy may add answers only to the same pass: in the first row the other side has finished
// once more, so a and b are dropped.
test.each([
  ['a finished pass', '1 a b', '2', '2'],
  ['the present pass', '2 a b', '2 b c', '2 a b c'],
])('of an old copy, answers of %s: %s and %s become %s', (_what, old, newer, expected) => {
  const copies = { mine: [item(old)], theirs: [item(newer)] };
  expect(merge(RULES.courseProgress, copies, { isMineOutdated: true }).entries.map(textOf)).toEqual([expected]);
});
