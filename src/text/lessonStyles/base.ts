import { neutral } from '@/app/theme/tokens';
import { lessonColors } from './colors';

// What all groups of the sheet share. The sheet keeps to the light look; views lay their dark colours over it.

export const palette = lessonColors.light;

export const MONOSPACE = 'monospace';
/** Of a letter, at a font size of 1. */
export const MONOSPACE_WIDTH = 0.61;

export const centred = { alignItems: 'center', justifyContent: 'center' } as const;

export const row = { flexDirection: 'row', alignItems: 'center' } as const;

/** A round box with its content in the middle. */
export const disc = (size: number) => ({ ...centred, width: size, height: size, borderRadius: size / 2 }) as const;

/** How far a box stands above what is behind it. */
export const lifted = (elevation: number, shadowRadius: number, shadowOpacity = 0.16) => ({
  shadowColor: neutral.black,
  shadowOffset: { width: 0, height: Math.ceil(shadowRadius / 3) },
  shadowOpacity,
  shadowRadius,
  elevation,
});
