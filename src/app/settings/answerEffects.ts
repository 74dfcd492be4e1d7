import { toText } from '@/app/values/values';
import { COMPLETION_BADGES } from './colors';

/** The badges that learners can choose for a lesson's end, in the order of the settings. */
export const ANSWER_COMPLETION_EFFECT_STYLE_OPTIONS = [
  { value: 'default', label: '默认', nativeBadge: '✨', ...COMPLETION_BADGES.default },
  { value: 'confettiTube', label: '礼筒', nativeBadge: '🎉', ...COMPLETION_BADGES.confettiTube },
  { value: 'trophyCup', label: '奖杯', nativeBadge: '🏆', ...COMPLETION_BADGES.trophyCup },
] as const;

export const getAnswerCompletionEffectStyleOption = (style: unknown) =>
  ANSWER_COMPLETION_EFFECT_STYLE_OPTIONS.find(({ value }) => value === toText(style)) ??
  ANSWER_COMPLETION_EFFECT_STYLE_OPTIONS[0];
