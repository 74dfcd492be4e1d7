import { NATIVE_FONT_FAMILIES } from './fonts';
import { readNumber, roundHalfUp } from './rounding';

// The handwriting font's letters are taller than a line, and need a higher box.

type FontStyle = { fontFamily?: unknown } | null | undefined;

export const isHandwritingWordFontStyle = (style?: FontStyle): boolean =>
  style?.fontFamily === NATIVE_FONT_FAMILIES.HENGSHUI;

const FAMILY = NATIVE_FONT_FAMILIES.HENGSHUI.replace('-Regular', '');

/** Ignores spaces, since CSS can write the font's name as "Edu TAS Beginner". */
export const isHandwritingFontFamilyStyle = (style?: FontStyle): boolean =>
  typeof style?.fontFamily === 'string' && style.fontFamily.replaceAll(' ', '').includes(FAMILY);

export function getHandwritingTextLineBoxStyle(style: FontStyle, fontSize: unknown) {
  const size = readNumber(fontSize);
  if (!isHandwritingFontFamilyStyle(style) || !Number.isFinite(size) || size <= 0) return null;
  return {
    lineHeight: roundHalfUp(size * 1.65),
    paddingTop: Math.max(2, roundHalfUp(size * 0.06)),
    paddingBottom: Math.max(5, roundHalfUp(size * 0.26)),
    overflow: 'visible',
  } as const;
}
