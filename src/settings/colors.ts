/*
 * Gathers the colours of the settings screens: fixed constants, and a hook for those that follow
 * the theme.
 */
import { pair } from '@/app/theme/pairs';
import { roles } from '@/app/theme/roles';
import { themedColors } from '@/app/theme/themedColors';

export const CONTACT_VEIL = 'rgba(17, 24, 39, 0.45)';

export const SYNC_ACTIONS = { upload: '#A21CAF', download: '#1D4ED8', both: '#15803D' };

/**
 * The component picks light or dark itself; ink serves both.
 */
export const CHANGE_TYPES = {
  feature: { light: '#EEF2FF', dark: '#252A45', ink: '#4F46E5' },
  improvement: { light: '#ECFDF5', dark: '#19352E', ink: '#10B981' },
  fix: { light: '#FFF7ED', dark: '#3B2B1D', ink: '#F97316' },
};

export const CURRENT_RELEASE = { mark: '#7C5CFC', badgeMark: '#6366F1' };
/**
 * The latest card's shadow is stronger, 0.14 against 0.05, which lifts it above the older ones.
 */
export const RELEASE_SHADOWS = { latest: 'rgba(109, 74, 255, 0.14)', older: 'rgba(17, 24, 39, 0.05)' };

/**
 * Being a hook, it has to be called while a component renders.
 */
export const useSettingsColors = themedColors({
  contact: { sign: roles.text, mainSign: pair('#4F46E5', '#A5B4FC') },
  mainContact: {
    backgroundColor: pair('#EEF2FF', 'rgba(79, 70, 229, 0.18)'),
    borderColor: pair('#C7D2FE', 'rgba(129, 140, 248, 0.38)'),
  },
  releases: {
    heading: pair('#6D4AFF', '#C4B5FD'),
    sign: pair('#F1F2F6', '#27283B'),
    line: pair('#E9E9EE', '#374151'),
    latestLine: pair('#D8D9FF', '#4F46E5'),
    badge: pair('#EEF2FF', '#312E81'),
    onBadge: pair('#4F46E5', '#C7D2FE'),
  },
});
