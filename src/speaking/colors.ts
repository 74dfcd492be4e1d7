/*
 * Holds the colours for recording and for its results. Some are single values for both modes; the
 * others are pairs, with the light value first and the dark one second. `useSpeakingColors` and
 * `tierColors` are built from such pairs, the latter once for each of three tiers, while `METRICS`
 * looks the same in both modes.
 */
import { pair, variantsOf } from '@/app/theme/pairs';
import { roles } from '@/app/theme/roles';
import { themedColors } from '@/app/theme/themedColors';

/** Colours of the button under a sentence. */
export const PROMPT = {
  /** Roughly the button's colour in light mode, from which a readable text colour is computed. */
  lightGround: '#E9E0FD',
  dark: {
    text: '#C89BFF',
    icon: '#C185FF',
    border: 'rgba(177, 128, 255, 0.72)',
    background: 'rgba(6, 10, 18, 0.98)',
    well: 'rgba(42, 23, 73, 0.58)',
  },
};
/**
 * One value for both modes. At 0.42 it hides less of what lies beneath it than `resultVeil`, which
 * has 0.6 in light mode and 0.74 in dark mode.
 */
export const RECORDING_VEIL = 'rgba(2, 6, 23, 0.42)';

/**
 * The light accent follows a change of `roles.mainText`, while its dark partner is fixed here and
 * has to be adjusted by hand.
 */
export const useSpeakingColors = themedColors({
  /** In dark mode a lighter violet than elsewhere, to be readable on the result card. */
  accent: pair(roles.mainText.light, '#C4B5FD'),
  resultVeil: pair('rgba(0, 0, 0, 0.6)', 'rgba(0, 0, 0, 0.74)'),
  resultBorder: pair('rgba(255,255,255,0.9)', 'rgba(148,163,184,0.28)'),
  metricTrack: pair('rgba(100,116,139,0.14)', 'rgba(148,163,184,0.22)'),
});

/** Background of the button that plays the learner's own recording. */
export const REPLAY = { playing: 'rgba(104,78,255,0.14)', pressed: 'rgba(104,78,255,0.10)' };
/**
 * One translucent value for both modes: at 0.12 most of what lies beneath shows through.
 */
export const PRESSED_KEY_HINT = 'rgba(124,58,237,0.12)';

/**
 * The tiers share their keys except `cardGradientColors`, which only `high` has, so a reader of it
 * must cope with its absence. In light mode `low` and `mid` have the same surfaces, such as the
 * card's #F8F6FE, and differ only from `ringColor` downwards; a change to one light surface
 * usually belongs in both. In a gradient's pair each side is a whole list of colours.
 */
