import { roles } from '@/app/theme/roles';

/** One colour for each kind of learner (学习身份), on cards that recommend books. */
export const IDENTITY_ACCENTS = { k12: '#7C3AED', college: '#2563EB', abroad: '#F59E0B', career: '#22C55E' } as const;
export const LIBRARY_ACCENT = roles.main.light;

/** Readable text colours, in the hue of each accent colour. */
export const ACCENT_INKS: Readonly<Record<string, { light: string; dark: string }>> = {
  [LIBRARY_ACCENT]: { light: '#6D28D9', dark: '#C4B5FD' },
  [IDENTITY_ACCENTS.k12]: { light: '#6D28D9', dark: '#C4B5FD' },
  [IDENTITY_ACCENTS.college]: { light: '#2563EB', dark: '#93C5FD' },
  [IDENTITY_ACCENTS.abroad]: { light: '#B45309', dark: '#FCD34D' },
  [IDENTITY_ACCENTS.career]: { light: '#15803D', dark: '#86EFAC' },
};
