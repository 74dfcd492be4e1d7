import { type ModePicker } from './useModePicker';
import type { PracticeCard, SectionKey, SplitMethod } from './modes';

export const getModeIconStyle = ({ color }: PracticeCard, dark: boolean) =>
  dark
    ? { backgroundColor: color.darkIconBg, color: color.darkIconColor }
    : { backgroundColor: color.iconBg, color: color.selectedText };

/** What was not chosen steps back. In the dark the texts are quiet enough. */
export const getSelectableTextColor = (isChosen: boolean, color: string, dark: boolean): string =>
  dark ? color : isChosen ? '#111827' : '#4B5563';

const METHOD_TONES = {
  light: {
    chunking: {
      iconBg: '#E0E7FF',
      iconColor: '#4F46E5',
      activeBg: '#EEF2FF',
      activeBorder: '#6366F1',
      text: '#4338CA',
    },
    skeleton: {
      iconBg: '#D1FAE5',
      iconColor: '#059669',
      activeBg: '#ECFDF5',
      activeBorder: '#10B981',
      text: '#047857',
    },
  },
  dark: {
    chunking: {
      iconBg: 'rgba(99,102,241,0.24)',
      iconColor: '#A5B4FC',
      activeBg: 'rgba(99,102,241,0.16)',
      activeBorder: '#818CF8',
      text: '#C7D2FE',
    },
    skeleton: {
      iconBg: 'rgba(16,185,129,0.22)',
      iconColor: '#6EE7B7',
      activeBg: 'rgba(16,185,129,0.14)',
      activeBorder: '#34D399',
      text: '#A7F3D0',
    },
  },
};

export const getMethodTone = (method: SplitMethod, dark: boolean) => METHOD_TONES[dark ? 'dark' : 'light'][method];

const SECTION_TONES = {
  light: {
    beginner: { bg: '#F7FEFA', selectedBg: '#F0FDF4', border: '#22C55E', title: '#15803D' },
    hero: { bg: '#FBFAFF', selectedBg: '#F5F3FF', border: '#8B5CF6', title: '#6D28D9' },
    special: { bg: '#FAFBFF', selectedBg: '#EFF6FF', border: '#3B82F6', title: '#1D4ED8' },
  },
  dark: {
    beginner: { bg: '#0F1A1C', selectedBg: 'rgba(34,197,94,0.10)', border: '#22C55E', title: '#86EFAC' },
    hero: { bg: '#12152A', selectedBg: 'rgba(139,92,246,0.12)', border: '#8B5CF6', title: '#C4B5FD' },
    special: { bg: '#0F172A', selectedBg: 'rgba(59,130,246,0.10)', border: '#3B82F6', title: '#93C5FD' },
  },
};

export const getSectionTone = (section: SectionKey, dark: boolean) => SECTION_TONES[dark ? 'dark' : 'light'][section];

/** What each body of the picker is given. */
export type PickerBodyProps = { picker: ModePicker; onOpenGuide: (method: SplitMethod) => void };
