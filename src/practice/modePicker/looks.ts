/*
 * Turns a card, split method or section, together with the current theme, into the colours to draw
 * it with. The functions keep no state, so callers pass `dark` each time.
 */
import { roles } from '@/app/theme/roles';
import { methodTones, sectionTones } from './colors';
import { type ModePicker } from './useModePicker';
import type { PracticeCard, SectionKey, SplitMethod } from './modes';

/**
 * `selectedText` also serves as the icon colour in the light theme; the dark theme has a separate
 * colour for it.
 */
export const getModeIconStyle = ({ color }: PracticeCard, dark: boolean) =>
  dark
    ? { backgroundColor: color.darkIconBg, color: color.darkIconColor }
    : { backgroundColor: color.iconBg, color: color.selectedText };

/** In the light theme, texts of cards that aren't chosen are paler. */
export const getSelectableTextColor = (isChosen: boolean, color: string, dark: boolean): string =>
  dark ? color : roles[isChosen ? 'text' : 'quiet'].light;

export const getMethodTone = (method: SplitMethod, dark: boolean) => methodTones[dark ? 'dark' : 'light'][method];

export const getSectionTone = (section: SectionKey, dark: boolean) => sectionTones[dark ? 'dark' : 'light'][section];

export type PickerBodyProps = { picker: ModePicker; onOpenGuide: (method: SplitMethod) => void };
