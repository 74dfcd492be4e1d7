/*
 * Holds the colours of the result page and of the assistant. The plain constants are the same in
 * both themes, while the two hooks choose from pairs that name the light colour first and the dark
 * one second.
 */
import { pair } from '@/app/theme/pairs';
import { answerColors, dangerColors, roles } from '@/app/theme/roles';
import { themedColors } from '@/app/theme/themedColors';

export const GAUGES = { accuracy: answerColors.results.right, duration: '#3b82f6', score: '#f59e0b' };
export const LIT_STAR = { star: '#facc15', glow: 'rgba(250, 204, 21, 0.45)' };
export const GO_ON = ['#8b5cf6', '#3b82f6'] as const;

export const useResultColors = themedColors({
  page: pair('#f9fafb', '#0a0a0f'),
  cardEdge: pair('#ececf4', '#374151'),
  sign: pair(roles.mainText.light, '#c4b5fd'),
  signGround: pair('#f3e8ff', 'rgba(139, 92, 246, 0.2)'),
  unlitStar: pair('#e5e7eb', '#374151'),
  gaugeTrack: pair('#e5e7eb', '#1f2937'),
});

export const useAssistantColors = themedColors({
  warning: pair('#C2410C', '#FDBA74'),
  failure: dangerColors.text,
});
