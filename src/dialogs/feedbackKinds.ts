/*
 * Pairs each kind of feedback with its label, its icon and the word sent for it; the table's keys
 * make up `FeedbackKind`.
 */
import type { IconName } from '@/app/components/Icon';

type Kind = { label: string; icon: IconName; sentAs: string };

/** Learners choose by `label`, the service gets `sentAs`. */
export const FEEDBACK_KINDS = {
  suggestion: { label: '建议和想法', icon: 'emoticon-happy-outline', sentAs: '建议' },
  complaint: { label: '吐槽一下下', icon: 'emoticon-sad-outline', sentAs: '吐槽' },
} as const satisfies Record<string, Kind>;

export type FeedbackKind = keyof typeof FEEDBACK_KINDS;
