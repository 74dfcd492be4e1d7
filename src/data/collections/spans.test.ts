/*
 * Checks that study on two devices at the same time counts once, and that each new second
 * lengthens the last span or begins another.
 */
import { expect, it } from 'vitest';
import { joinSpans, lengthen, secondsIn } from './spans';

const DAY = '2026-05-09';

it.each([
  ['by turns', [[0, 600]], [[900, 1500]], 1200],
  ['at the same time', [[0, 600]], [[300, 900]], 900],
  [
    'of which one has heard of the other',
    [[0, 600]],
    [
      [0, 600],
      [700, 800],
    ],
    700,
  ],
  ['of which one tells no time of day', [[0, 600]], undefined, 600],
  ['of which one has a fault in it', [[0, 600]], [[-1, 5], 'x', [700, 'y'], [86_000, 90_000]], 1000],
])('study on two devices %s', (_, mine, theirs, seconds) => {
  const joined = joinSpans({ [DAY]: mine }, theirs && { [DAY]: theirs });
  // In the row with faults only [86000, 86400] adds to the 600 seconds, its end being cut at
  // midnight.
  expect(secondsIn(joined)).toEqual({ [DAY]: seconds });
  expect(joinSpans({ [DAY]: theirs }, joined, { [DAY]: mine })).toEqual(joined);
});

it.each([
  ['goes on', 601, [[0, 601]]],
  ['is a little late', 604, [[0, 601]]],
  [
    'was paused',
    700,
    [
      [0, 600],
      [699, 700],
    ],
  ],
  ['was set back', 300, [[0, 601]]],
])('a second of a clock that %s counts', (_, second, spans) => {
  // At 604 the gap of 3 seconds is short enough, so the second moves to 600; at 700 the gap is 99
  // and a new span begins.
  expect(lengthen({ [DAY]: [[0, 600]] }, DAY, second, 1)).toEqual({ [DAY]: spans });
});

it('the first second after midnight belongs to the new day', () => {
  expect(lengthen({}, DAY, 0, 1)).toEqual({ [DAY]: [[0, 1]] });
});
