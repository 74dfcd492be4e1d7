import { neutral } from '@/app/theme/tokens';
import { lessonColors } from './colors';

// The lesson's styles have light colours; views add the dark ones.

export const palette = lessonColors.light;

export const MONOSPACE = 'monospace';
/** Width of a letter at font size 1. */
export const MONOSPACE_WIDTH = 0.61;

export const centred = { alignItems: 'center', justifyContent: 'center' } as const;

export const row = { flexDirection: 'row', alignItems: 'center' } as const;

export const disc = (size: number) => ({ ...centred, width: size, height: size, borderRadius: size / 2 }) as const;

export const lifted = (elevation: number, shadowRadius: number, shadowOpacity = 0.16) => ({
  shadowColor: neutral.black,
  shadowOffset: { width: 0, height: Math.ceil(shadowRadius / 3) },
  shadowOpacity,
  shadowRadius,
  elevation,
});
