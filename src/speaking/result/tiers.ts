import type { ImageSourcePropType } from 'react-native';
import greatJob from '../../../assets/images/speaking_result_badge_great_job.png';
import keepTrying from '../../../assets/images/speaking_result_badge_keep_trying.png';
import perfect from '../../../assets/images/speaking_result_badge_perfect.png';
import { PASS_MARK } from '../score';

// How a score looks: three tiers, each in a light and a dark dress.

type ScoreTierKey = 'high' | 'mid' | 'low';

const getScoreTierKey = (total: number): ScoreTierKey => (total >= 90 ? 'high' : total >= PASS_MARK ? 'mid' : 'low');

type Gradient = readonly [string, string, ...string[]];

/** Circles in units of the ring's own drawing, which is 130 wide. */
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
  /** Over the base, from top to bottom. */
  cardGradientColors: Gradient | null;
  panelBaseColor: string;
  panelOverlayColor: string;
  metricRowColor: string;
  metricRowBorderColor: string;
  waveCardColor: string;
  waveCardBorderColor: string;
  waveCardGradientColors: Gradient;
};

export const CARD_GRADIENT_LOCATIONS = [0.01, 0.57, 1] as const;

const thinTrack = {
  innerSize: 107.14,
  trackSize: 107.14,
  trackStrokeWidth: 1.02,
  progressSize: 118.86,
  progressStrokeWidth: 12.24,
};

const plainCard = {
  cardBaseColor: '#F8F6FE',
  cardGradientColors: null,
  panelBaseColor: '#FFFFFF',
  panelOverlayColor: 'rgba(255,255,255,0.32)',
  metricRowColor: 'rgba(255,255,255,0.44)',
  metricRowBorderColor: 'rgba(255,255,255,0.72)',
  waveCardColor: '#FBF9FE',
  waveCardBorderColor: '#FEFDFF',
  waveCardGradientColors: ['#F6F6FE', '#FCFAFE'],
} as const;

const light: Record<ScoreTierKey, ScoreTier> = {
  low: {
    ...plainCard,
    ...thinTrack,
    key: 'low',
    badge: keepTrying,
    ringColor: '#9596B0',
    decoColor: '#9596B0',
    innerHaloColor: 'rgba(149,150,176,0.28)',
    progressGlowColor: 'rgba(149,150,176,0.3)',
    trackStrokeColor: '#9596B0',
  },
  mid: {
    ...plainCard,
    ...thinTrack,
    key: 'mid',
    badge: greatJob,
    ringColor: '#FDC70F',
    decoColor: '#FDD621',
    innerHaloColor: 'rgba(253,214,33,0.24)',
    progressGlowColor: 'rgba(245,158,11,0.3)',
    trackStrokeColor: '#FDD621',
  },
  high: {
    ...plainCard,
    key: 'high',
    badge: perfect,
    cardBaseColor: '#FFFFFF',
    cardGradientColors: ['rgba(232,225,255,1)', 'rgba(246,245,255,1)', 'rgba(237,236,255,1)'],
    panelBaseColor: 'rgba(255,255,255,0.3)',
    waveCardColor: 'rgba(255,255,255,0.38)',
    waveCardBorderColor: 'rgba(255,255,255,0.82)',
    waveCardGradientColors: ['rgba(237,240,255,0.34)', 'rgba(255,255,255,0.22)'],
    ringColor: '#FD8217',
    decoColor: '#F59E0B',
    innerHaloColor: 'rgba(253,130,23,0.28)',
    progressGlowColor: 'rgba(245,158,11,0.3)',
    innerSize: 101.77,
    trackSize: 118.86,
    trackStrokeWidth: 8.91,
    trackStrokeColor: 'rgba(220,238,255,0.75)',
    progressSize: 118.86,
    progressStrokeWidth: 9.29,
  },
};

