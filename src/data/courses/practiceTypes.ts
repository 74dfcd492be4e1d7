import type { IconName } from '@/app/components/Icon';
import type { ProgressType } from './progressRecords';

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
  /** An answer less right than this counts as a mistake; 1 is all right. */
  passMark: number;
};

const blue = {
  light: { bg: 'rgba(59,130,246,0.14)', fg: '#2563eb' },
  dark: { bg: 'rgba(37,99,235,0.22)', fg: '#60a5fa' },
};
const indigo = {
  light: { bg: 'rgba(99,102,241,0.12)', fg: '#6157f4' },
  dark: { bg: 'rgba(99,102,241,0.24)', fg: '#818cf8' },
};
const rose = {
  light: { bg: 'rgba(244,63,94,0.14)', fg: '#e11d48' },
  dark: { bg: 'rgba(244,63,94,0.20)', fg: '#fb7185' },
};
const cyan = {
  light: { bg: 'rgba(6,182,212,0.14)', fg: '#0891b2' },
  dark: { bg: 'rgba(6,182,212,0.20)', fg: '#22d3ee' },
};
const green = {
  light: { bg: 'rgba(16,185,129,0.14)', fg: '#059669' },
  dark: { bg: 'rgba(16,185,129,0.20)', fg: '#34d399' },
};

export const practiceTypes: Readonly<Record<PracticeName, PracticeType>> = {
  word: { label: '学单词', icon: 'book-open-variant', tint: blue, passMark: 1 },
  learn: { label: '学习', icon: 'book-open-variant', tint: blue, passMark: 1 },
  speaking: { label: '口语', icon: 'microphone-outline', tint: rose, passMark: 0.6 },
  choose: { label: '听音选词', icon: 'view-grid-outline', tint: cyan, passMark: 1 },
  copy: { label: '抄写', icon: 'rename', tint: indigo, passMark: 1 },
  dictation: { label: '听写', icon: 'format-text', tint: indigo, passMark: 1 },
  dictation_full: { label: '整句练习', icon: 'format-text', tint: indigo, passMark: 1 },
  walkman: { label: '随身听', icon: 'headphones', tint: green, passMark: 1 },
};

export const isMistake = (type: PracticeName, accuracyRate: number): boolean =>
  accuracyRate < practiceTypes[type].passMark;
