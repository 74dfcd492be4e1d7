/*
 * Holds the colours of the mode picker in two forms. MODE_COLORS and TAGS are plain values: a card
 * carries both its light and its dark colours, and a tag looks the same in either theme. The other
 * tables are built from pairs; the tones are looked up first by theme and then by key, as looks.ts
 * does, while components get the last table through a hook.
 */
import { pair, variantsOf } from '@/app/theme/pairs';
import { ON_MAIN, roles } from '@/app/theme/roles';
import { themedColors } from '@/app/theme/themedColors';

export type ModeColor = { iconBg: string; selectedText: string; darkIconBg: string; darkIconColor: string };

/**
 * The dark background is the dark icon colour with an alpha byte appended: 2E is 46 of 255, about
 * 18%, so '#A78BFA' gives '#A78BFA2E'. This needs `darkIconColor` in the six-digit form; a short
 * hex or an rgba() text would give an invalid colour.
 */
const accent = (iconBg: string, selectedText: string, darkIconColor: string): ModeColor => ({
  iconBg,
  selectedText,
  darkIconBg: `${darkIconColor}2E`,
  darkIconColor,
});

export const MODE_COLORS = {
  dictation: accent('#EDE9FE', '#7C3AED', '#A78BFA'),
  copy: accent('#DCFCE7', '#15803D', '#4ADE80'),
  learn: accent('#DBEAFE', '#1D4ED8', '#60A5FA'),
  choose: accent('#FEF3C7', '#B45309', '#FBBF24'),
  speaking: accent('#FCE7F3', '#BE185D', '#F472B6'),
  walkman: accent('#CCFBF1', '#0F766E', '#2DD4BF'),
  dictation_full: accent('#E0E7FF', '#4338CA', '#818CF8'),
};

/**
 * The keys must cover every SplitMethod, since getMethodTone indexes this table with one.
 */
export const methodTones = variantsOf({
  chunking: {
    iconBg: pair('#E0E7FF', 'rgba(99,102,241,0.24)'),
    iconColor: pair('#4F46E5', '#A5B4FC'),
    activeBg: pair('#EEF2FF', 'rgba(99,102,241,0.16)'),
    activeBorder: pair('#6366F1', '#818CF8'),
    text: pair('#4338CA', '#C7D2FE'),
  },
  skeleton: {
    iconBg: pair('#D1FAE5', 'rgba(16,185,129,0.22)'),
    iconColor: pair('#059669', '#6EE7B7'),
    activeBg: pair('#ECFDF5', 'rgba(16,185,129,0.14)'),
    activeBorder: pair('#10B981', '#34D399'),
    text: pair('#047857', '#A7F3D0'),
  },
});

/**
 * The keys must match the section keys in modes.ts, because getSectionTone looks tones up by them.
 */
export const sectionTones = variantsOf({
  beginner: {
    bg: pair('#F7FEFA', '#0F1A1C'),
    selectedBg: pair('#F0FDF4', 'rgba(34,197,94,0.10)'),
    border: pair('#22C55E', '#22C55E'),
    title: pair('#15803D', '#86EFAC'),
  },
  hero: {
    bg: pair('#FBFAFF', '#12152A'),
    selectedBg: pair('#F5F3FF', 'rgba(139,92,246,0.12)'),
    border: pair('#8B5CF6', '#8B5CF6'),
    title: pair('#6D28D9', '#C4B5FD'),
  },
  special: {
    bg: pair('#FAFBFF', '#0F172A'),
    selectedBg: pair('#EFF6FF', 'rgba(59,130,246,0.10)'),
    border: pair('#3B82F6', '#3B82F6'),
    title: pair('#1D4ED8', '#93C5FD'),
  },
});

/** Colours of the badge beside a stage's title. */
export const TAGS = {
  green: { borderColor: '#86EFAC', backgroundColor: '#F0FDF4', color: '#15803D' },
  filled: { borderColor: roles.main.light, backgroundColor: roles.main.light, color: ON_MAIN },
};

export const usePickerColors = themedColors({
  chosenCard: pair('#F5F3FF', 'rgba(124,58,237,0.16)'),
  chunks: {
    who: { ground: pair('#DBEAFE', 'rgba(59,130,246,0.2)'), ink: pair('#1D4ED8', '#93C5FD') },
    does: { ground: pair('#DCFCE7', 'rgba(34,197,94,0.2)'), ink: pair('#15803D', '#86EFAC') },
    where: { ground: pair('#EDE9FE', 'rgba(139,92,246,0.2)'), ink: pair('#6D28D9', '#C4B5FD') },
  },
  /** The core words of an example sentence, and the labels with their grammatical roles. */
  core: { ink: pair('#047857', '#6EE7B7'), role: pair('#D1FAE5', 'rgba(16,185,129,0.2)') },
});
