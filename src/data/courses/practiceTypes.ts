import type { IconName } from '@/app/components/Icon';
import { wholePercent } from '@/app/values/values';
import { PRACTICE_TINTS } from './colors';
import type { ProgressType, StoredProgressType } from './progressRecords';

// The ways to practise a lesson: all that differs between them wherever they are shown.

/** How a lesson is practised. Words have practices of their own. */
export type PracticeMode = Exclude<ProgressType, 'word'>;

/** What learners choose from: whole sentences are dictation with a setting of its own, and look like a way to practise. */
export type PracticeChoice = PracticeMode | 'dictation_full';

/** What a learner's history and results speak of. */
export type PracticeName = ProgressType | PracticeChoice;

type Tint = { bg: string; fg: string };

export type PracticeType = {
  label: string;
  icon: IconName;
  tint: { light: Tint; dark: Tint };
  /** An answer less right than this counts as wrong in history and results; the mistake book has `countMiss`. 1 is all right. */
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

/** What a later version of the app has recorded on another device. */
const UNKNOWN: PracticeType = { label: '其他练习', icon: 'rename', tint: PRACTICE_TINTS.study, passMark: 1 };

export const practiceTypeOf = (type: StoredProgressType): PracticeType =>
  Object.hasOwn(practiceTypes, type) ? practiceTypes[type as PracticeName] : UNKNOWN;

export const isMistake = (type: StoredProgressType, accuracyRate: number): boolean =>
  accuracyRate < practiceTypeOf(type).passMark;

/** What is said then, and else, stands in `study/resultTexts.ts`. */
const WELL_DONE = 60;

/** In percent, from which mean on a whole practice has gone well: as a single answer, unless that has to be all right. */
export function passPercentOf(type: StoredProgressType): number {
  const { passMark } = practiceTypeOf(type);
  return passMark < 1 ? wholePercent(passMark) : WELL_DONE;
}