const dark: Record<ScoreTierKey, Partial<ScoreTier>> = {
  low: {
    cardBaseColor: '#1C2131',
    panelBaseColor: 'rgba(32,37,56,0.9)',
    panelOverlayColor: 'rgba(118,133,194,0.16)',
    metricRowColor: 'rgba(37,43,66,0.9)',
    metricRowBorderColor: 'rgba(111,127,185,0.5)',
    waveCardColor: 'rgba(35,41,62,0.9)',
    waveCardBorderColor: 'rgba(103,118,173,0.46)',
    waveCardGradientColors: ['rgba(89,102,151,0.4)', 'rgba(45,52,79,0.34)'],
    ringColor: '#B6B9D6',
    decoColor: '#C4CCE8',
    innerHaloColor: 'rgba(165,177,222,0.24)',
    progressGlowColor: 'rgba(169,181,228,0.28)',
    trackStrokeColor: 'rgba(194,201,233,0.56)',
  },
  mid: {
    cardBaseColor: '#1E2234',
    panelBaseColor: 'rgba(33,38,58,0.9)',
    panelOverlayColor: 'rgba(132,118,68,0.12)',
    metricRowColor: 'rgba(41,46,69,0.9)',
    metricRowBorderColor: 'rgba(127,134,170,0.48)',
    waveCardColor: 'rgba(39,44,67,0.9)',
    waveCardBorderColor: 'rgba(114,121,160,0.44)',
    waveCardGradientColors: ['rgba(113,102,65,0.32)', 'rgba(49,56,84,0.32)'],
    ringColor: '#F7C93B',
    decoColor: '#F8D858',
    innerHaloColor: 'rgba(246,213,97,0.24)',
    progressGlowColor: 'rgba(245,190,82,0.26)',
    trackStrokeColor: 'rgba(255,226,123,0.56)',
  },
  high: {
    cardBaseColor: '#1A2032',
    cardGradientColors: ['rgba(84,71,140,0.62)', 'rgba(48,56,88,0.68)', 'rgba(36,43,68,0.74)'],
    panelBaseColor: 'rgba(31,36,57,0.9)',
    panelOverlayColor: 'rgba(141,124,219,0.15)',
    metricRowColor: 'rgba(38,44,68,0.9)',
    metricRowBorderColor: 'rgba(114,129,188,0.5)',
    waveCardColor: 'rgba(37,43,66,0.9)',
    waveCardBorderColor: 'rgba(112,126,183,0.52)',
    waveCardGradientColors: ['rgba(129,118,221,0.34)', 'rgba(58,66,103,0.34)'],
    ringColor: '#FF9A42',
    decoColor: '#FDBA46',
    innerHaloColor: 'rgba(255,154,66,0.24)',
    progressGlowColor: 'rgba(255,178,88,0.27)',
    trackStrokeColor: 'rgba(173,191,247,0.58)',
  },
};

export function getScoreTierConfig(total: number, isDark: boolean): ScoreTier {
  const key = getScoreTierKey(total);
  return isDark ? { ...light[key], ...dark[key] } : light[key];
}

export const getWordScoreColor = (score: number): string =>
  score >= 80 ? '#12B883' : score >= PASS_MARK ? '#F59E0B' : '#EF4444';

export type MetricLook = {
  label: string;
  color: string;
  gradientColors: Gradient;
  iconBg: string;
  iconBorder: string;
  iconText: string;
};

/** In the order of a score's metrics. */
export const METRIC_LOOKS: readonly MetricLook[] = [
  {
    label: '标准性',
    color: '#27D5BF',
    gradientColors: ['#90F8DB', '#27D5BF'],
    iconBg: 'rgba(39,213,191,0.18)',
    iconBorder: 'rgba(144,248,219,0.25)',
    iconText: '◎',
  },
  {
    label: '流畅性',
    color: '#248CFF',
    gradientColors: ['#8CEBFF', '#248CFF'],
    iconBg: 'rgba(140,235,255,0.25)',
    iconBorder: 'rgba(140,235,255,0.4)',
    iconText: '≈',
  },
  {
    label: '完整性',
    color: '#8957E8',
    gradientColors: ['#C7A6FF', '#8957E8'],
    iconBg: 'rgba(199,166,255,0.25)',
    iconBorder: 'rgba(199,166,255,0.4)',
    iconText: '✿',
  },
];
