import {
  asRecord,
  clamp,
  firstNonEmpty,
  isRecord,
  type JsonRecord,
  toCount,
  toText,
  wholePercent,
} from '@/app/values/values';
import { passPercentOf } from '@/data/courses/practiceTypes';
import {
  findProgressIndex,
  normalizeProgressType,
  type ProgressItem,
  type ProgressType,
  progressPlace,
} from '@/data/courses/progressRecords';
import { recordsOf, sumRecords } from '@/study/records';
import { GAUGES } from './colors';

// Computes what the result page shows, from the route's parameters and the learner's progress.

export type Result = {
  isWordPractice: boolean;
  source: string;
  coursePackId: string;
  courseId: string;
  isSentenceMode: boolean;
  /** After word cards, the result page's back button opens this pack. */
  backPackId: string;
  nextCourseId: string;
  nextCoursePracticeMode: string;
  /** The parameters with which the practice was opened. */
  origin: JsonRecord;
};

export function readResult(params: JsonRecord): Result {
  // These parameters would start the walkman when the learner practises again.
  const { autoStartWalkman: _words, autoPlayWalkman: _text, ...origin } = asRecord(params.originRouteParams);
  return {
    isWordPractice: params.summarySource === 'word-learn',
    source: toText(params.source),
    coursePackId: firstNonEmpty(params.coursePackId, origin.coursePackId),
    courseId: firstNonEmpty(params.courseId, origin.courseId),
    isSentenceMode: params.isSentenceMode === true,
    backPackId: toText(params.backPackId),
    nextCourseId: toText(params.nextCourseId),
    nextCoursePracticeMode: toText(params.nextCoursePracticeMode),
    origin,
  };
}

type Counts = { totalCount: number; correctCount: number; seconds: number; accuracyRate: number | null };

const toSafeInt = (value: unknown, fallback: number): number =>
  Number.isFinite(Number(value ?? Number.NaN)) ? toCount(value) : fallback;

const practiceOf = (params: JsonRecord): ProgressType =>
  normalizeProgressType(firstNonEmpty(params.progressType, params.mode));

/** Counts the saved answers. If a restart of the practice has deleted them, those passed to the result page count. */
function countAnswers(result: Result, params: JsonRecord, progress: readonly ProgressItem[]): Counts | null {
  // Word cards pass their own counts to this page, since the saved answers can include those of other ways to practise.
  if (result.isWordPractice) return null;
  const practice = practiceOf(params);
  const place = progressPlace(result.coursePackId, result.courseId, practice);
  const filed = place && progress[findProgressIndex(progress, place)]?.completedQuestions;
  const given = isRecord(params.completedQuestions) ? params.completedQuestions : {};
  const answers = recordsOf(filed && Object.keys(filed).length ? filed : (given as ProgressItem['completedQuestions']));
  const sums = sumRecords(answers, practice);
  return sums.totalCount ? sums : null;
}

function countGiven(params: JsonRecord): Counts {
  const totalCount = toCount(params.totalCount);
  const mistakes = toSafeInt(params.mistakeCount, totalCount);
  const correctCount = toSafeInt(params.correctCount, Math.max(0, totalCount - mistakes));
  return {
    totalCount,
    correctCount: totalCount ? Math.min(correctCount, totalCount) : correctCount,
    seconds: 0,
    accuracyRate: null,
  };
}

export const MOST_STARS = 5;

export type Figures = {
  totalCount: number;
  correctCount: number;
  seconds: number;
  /** In percent, rounded. */
  accuracy: number;
  stars: number;
  isPassed: boolean;
  /** All remaining words were marked as mastered, so the lesson ended without an answer. */
  isAllMastered: boolean;
};

export function figuresOf(params: JsonRecord, progress: readonly ProgressItem[]): Figures {
  const counts = countAnswers(readResult(params), params, progress) ?? countGiven(params);
  const { totalCount, correctCount } = counts;
  const given = params.summaryAccuracyRate;
  const rate =
    typeof given === 'number' && Number.isFinite(given)
      ? clamp(given, 0, 1)
      : (counts.accuracyRate ?? (totalCount ? correctCount / totalCount : 0));
  const accuracy = wholePercent(rate);
  const isAllMastered = params.summarySource === 'lesson' && params.totalCount === 0 && !totalCount;
  return {
    totalCount,
    correctCount,
    seconds: Math.max(counts.seconds, toCount(params.learnDurationSeconds)),
    accuracy,
    stars: totalCount
      ? clamp(Math.round((accuracy * MOST_STARS) / 100), 1, MOST_STARS)
      : isAllMastered
        ? MOST_STARS
        : 0,
    isPassed: isAllMastered || accuracy >= passPercentOf(practiceOf(params)),
    isAllMastered,
  };
}

/** For example "45秒", "2分5秒" or "2分钟". */
export function formatDuration(seconds: number): string {
  const total = Math.max(0, Math.round(seconds));
  const [minutes, rest] = [Math.floor(total / 60), total % 60];
  if (!minutes) return `${rest}秒`;
  return rest ? `${minutes}分${rest}秒` : `${minutes}分钟`;
}

export const FULL_RING_SECONDS = 1200;
export const HALF_RING_SECONDS = 300;

/** How full the ring is: the first 5 minutes fill one half, the next 15 the other. */
export function durationFill(seconds: number): number {
  const studied = clamp(seconds, 0, FULL_RING_SECONDS);
  return studied <= HALF_RING_SECONDS
    ? studied / HALF_RING_SECONDS / 2
    : 0.5 + (studied - HALF_RING_SECONDS) / (FULL_RING_SECONDS - HALF_RING_SECONDS) / 2;
}

export type GaugeItem = {
  key: 'accuracy' | 'duration' | 'score';
  label: string;
  value: number;
  max: number;
  color: string;
  format(value: number): string;
  /** The ring shows `gaugeValue` out of `gaugeMax`, if given, otherwise `value` out of `max`. */
  gaugeValue?: number;
  gaugeMax?: number;
  displayText?: string;
};

export const gaugesOf = ({ accuracy, seconds, correctCount, totalCount, isAllMastered }: Figures): GaugeItem[] => [
  {
    key: 'accuracy',
    label: '正确率',
    value: accuracy,
    max: 100,
    color: GAUGES.accuracy,
    format: (value) => (isAllMastered ? '–' : `${Math.round(value)}%`),
  },
  {
    key: 'duration',
    label: '用时',
    value: seconds,
    max: FULL_RING_SECONDS,
    color: GAUGES.duration,
    format: formatDuration,
    gaugeValue: durationFill(seconds) * FULL_RING_SECONDS,
    gaugeMax: FULL_RING_SECONDS,
    displayText: formatDuration(seconds),
  },
  {
    key: 'score',
    label: '正确/总题',
    value: correctCount,
    max: Math.max(totalCount, 1),
    color: GAUGES.score,
    format: (value) => (isAllMastered ? '–' : `${Math.round(value)}/${totalCount}`),
  },
];

export function gaugeFill({ value, max, gaugeValue = value, gaugeMax = max }: GaugeItem): number {
  return gaugeMax > 0 ? clamp(gaugeValue / gaugeMax, 0, 1) : 0;
}
