/*
 * Checks which stored answers `answersOfCurrentReview` keeps for a book whose due days are fixed.
 * The list of days is overwritten in place, because an import can't be assigned anew. Each row of
 * the table gives the times of answers, the present time and how many of the latest answers must
 * remain.
 */
import { DUE_AFTER_DAYS } from '@/data/books/reviewRules';
import { expect, it } from 'vitest';
import { answersOfCurrentReview } from './reviewAnswers';

// With these days, a book of 1 March is due on the 2nd, 3rd, 5th and 8th.
DUE_AFTER_DAYS.splice(0, Infinity, 1, 2, 4, 7);
/**
 * The date at the end is the book's day, from which the due days are counted.
 */
const COURSE = 'review-book-review-2026-03-01';

const at = (time: string) => Date.parse(`2026-03-${time}:00+08:00`);

// In the third row, 5 March is due: 07:59 that day counts, but 20:00 on the 3rd is before the due
// day and far more than 30 minutes earlier, so one answer remains.
it.each([
  ['left half-way, the same evening', ['02T08:00', '02T08:01'], '02T21:00', 2],
  ['left half-way, due again the next day', ['02T20:00', '02T20:01'], '03T08:00', 0],
  ['left half-way, due again after some days', ['03T20:00', '05T07:59'], '05T08:00', 1],
  ['answered to its last word in two parts on one day', ['08T07:00', '08T07:01', '08T22:00'], '08T22:01', 3],
  ['loaded again on a day on which it is not due', ['03T20:00', '03T23:59'], '04T00:10', 2],
  ['the same the next evening', ['03T20:00', '03T23:59'], '04T20:00', 2],
  ['over midnight, though it is due again', ['02T23:40', '02T23:58'], '03T00:10', 2],
  ['over midnight, and looked at in the morning', ['02T23:40', '02T23:58', '03T00:05'], '03T08:00', 3],
  ['over midnight, after a first part at noon', ['02T12:00', '02T23:58', '03T00:05'], '03T00:06', 2],
  ['late in the evening, and not gone on with', ['02T23:40', '02T23:58'], '03T08:00', 0],
  ['before the first time', ['01T12:00'], '01T20:00', 1],
  ['weeks later', ['07T12:00', '08T12:00'], '31T12:00', 1],
])('of a review counts what belongs to this time: %s', (_, answered, now, count) => {
  const stored = Object.fromEntries(answered.map((time) => [time, { accuracyRate: 1, e: at(time) }]));
  const { TZ } = process.env;
  for (const zone of ['Asia/Shanghai', 'America/Los_Angeles', 'Pacific/Auckland']) {
    process.env.TZ = zone; // days are those of Shanghai, wherever the learner is
    // The keys are the times in ascending order, so the kept ones are at the end. Zero needs its
    // own case, since `slice(-0)` returns the whole list.
    expect(Object.keys(answersOfCurrentReview(stored, COURSE, at(now)))).toEqual(count ? answered.slice(-count) : []);
  }
  process.env.TZ = TZ;
});

// The pear was answered a day before the review due on the 3rd and drops out, while the apple has
// no time to compare.
it('counts answers that do not say when they were given', () => {
  expect(answersOfCurrentReview({ apple: {}, pear: { e: at('02T08:00') } }, COURSE, at('03T08:00'))).toEqual({
    apple: {},
  });
});
