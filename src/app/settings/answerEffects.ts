import { toText } from '@/app/values/values';
import { COMPLETION_BADGES } from './colors';

/** Stored with the settings, but no page shows these effects yet. */
const ANSWER_CORRECT_EFFECT_STYLE_OPTIONS = [
  { value: 'default', label: '默认' },
  { value: 'ribbon', label: '散花' },
  { value: 'star', label: '彩带' },
] as const;

/** The badges that learners can choose for a lesson's end, in the order of the settings. */
export const ANSWER_COMPLETION_EFFECT_STYLE_OPTIONS = [
  { value: 'default', label: '默认', nativeBadge: '✨', ...COMPLETION_BADGES.default },
  { value: 'confettiTube', label: '礼筒', nativeBadge: '🎉', ...COMPLETION_BADGES.confettiTube },
  { value: 'trophyCup', label: '奖杯', nativeBadge: '🏆', ...COMPLETION_BADGES.trophyCup },
] as const;

const getAnswerCorrectEffectStyleOption = (style: unknown) =>
  ANSWER_CORRECT_EFFECT_STYLE_OPTIONS.find(({ value }) => value === toText(style)) ??
  ANSWER_CORRECT_EFFECT_STYLE_OPTIONS[0];
export const normalizeAnswerCorrectEffectStyle = (style: unknown) => getAnswerCorrectEffectStyleOption(style).value;

export const getAnswerCompletionEffectStyleOption = (style: unknown) =>
  ANSWER_COMPLETION_EFFECT_STYLE_OPTIONS.find(({ value }) => value === toText(style)) ??
  ANSWER_COMPLETION_EFFECT_STYLE_OPTIONS[0];
export const normalizeAnswerCompletionEffectStyle = (style: unknown) =>
  getAnswerCompletionEffectStyleOption(style).value;
