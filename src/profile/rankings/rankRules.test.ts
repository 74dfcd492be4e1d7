/*
 * Checks how a leaderboard reply becomes rows, durations and a listed place, mostly at the edges
 * of the rules.
 */
import { expect, test } from 'vitest';
import { durationText, listedRank, RANKED_LEARNERS, readLeaderboard } from './rankRules';

// The cases cover dropped fractions, numeric strings, hours that run on past a day, and negative
// or unreadable values that count as zero.
test.each([
  [59, '0小时00分钟59秒'],
  [61.9, '0小时01分钟01秒'],
  ['3725', '1小时02分钟05秒'],
  [86_400, '24小时00分钟00秒'],
  [-5, '0小时00分钟00秒'],
  ['much', '0小时00分钟00秒'],
])('%s seconds read %s', (seconds, text) => expect(durationText(seconds)).toBe(text));

test('nobody is listed who has not studied, and the places have no gaps', () => {
  const entry = (userId: string, scoreSeconds?: unknown) => ({ userId, nickname: userId, scoreSeconds });
  // `b` has zero seconds and `c` has no score, so both drop out and `d` moves up from fourth to
  // second.
  const { rows, me } = readLeaderboard({ list: [entry('a', 9), entry('b', 0), entry('c'), entry('d', '3')] });
  expect(rows.map(({ id, rank }) => [id, rank])).toEqual([
    ['a', 1],
    ['d', 2],
  ]);
  expect(me).toBeNull();
});

test("the learner's own place is the one in the list", () => {
  // The reply puts `b` second, but `a` has no study time and is left out, so `b` comes first.
  const reply = { list: [{ userId: 'a' }, { userId: 'b', scoreSeconds: 5 }], me: { userId: 'b', rank: 2 } };
  expect(readLeaderboard(reply).me?.rank).toBe(1);
});

// Tests both sides of the limits: 0 means no place, and the last listed place still counts.
test.each([
  [0, null],
  [7, 7],
  [RANKED_LEARNERS, RANKED_LEARNERS],
  [RANKED_LEARNERS + 1, null],
])('the place %s is listed as %s', (rank, listed) => {
  expect(listedRank({ userId: 'user-1', rank, scoreSeconds: 1 })).toBe(listed);
});
