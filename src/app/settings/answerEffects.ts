import { toText } from '@/app/values/values';
import { COMPLETION_BADGES } from './colors';

// The effects of a correct answer and of a finished lesson. The animation files belong to the product's web pages;
// the app shows the completion style as a badge, and keeps the other one as it was stored.

const ANSWER_CORRECT_EFFECT_STYLE_OPTIONS = Object.freeze([
  { value: 'default', label: '默认', webLottieUrl: '' },
  { value: 'ribbon', label: '散花', webLottieUrl: '/effects/ribbon.lottie' },
  { value: 'star', label: '彩带', webLottieUrl: '/effects/star.lottie', webAuxLottieUrl: '/effects/star-aux.lottie' },
] as const);

export const ANSWER_COMPLETION_EFFECT_STYLE_OPTIONS = Object.freeze([
  {
    value: 'default',
    label: '默认',
    webPrimaryLottieUrl: '',
    webAuxLottieUrl: '',
    nativeBadge: '✨',
    ...COMPLETION_BADGES.default,
  },
  {
    value: 'confettiTube',
    label: '礼筒',
    webPrimaryLottieUrl: '/effects/confetti-tube.lottie',
    webAuxLottieUrl: '/effects/confetti-tube-aux.lottie',
    webAuxLeftLottieUrl: '/effects/confetti-tube-left.lottie',
    webAuxRightLottieUrl: '/effects/confetti-tube-right.lottie',
    nativeBadge: '🎉',
    ...COMPLETION_BADGES.confettiTube,
  },
  {
    value: 'trophyCup',
    label: '奖杯',
    webPrimaryLottieUrl: '/effects/trophy-cup.lottie',
    webAuxLottieUrl: '/effects/trophy-cup-aux.lottie',
    nativeBadge: '🏆',
    ...COMPLETION_BADGES.trophyCup,
  },
] as const);

const optionOf = <Option extends { value: string }>(options: readonly [Option, ...Option[]], style: unknown): Option =>
  options.find(({ value }) => value === toText(style)) ?? options[0];

const getAnswerCorrectEffectStyleOption = (style: unknown) =>
  optionOf<(typeof ANSWER_CORRECT_EFFECT_STYLE_OPTIONS)[number]>(ANSWER_CORRECT_EFFECT_STYLE_OPTIONS, style);
export const normalizeAnswerCorrectEffectStyle = (style: unknown) => getAnswerCorrectEffectStyleOption(style).value;

export const getAnswerCompletionEffectStyleOption = (style: unknown) =>
  optionOf<(typeof ANSWER_COMPLETION_EFFECT_STYLE_OPTIONS)[number]>(ANSWER_COMPLETION_EFFECT_STYLE_OPTIONS, style);
export const normalizeAnswerCompletionEffectStyle = (style: unknown) =>
  getAnswerCompletionEffectStyleOption(style).value;
