import { pair } from '@/app/theme/pairs';
import { roles } from '@/app/theme/roles';
import { themedColors } from '@/app/theme/themedColors';

/** The dark backdrops behind a question, and over a page that is about to close. */
export const VEILS = { question: 'rgba(0, 0, 0, 0.42)', leaving: 'rgba(0, 0, 0, 0.6)' };

export const useProfileColors = themedColors({
  errorGround: pair('#FFF5F5', 'rgba(239, 83, 80, 0.12)'),
  contact: { sign: pair('#2563EB', '#60A5FA'), ground: pair('#EFF6FF', 'rgba(37, 99, 251, 0.18)') },
  passwordPage: pair('#F8F7FF', '#0F172A'),
  complaintPage: {
    page: pair('#F5F0F7', '#15121C'),
    header: pair('#7557DF', '#5E45C7'),
    ink: roles.onMain,
  },
});

export type ProfileColors = ReturnType<typeof useProfileColors>;
