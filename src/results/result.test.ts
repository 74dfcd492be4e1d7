/*
 * Checks how the result page turns route parameters and filed progress into figures, gauges and
 * sentences. Most cases pass plain parameters to `figuresOf` with an empty progress list; the
 * later ones add filed items to settle which source wins. Limits such as `passMark`, `MOST_STARS`
 * and the ring lengths are imported, so the cases move along when those change.
 */
import { describe, expect, test } from 'vitest';
import type { JsonRecord } from '@/app/values/values';
import { practiceTypes } from '@/data/courses/practiceTypes';
import { freshProgressItem, type ProgressItem } from '@/data/courses/progressRecords';
import { resultTexts } from '@/study/resultTexts';
import {
  durationFill,
  figuresOf,
  formatDuration,
  FULL_RING_SECONDS,
  gaugeFill,
  gaugesOf,
  HALF_RING_SECONDS,
  MOST_STARS,
  readResult,
} from './result';

const { passMark } = practiceTypes.speaking;
/**
 * The rate is a share from 0 to 1, while the figures report percent: answers of 1 and 0.5 give an
 * accuracy of 75.
 */
const answer = (accuracyRate: number, time = 1) => ({ s: 1, e: 2, time, accuracyRate });
const place = { coursePackId: 'pack', courseId: 'lesson' };
/**
 * Starts from a fresh item, so a case states only the type and the answers that matter to it.
 */
const filed = (type: ProgressItem['type'], completedQuestions: ProgressItem['completedQuestions']): ProgressItem => ({
  ...freshProgressItem({ ...place, type }),
  completedQuestions,
});

describe('how a practice went', () => {
  // Answers outrank the counts beside them: the total of 9 gives way to 2, as the null entry and
  // `__place` are not counted. For speaking, an answer exactly at `passMark` is correct. A lesson
  // with an explicit total of 0 has nothing left to learn and passes, whereas a lesson without a
  // total is simply unknown. The last row sets the tolerance for a perfect answer: 0.9995 counts,
  // 0.9994 does not.
  test.each([
    ['nothing is known', {}, { accuracy: 0, stars: 0, isPassed: false, seconds: 0, totalCount: 0, correctCount: 0 }],
    ['only counts', { totalCount: 4, mistakeCount: 1 }, { accuracy: 75, correctCount: 3 }],
    ['a total alone', { totalCount: 4 }, { accuracy: 0, stars: 1, correctCount: 0 }],
    [
      'impossible counts',
      { totalCount: 4, correctCount: 9, learnDurationSeconds: -5 },
      { correctCount: 4, seconds: 0 },
    ],
    ['the mean is given', { totalCount: 4, correctCount: 4, summaryAccuracyRate: 0.5 }, { accuracy: 50 }],
    [
      'a mean of nobody',
      { totalCount: 4, correctCount: 4, summaryAccuracyRate: null },
      { accuracy: 100, stars: MOST_STARS },
    ],
    [
      'the answers themselves',
      { totalCount: 9, completedQuestions: { a: answer(1, 10), b: answer(0.5, 20), c: null, __place: answer(1) } },
      { totalCount: 2, correctCount: 1, seconds: 30, accuracy: 75 },
    ],
    [
      'reading aloud needs no perfection',
      { progressType: 'speaking', completedQuestions: { a: answer(passMark), b: answer(passMark - 0.01) } },
      { totalCount: 2, correctCount: 1 },
    ],
    [
      'no sentence read aloud has passed',
      { progressType: 'speaking', completedQuestions: { a: answer(passMark - 0.01), b: answer(passMark - 0.02) } },
      { correctCount: 0, isPassed: false },
    ],
    [
      'all sentences read aloud have just passed',
      { progressType: 'speaking', completedQuestions: { a: answer(passMark), b: answer(passMark) } },
      { correctCount: 2, isPassed: true },
    ],
    [
      'all that was left is mastered',
      { summarySource: 'lesson', totalCount: 0 },
      { isPassed: true, stars: MOST_STARS },
    ],
    ['nothing is known', { summarySource: 'lesson' }, { isPassed: false, stars: 0 }],
    ['almost right', { completedQuestions: { a: answer(0.9995), b: answer(0.9994) } }, { correctCount: 1 }],
  ])('%s', (_case, params, expected) => {
    // `toMatchObject` compares only the listed keys, so each row names just the figures it is
    // about.
    expect(figuresOf(params, [])).toMatchObject(expected);
  });

  // The second and third rows lie on either side of the step from one star to two: 150 /
  // MOST_STARS percent is worth one and a half stars and rounds up. Even 1 percent earns a star,
  // but only 100 passes here.
  test.each([
    [1, 1, false],
    [Math.floor(100 / MOST_STARS), 1, false],
    [Math.ceil(150 / MOST_STARS), 2, false],
    [100, MOST_STARS, true],
  ])('%i percent are %i stars', (percent, stars, isPassed) => {
    // Out of 100 questions, the number of correct ones is also the percentage.
    const figures = figuresOf({ totalCount: 100, correctCount: percent }, []);
    expect([figures.accuracy, figures.stars, figures.isPassed]).toEqual([percent, stars, isPassed]);
  });

  test('what is filed for the lesson comes first, wherever the practice is filed', () => {
    // Both items belong to the same lesson, with one wrong answer in one and two right answers in
    // the other, so the total shows which was used. Without a `progressType` the dictation is
    // expected, and naming 'copy' selects the other.
    const progress = [filed('copy', { a: answer(0) }), filed('dictation', { a: answer(1), b: answer(1) })];
    const params = { ...place, completedQuestions: { a: answer(0) } };
    expect(figuresOf(params, progress)).toMatchObject({ totalCount: 2, accuracy: 100 });
    expect(figuresOf({ ...params, progressType: 'copy' }, progress)).toMatchObject({ totalCount: 1, accuracy: 0 });
    // The unit's answers are filed under 'word' but asked for as 'dictation', and must still be
    // found.
    const unit = { ...filed('word', { a: answer(1), b: answer(1) }), courseId: 'unit_1' };
    const ofUnit = { ...params, courseId: 'unit_1', progressType: 'dictation' };
    expect(figuresOf(ofUnit, [unit])).toMatchObject({ totalCount: 2 });
  });

  test('a word practice has counted itself: an unfinished dictation of the same lesson is another matter', () => {
    // 18 of 20 makes 90 percent. Had the filed dictation been used, the total would be 1 and the
    // accuracy 0.
    const params = {
      ...place,
      summarySource: 'word-learn',
      totalCount: 20,
      correctCount: 18,
      learnDurationSeconds: 95,
    };
    expect(figuresOf(params, [filed('dictation', { a: answer(0) })])).toMatchObject({
      totalCount: 20,
      correctCount: 18,
      accuracy: 90,
      seconds: 95,
    });
  });
});