export const tierColors = variantsOf({
  low: {
    cardBaseColor: pair('#F8F6FE', '#1C2131'),
    panelBaseColor: pair('#FFFFFF', 'rgba(32,37,56,0.9)'),
    panelOverlayColor: pair('rgba(255,255,255,0.32)', 'rgba(118,133,194,0.16)'),
    metricRowColor: pair('rgba(255,255,255,0.44)', 'rgba(37,43,66,0.9)'),
    metricRowBorderColor: pair('rgba(255,255,255,0.72)', 'rgba(111,127,185,0.5)'),
    waveCardColor: pair('#FBF9FE', 'rgba(35,41,62,0.9)'),
    waveCardBorderColor: pair('#FEFDFF', 'rgba(103,118,173,0.46)'),
    waveCardGradientColors: pair(['#F6F6FE', '#FCFAFE'], ['rgba(89,102,151,0.4)', 'rgba(45,52,79,0.34)']),
    ringColor: pair('#9596B0', '#B6B9D6'),
    decoColor: pair('#9596B0', '#C4CCE8'),
    innerHaloColor: pair('rgba(149,150,176,0.28)', 'rgba(165,177,222,0.24)'),
    progressGlowColor: pair('rgba(149,150,176,0.3)', 'rgba(169,181,228,0.28)'),
    trackStrokeColor: pair('#9596B0', 'rgba(194,201,233,0.56)'),
  },
  mid: {
    cardBaseColor: pair('#F8F6FE', '#1E2234'),
    panelBaseColor: pair('#FFFFFF', 'rgba(33,38,58,0.9)'),
    panelOverlayColor: pair('rgba(255,255,255,0.32)', 'rgba(132,118,68,0.12)'),
    metricRowColor: pair('rgba(255,255,255,0.44)', 'rgba(41,46,69,0.9)'),
    metricRowBorderColor: pair('rgba(255,255,255,0.72)', 'rgba(127,134,170,0.48)'),
    waveCardColor: pair('#FBF9FE', 'rgba(39,44,67,0.9)'),
    waveCardBorderColor: pair('#FEFDFF', 'rgba(114,121,160,0.44)'),
    waveCardGradientColors: pair(['#F6F6FE', '#FCFAFE'], ['rgba(113,102,65,0.32)', 'rgba(49,56,84,0.32)']),
    ringColor: pair('#FDC70F', '#F7C93B'),
    decoColor: pair('#FDD621', '#F8D858'),
    innerHaloColor: pair('rgba(253,214,33,0.24)', 'rgba(246,213,97,0.24)'),
    progressGlowColor: pair('rgba(245,158,11,0.3)', 'rgba(245,190,82,0.26)'),
    trackStrokeColor: pair('#FDD621', 'rgba(255,226,123,0.56)'),
  },
  high: {
    cardBaseColor: pair('#FFFFFF', '#1A2032'),
    cardGradientColors: pair(
      ['rgba(232,225,255,1)', 'rgba(246,245,255,1)', 'rgba(237,236,255,1)'],
      ['rgba(84,71,140,0.62)', 'rgba(48,56,88,0.68)', 'rgba(36,43,68,0.74)'],
    ),
    panelBaseColor: pair('rgba(255,255,255,0.3)', 'rgba(31,36,57,0.9)'),
    panelOverlayColor: pair('rgba(255,255,255,0.32)', 'rgba(141,124,219,0.15)'),
    metricRowColor: pair('rgba(255,255,255,0.44)', 'rgba(38,44,68,0.9)'),
    metricRowBorderColor: pair('rgba(255,255,255,0.72)', 'rgba(114,129,188,0.5)'),
    waveCardColor: pair('rgba(255,255,255,0.38)', 'rgba(37,43,66,0.9)'),
    waveCardBorderColor: pair('rgba(255,255,255,0.82)', 'rgba(112,126,183,0.52)'),
    waveCardGradientColors: pair(
      ['rgba(237,240,255,0.34)', 'rgba(255,255,255,0.22)'],
      ['rgba(129,118,221,0.34)', 'rgba(58,66,103,0.34)'],
    ),
    ringColor: pair('#FD8217', '#FF9A42'),
    decoColor: pair('#F59E0B', '#FDBA46'),
    innerHaloColor: pair('rgba(253,130,23,0.28)', 'rgba(255,154,66,0.24)'),
    progressGlowColor: pair('rgba(245,158,11,0.3)', 'rgba(255,178,88,0.27)'),
    trackStrokeColor: pair('rgba(220,238,255,0.75)', 'rgba(173,191,247,0.58)'),
  },
});

/**
 * Each gradient ends in the metric's own `color`, so both have to be changed together. The icon's
 * tints repeat the gradient's colours in decimal: rgba(140,235,255) is #8CEBFF, for example. `as
 * const` keeps the exact strings as types and makes the lists readonly.
 */
export const METRICS = {
  accuracy: {
    color: '#27D5BF',
    gradientColors: ['#90F8DB', '#27D5BF'],
    iconBg: 'rgba(39,213,191,0.18)',
    iconBorder: 'rgba(144,248,219,0.25)',
  },
  fluency: {
    color: '#248CFF',
    gradientColors: ['#8CEBFF', '#248CFF'],
    iconBg: 'rgba(140,235,255,0.25)',
    iconBorder: 'rgba(140,235,255,0.4)',
  },
  completeness: {
    color: '#8957E8',
    gradientColors: ['#C7A6FF', '#8957E8'],
    iconBg: 'rgba(199,166,255,0.25)',
    iconBorder: 'rgba(199,166,255,0.4)',
  },
} as const;
