import { clamp, wholePercent } from '@/app/values/values';

export type CompletedSource = 'mistake-book' | 'review-book' | (string & {});

/** What a finished lesson sums up to, from its items and those that are still to be reviewed. */
export function completedFigures(itemCount: number, mistakeReviewCount: number) {
  const correct = itemCount - clamp(mistakeReviewCount, 0, itemCount);
  const accuracy = itemCount ? wholePercent(correct / itemCount) : 0;
  return { correct, accuracy, stars: accuracy >= 90 ? 3 : accuracy >= 70 ? 2 : 1, isPassed: accuracy >= 60 };
}

export const encouragement = (accuracy: number): string =>
  accuracy >= 90
    ? '完美表现！你是学习之星！'
    : accuracy >= 70
      ? '继续保持，你做得很棒！'
      : '多练习几次，你会越来越好！';

const SUBTITLES = new Map([
  ['mistake-book', { passed: '错题复习完成，继续保持！', failed: '错题还需要多练习几次哦' }],
  ['review-book', { passed: '复习任务完成，记忆更牢固！', failed: '复习需要反复巩固，再来一次' }],
]);
const SUBTITLE = { passed: '你完成了今天的学习任务', failed: '学习贵在坚持，再来一次会更好' };

export const subtitleOf = (source: CompletedSource | undefined, isPassed: boolean): string =>
  (SUBTITLES.get(source ?? '') ?? SUBTITLE)[isPassed ? 'passed' : 'failed'];
