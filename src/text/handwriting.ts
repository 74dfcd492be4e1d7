import { NATIVE_FONT_FAMILIES } from './fonts';
import { readNumber, roundHalfUp } from './rounding';

// The letters of the handwriting font are much taller than its line. A higher box keeps them from being cut off.

/** A single text style. Lists of styles have to be flattened first. */
type FontStyle = { fontFamily?: unknown } | null | undefined;

export const isHandwritingWordFontStyle = (style?: FontStyle): boolean =>
  style?.fontFamily === NATIVE_FONT_FAMILIES.HENGSHUI;

const FAMILY = NATIVE_FONT_FAMILIES.HENGSHUI.replace('-Regular', '');

/** Whether a style uses the handwriting font. Some styles write its name with spaces. */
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
