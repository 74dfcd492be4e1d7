import type { ViewStyle } from 'react-native';

// The looks of the input that takes a dictated word.

export const WORD_INPUT_STYLE_OPTIONS = [
  { value: 'default', label: '默认', type: 'default' },
  { value: 'glass', label: '玻璃', type: 'glass' },
  { value: 'bracket', label: '括号', type: 'bracket' },
  { value: 'dash', label: '虚线', type: 'dash' },
  { value: 'dot', label: '点线', type: 'dot' },
] as const;

export type WordInputStyleType = (typeof WORD_INPUT_STYLE_OPTIONS)[number]['type'];

/** Space between a previewed text and its underline. */
export const WORD_INPUT_STYLE_PREVIEW_LINE_GAP = 7;

export const resolveWordInputStyleType = (value?: unknown): WordInputStyleType =>
  WORD_INPUT_STYLE_OPTIONS.find((option) => option.value === value)?.type ?? 'default';

const LINE_COLOURS = {
  light: { activeColor: '#6267c8', inactiveColor: 'rgba(71,85,105,0.42)' },
  dark: { activeColor: '#9da3e6', inactiveColor: 'rgba(148,163,184,0.62)' },
};

const LOOKS = {
  active: {
    light: {
      textColor: '#4f54b5',
      glassGradientColors: ['rgba(255,255,255,1)', 'rgba(98,103,200,0.10)', 'rgba(240,243,255,0.86)'],
      glassBorderColor: 'rgba(86,91,184,0.40)',
      bracketBackgroundColor: 'rgba(98,103,200,0.06)',
    },
    dark: {
      textColor: '#eef1ff',
      glassGradientColors: ['rgba(255,255,255,0.16)', 'rgba(157,163,230,0.18)', 'rgba(255,255,255,0.045)'],
      glassBorderColor: 'rgba(157,163,230,0.70)',
      bracketBackgroundColor: 'rgba(157,163,230,0.10)',
    },
  },
  inactive: {
    light: {
      textColor: 'transparent',
      glassGradientColors: ['rgba(255,255,255,0.98)', 'rgba(255,255,255,0.94)', 'rgba(240,243,255,0.82)'],
      glassBorderColor: 'rgba(86,91,184,0.18)',
      bracketBackgroundColor: 'transparent',
    },
    dark: {
      textColor: 'transparent',
      glassGradientColors: ['rgba(255,255,255,0.12)', 'rgba(157,163,230,0.13)', 'rgba(255,255,255,0.035)'],
      glassBorderColor: 'rgba(157,163,230,0.28)',
      bracketBackgroundColor: 'transparent',
    },
  },
} as const;

export type WordInputState = { type: WordInputStyleType; isActive: boolean; isDarkMode: boolean };

export function getWordInputStylePalette({ type, isActive, isDarkMode }: WordInputState) {
  const mode = isDarkMode ? 'dark' : 'light';
  const lines = LINE_COLOURS[mode];
  return {
    type,
    ...lines,
    ...LOOKS[isActive ? 'active' : 'inactive'][mode],
    lineColor: isActive ? lines.activeColor : lines.inactiveColor,
    ...(isActive
      ? { shadowColor: lines.activeColor, shadowOpacity: 0.18, shadowRadius: 20, elevation: 3 }
      : { shadowColor: '#000', shadowOpacity: 0.06, shadowRadius: 12, elevation: 1 }),
  };
}

type FrameOptions = WordInputState & {
  /** Null leaves the field out, so that the text decides. */
  minWidth?: number | null;
  height?: number | null;
  /** Takes the place of the palette's colour. */
  borderColor?: string;
};

/** The filling of a glass input, from its top left corner to the bottom right one. */
export const getWordInputGlassFill = (state: WordInputState): ViewStyle => ({
  backgroundImage: `linear-gradient(to bottom right, ${getWordInputStylePalette(state).glassGradientColors.join(', ')})`,
});

/** The box around an input's text; a glass one wants its filling besides. */
export function getWordInputStyleFrameStyle({
  minWidth = 138,
  height = 58,
  borderColor,
  ...state
}: FrameOptions): ViewStyle {
  const palette = getWordInputStylePalette(state);
  const base: ViewStyle = {
    ...(minWidth !== null && { minWidth }),
    ...(height !== null && { height }),
    alignItems: 'center',
    justifyContent: 'center',
  };
  switch (state.type) {
    case 'glass':
      return {
        ...base,
        borderRadius: 11,
        borderWidth: 1,
        borderColor: borderColor || palette.glassBorderColor,
        shadowColor: palette.shadowColor,
        shadowOffset: { width: 0, height: 8 },
        shadowOpacity: palette.shadowOpacity,
        shadowRadius: palette.shadowRadius,
        elevation: palette.elevation,
      };
    case 'bracket':
      return {
        ...base,
        borderLeftWidth: 2,
        borderRightWidth: 2,
        borderColor: borderColor || palette.lineColor,
        borderRadius: 8,
        backgroundColor: palette.bracketBackgroundColor,
      };
    default:
      return { ...base, paddingTop: 8 };
  }
}
