import type { ImageSourcePropType } from 'react-native';
import greatJob from '../../../assets/images/speaking_result_badge_great_job.webp';
import keepTrying from '../../../assets/images/speaking_result_badge_keep_trying.webp';
import perfect from '../../../assets/images/speaking_result_badge_perfect.webp';
import { answerColors } from '@/app/theme/roles';
import { METRICS, tierColors } from '../colors';
import { PASS_MARK } from '../score';

// Colours and pictures of a result, in three tiers of scores.

/** The least score of the highest tier. */
const PERFECT = 90;

/** Lessons need a higher score for a green word: `lesson/modes/speaking/SpokenText.tsx`. */
const GOOD_WORD = 80;

type ScoreTierKey = 'high' | 'mid' | 'low';

const getScoreTierKey = (total: number): ScoreTierKey => (total < PASS_MARK ? 'low' : total < PERFECT ? 'mid' : 'high');

type Gradient = readonly [string, string, ...string[]];

/** The ring around the score, in a drawing 130 units wide. */
export type RingLook = {
  ringColor: string;
  decoColor: string;
  innerHaloColor: string;
  progressGlowColor: string;
  trackStrokeColor: string;
  trackStrokeWidth: number;
  trackSize: number;
  innerSize: number;
  progressSize: number;
  progressStrokeWidth: number;
};

export type ScoreTier = RingLook & {
  key: ScoreTierKey;
  badge: ImageSourcePropType;
  cardBaseColor: string;
  /** Gradient over `cardBaseColor`, from top to bottom. */
  cardGradientColors?: readonly [string, string, string];
  panelBaseColor: string;
  panelOverlayColor: string;
  metricRowColor: string;
  metricRowBorderColor: string;
  waveCardColor: string;
  waveCardBorderColor: string;
  waveCardGradientColors: Gradient;
};

export const cardGradientLocations = [0.01, 0.57, 1] as const;

const thinTrack = {
  innerSize: 107.14,
  trackSize: 107.14,
  trackStrokeWidth: 1.02,
  progressSize: 118.86,
  progressStrokeWidth: 12.24,
};

const ringSizes = {
  low: thinTrack,
  mid: thinTrack,
  high: {
    innerSize: 101.77,
    trackSize: 118.86,
    trackStrokeWidth: 8.91,
    progressSize: 118.86,
    progressStrokeWidth: 9.29,
  },
};

const badges = { low: keepTrying, mid: greatJob, high: perfect };

export function getScoreTierConfig(total: number, isDark: boolean): ScoreTier {
  const key = getScoreTierKey(total);
  return { key, badge: badges[key], ...ringSizes[key], ...tierColors[isDark ? 'dark' : 'light'][key] };
}

export const getWordScoreColor = (score: number): string =>
  answerColors.spokenWords[score < PASS_MARK ? 'poor' : score < GOOD_WORD ? 'fair' : 'good'];

export type MetricLook = {
  label: string;
  color: string;
  gradientColors: Gradient;
  iconBg: string;
  iconBorder: string;
  iconText: string;
};

/** One look for each of a score's `metrics`, in their order. */
export const METRIC_LOOKS: readonly MetricLook[] = [
  { label: '标准性', iconText: '◎', ...METRICS.accuracy },
  { label: '流畅性', iconText: '≈', ...METRICS.fluency },
  { label: '完整性', iconText: '✿', ...METRICS.completeness },
];
