/*
 * Turns stored font and colour settings into styles for the main word. The font options, types and
 * lookups by name are derived from the FONTS table, so a new entry there reaches them without
 * further changes here. Settings are taken as unknown and normalized first, so a value that isn't
 * listed ends up as Roboto or the default colour.
 */
import type { BookSettings } from '@/app/settings/learnSettings';
import { toText } from '@/app/values/values';
import { wordColors } from './colors';

// Fonts and colours for the main word of a lesson card.

/** Never change a `value`, because it's stored in learners' settings. */
const FONTS = {
  ROBOTO: { value: 'roboto', label: '默认', family: 'Roboto-Regular' },
  OUTFIT: { value: 'outfit', label: '科技体', family: 'Rajdhani-Regular' },
  ROUNDED: { value: 'rounded', label: '圆润体', family: 'Fredoka-Regular' },
  SERIF: { value: 'serif', label: '衬线体', family: 'CormorantInfant-Regular' },
  HENGSHUI: { value: 'hengshui', label: '手写体', family: 'EduTASBeginner-Regular' },
  KOTTA_ONE: { value: 'kottaone', label: '斜笔书卷体', family: 'KottaOne-Regular' },
} as const;

type Fonts = typeof FONTS;
export type WordFontFamily = Fonts[keyof Fonts]['value'];

/**
 * Object.fromEntries forgets which name has which value, so the cast restores the exact strings
 * for the types.
 */
const column = <Field extends 'value' | 'family'>(field: Field) =>
  Object.fromEntries(Object.entries(FONTS).map(([name, font]) => [name, font[field]])) as {
    readonly [Name in keyof Fonts]: Fonts[Name][Field];
  };

const WORD_FONT_FAMILY_KEYS = column('value');
export const NATIVE_FONT_FAMILIES = column('family');
export const WORD_FONT_FAMILY_OPTIONS = Object.values(FONTS).map(({ value, label }) => ({ value, label }));

const fontOf = (value: unknown) => {
  // The input is lowercased but the table isn't, so each value in FONTS has to be lowercase to be
  // found.
  const key = toText(value).toLowerCase();
  return Object.values(FONTS).find((font) => font.value === key) ?? FONTS.ROBOTO;
};

export const normalizeWordFontFamily = (value?: unknown): WordFontFamily => fontOf(value).value;

export type WordFontFamilyStyle = { fontFamily: string; fontWeight: '400'; letterSpacing?: number; color?: string };

export function getWordFontFamilyStyle(value?: unknown): WordFontFamilyStyle {
  const { value: key, family } = fontOf(value);
  // Spreading false adds nothing, so the other fonts have no letterSpacing key at all.
  return { fontFamily: family, fontWeight: '400', ...(key === WORD_FONT_FAMILY_KEYS.OUTFIT && { letterSpacing: 0 }) };
}

/**
 * The satisfies clause checks the values against the settings type and still keeps them as
 * literals, which WordColor needs.
 */
export const WORD_COLOR_OPTIONS = [
  { value: 'default', label: '默认' },
  { value: 'brandPurple', label: '主题色' },
] as const satisfies readonly { value: BookSettings['wordColor']; label: string }[];

export type WordColor = (typeof WORD_COLOR_OPTIONS)[number]['value'];

export const normalizeWordColor = (value?: unknown): WordColor =>
  WORD_COLOR_OPTIONS.find((option) => option.value === toText(value))?.value ?? 'default';

export const resolveWordTextColor = (wordColor?: unknown, { isDarkMode = false } = {}): string =>
  wordColors[isDarkMode ? 'dark' : 'light'][normalizeWordColor(wordColor)];
