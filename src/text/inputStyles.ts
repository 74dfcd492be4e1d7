/*
 * Maps a stored input style to a look, and the look with its state to colours and a frame. The
 * palette merges the theme's line colours with those for an active or inactive input, and both the
 * glass fill and the frame take their colours from it. The frame settles size, border and shadow,
 * while the gradient is built separately.
 */
import type { ViewStyle } from 'react-native';
import type { BookSettings } from '@/app/settings/learnSettings';
import { IDLE_INPUT_SHADOW, wordInputColors } from './colors';

// The styles of input for a dictated word that learners can choose from.

export const WORD_INPUT_STYLE_OPTIONS = [
  { value: 'default', label: '默认', type: 'default' },
  { value: 'glass', label: '玻璃', type: 'glass' },
  { value: 'bracket', label: '括号', type: 'bracket' },
  { value: 'dash', label: '虚线', type: 'dash' },
  { value: 'dot', label: '点线', type: 'dot' },
] as const satisfies readonly { value: BookSettings['wordInputStyle']; label: string; type: string }[];

export type WordInputStyleType = (typeof WORD_INPUT_STYLE_OPTIONS)[number]['type'];

export const WORD_INPUT_STYLE_PREVIEW_LINE_GAP = 7;

/**
 * Compares without trimming or changing case, so a value that isn't exactly in the list is shown
 * as the default.
 */
export const resolveWordInputStyleType = (value?: unknown): WordInputStyleType =>
  WORD_INPUT_STYLE_OPTIONS.find((option) => option.value === value)?.type ?? 'default';

export type WordInputState = { type: WordInputStyleType; isActive: boolean; isDarkMode: boolean };

export function getWordInputStylePalette({ type, isActive, isDarkMode }: WordInputState) {
  const { lines, active, inactive } = wordInputColors[isDarkMode ? 'dark' : 'light'];
  // Where keys meet, the later spread wins. The activeColor from lines is there for an inactive
  // input too, while lineColor is the one that follows the state.
  return {
    type,
    ...lines,
    ...(isActive ? active : inactive),
    lineColor: isActive ? lines.activeColor : lines.inactiveColor,
    ...(isActive
      ? { shadowColor: lines.activeColor, shadowOpacity: 0.18, shadowRadius: 20, elevation: 3 }
      : { shadowColor: IDLE_INPUT_SHADOW, shadowOpacity: 0.06, shadowRadius: 12, elevation: 1 }),
  };
}

type FrameOptions = WordInputState & {
  /** Null means no minimum width: the text decides. */
  minWidth?: number | null;
  /**
   * Null leaves the height out, and undefined takes the default of 58.
   */
  height?: number | null;
  /** Replaces the palette's colour. */
  borderColor?: string;
};

export const getWordInputGlassFill = (state: WordInputState): ViewStyle => ({
  backgroundImage: `linear-gradient(to bottom right, ${getWordInputStylePalette(state).glassGradientColors.join(', ')})`,
});

/** An input of the style "glass" also needs `getWordInputGlassFill`. */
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
    // The sides use lineColor, so they change with the state unless the caller gives a colour.
    case 'bracket':
      return {
        ...base,
        borderLeftWidth: 2,
        borderRightWidth: 2,
        borderColor: borderColor || palette.lineColor,
        borderRadius: 8,
        backgroundColor: palette.bracketBackgroundColor,
      };
    // The looks default, dash and dot get no border here, so borderColor has no effect on them.
    default:
      return { ...base, paddingTop: 8 };
  }
}
