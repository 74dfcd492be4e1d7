/*
 * Turns the result of a finished round into accuracy, stars, pass state and a closing sentence.
 */
import { clamp, wholePercent } from '@/app/values/values';
import { passPercentOf } from '@/data/courses/practiceTypes';
import { REVIEW_SENTENCES, TRY_AGAIN } from '@/study/resultTexts';

export type CompletedSource = 'mistake-book' | 'review-book' | (string & {});

const starsOf = (accuracy: number): 1 | 2 | 3 => (accuracy >= 90 ? 3 : accuracy >= 70 ? 2 : 1);

/** Items that are still to be reviewed count as wrong. */
export function completedFigures(itemCount: number, mistakeReviewCount: number) {
  // Clamped, so a review count above `itemCount` gives 0 correct, not a negative number. With 20
  // items and 3 to review, 17 are correct: 85%, 2 stars.
  const correct = itemCount - clamp(mistakeReviewCount, 0, itemCount);
  // An empty round scores 0 instead of dividing by zero.
  const accuracy = itemCount ? wholePercent(correct / itemCount) : 0;
  return {
    correct,
    accuracy,
    stars: starsOf(accuracy),
    isPassed: accuracy >= passPercentOf('word'),
  };
}

/** Praise for the learner, by number of stars. */
export const ENCOURAGEMENTS = {
  3: '完美表现！你是学习之星！',
  2: '继续保持，你做得很棒！',
  1: '多练习几次，你会越来越好！',
};

const SUBTITLE = { passed: '你完成了今天的学习任务', failed: TRY_AGAIN };

/**
 * A source without sentences of its own in `REVIEW_SENTENCES` gets the general `SUBTITLE`.
 */
export const subtitleOf = (source: CompletedSource | undefined, isPassed: boolean): string =>
  (REVIEW_SENTENCES.get(source ?? '') ?? SUBTITLE)[isPassed ? 'passed' : 'failed'];
