import { clamp, wholePercent } from '@/app/values/values';
import { passPercentOf } from '@/data/courses/practiceTypes';
import { REVIEW_SENTENCES } from '@/study/summary';

export type CompletedSource = 'mistake-book' | 'review-book' | (string & {});

/** What a finished lesson sums up to, from its items and those that are still to be reviewed. */
export function completedFigures(itemCount: number, mistakeReviewCount: number) {
  const correct = itemCount - clamp(mistakeReviewCount, 0, itemCount);
  const accuracy = itemCount ? wholePercent(correct / itemCount) : 0;
  return {
    correct,
    accuracy,
    stars: accuracy >= 90 ? 3 : accuracy >= 70 ? 2 : 1,
    isPassed: accuracy >= passPercentOf('word'),
  };
}

export const encouragement = (accuracy: number): string =>
  accuracy >= 90
    ? '完美表现！你是学习之星！'
    : accuracy >= 70
      ? '继续保持，你做得很棒！'
      : '多练习几次，你会越来越好！';

const SUBTITLE = { passed: '你完成了今天的学习任务', failed: '学习贵在坚持，再来一次会更好' };

export const subtitleOf = (source: CompletedSource | undefined, isPassed: boolean): string =>
  (REVIEW_SENTENCES.get(source ?? '') ?? SUBTITLE)[isPassed ? 'passed' : 'failed'];
