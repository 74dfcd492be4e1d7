import type { IconName } from '@/app/components/Icon';
import { wholePercent } from '@/app/values/values';
import { PRACTICE_TINTS } from './colors';
import type { ProgressType, StoredProgressType } from './progressRecords';

// The ways to practise a lesson, with their names, icons and pass marks for all pages.

export type PracticeMode = Exclude<ProgressType, 'word'>;

/** "dictation_full" is a setting of dictation, but shown as a mode of its own. */
export type PracticeChoice = PracticeMode | 'dictation_full';

export type PracticeName = ProgressType | PracticeChoice;

type Tint = { bg: string; fg: string };

export type PracticeType = {
  label: string;
  icon: IconName;
  tint: { light: Tint; dark: Tint };
  /** From this accuracy on, an answer counts as right in history and results. */
  passMark: number;
};

export const practiceTypes: Readonly<Record<PracticeName, PracticeType>> = {
  word: { label: '学单词', icon: 'book-open-variant', tint: PRACTICE_TINTS.study, passMark: 1 },
  learn: { label: '学习', icon: 'book-open-variant', tint: PRACTICE_TINTS.study, passMark: 1 },
  speaking: { label: '口语', icon: 'microphone-outline', tint: PRACTICE_TINTS.speaking, passMark: 0.6 },
  choose: { label: '听音选词', icon: 'view-grid-outline', tint: PRACTICE_TINTS.choosing, passMark: 1 },
  copy: { label: '抄写', icon: 'rename', tint: PRACTICE_TINTS.writing, passMark: 1 },
  dictation: { label: '听写', icon: 'format-text', tint: PRACTICE_TINTS.writing, passMark: 1 },
  dictation_full: { label: '整句练习', icon: 'format-text', tint: PRACTICE_TINTS.writing, passMark: 1 },
  walkman: { label: '随身听', icon: 'headphones', tint: PRACTICE_TINTS.listening, passMark: 1 },
};

/** A later version of the app on another device can store new ways to practise. */
const UNKNOWN: PracticeType = { label: '其他练习', icon: 'rename', tint: PRACTICE_TINTS.study, passMark: 1 };

export const practiceTypeOf = (type: StoredProgressType): PracticeType =>
  Object.hasOwn(practiceTypes, type) ? practiceTypes[type as PracticeName] : UNKNOWN;

export const isMistake = (type: StoredProgressType, accuracyRate: number): boolean =>
  accuracyRate < practiceTypeOf(type).passMark;

const USUAL_PASS_PERCENT = 60;

/** The average accuracy from which a whole practice counts as passed. */
export function passPercentOf(type: StoredProgressType): number {
  const { passMark } = practiceTypeOf(type);
  return passMark < 1 ? wholePercent(passMark) : USUAL_PASS_PERCENT;
}