test('times in words, and on a ring whose first half fills sooner', () => {
  // Seconds are rounded before they are split, so 59.6 becomes a full minute and not "60秒"; a
  // remainder of zero is left out.
  expect([0, 45, 59.6, 120, 125, 2000].map(formatDuration)).toEqual([
    '0秒',
    '45秒',
    '1分钟',
    '2分钟',
    '2分5秒',
    '33分20秒',
  ]);
  // The first half of the ring fills evenly up to `HALF_RING_SECONDS`, the second half takes until
  // `FULL_RING_SECONDS`, and longer times stay at 1.
  const lengths = [0, HALF_RING_SECONDS / 2, HALF_RING_SECONDS, FULL_RING_SECONDS, 2 * FULL_RING_SECONDS];
  expect(lengths.map(durationFill)).toEqual([0, 0.25, 0.5, 1, 1]);
  // The gauges come in a fixed order: accuracy, time, count. A total of 0 must give an empty count
  // gauge rather than a division by zero.
  const gauges = gaugesOf(figuresOf({ totalCount: 0, learnDurationSeconds: HALF_RING_SECONDS }, []));
  expect(gauges.map(gaugeFill)).toEqual([0, 0.5, 0]);
  // A gauge's own `displayText` goes before its formatted number, which is how the count reads
  // "0/0".
  expect(gauges.map(({ value, format, displayText }) => displayText ?? format(value))).toEqual([
    '0%',
    formatDuration(HALF_RING_SECONDS),
    '0/0',
  ]);
});

test('word practices, lessons over mistakes and reviews, and all others have sentences of their own', () => {
  const said = (params: JsonRecord, isPassed: boolean, isAllMastered = false) =>
    resultTexts(readResult(params), { isPassed, isAllMastered }).subtitle;
  // One example for each kind of practice that has its own wording; the empty object stands for
  // all others.
  const practices = [{}, { source: 'mistake-book' }, { source: 'review-book' }, { summarySource: 'word-learn' }];
  const sentences = [true, false].flatMap((isPassed) => practices.map((params) => said(params, isPassed)));
  // Four kinds, passed or not, make eight sentences, and the one for everything mastered is the
  // ninth. A set drops repeats, so two kinds sharing a sentence would lower the size.
  expect(new Set([...sentences, said({}, true, true)]).size).toBe(9);
  // A source without wording of its own falls back to the general sentence.
  expect(said({ source: 'favorite-book' }, true)).toBe(said({}, true));
});
