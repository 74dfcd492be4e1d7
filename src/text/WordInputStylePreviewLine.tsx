import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Svg, { Line } from 'react-native-svg';
import { ownColors } from '@/platform/ownColors';
import { getWordInputStylePalette, type WordInputState } from './inputStyles';

type WordInputStylePreviewLineProps = WordInputState & {
  /** Replaces the palette's colour. */
  color?: string;
  style?: StyleProp<ViewStyle>;
  /** Width of the input above this line; missing in the settings' preview. */
  inputWidth?: number;
};

type Pattern = { length: number; thickness: number; gap: number; height: number };

const PATTERNS: Record<'dash' | 'dot', { input: Pattern; sample: Pattern; sampleCount: number }> = {
  dash: {
    input: { length: 13, thickness: 2, gap: 7, height: 2 },
    sample: { length: 8, thickness: 2, gap: 4, height: 2 },
    sampleCount: 6,
  },
  dot: {
    input: { length: 3, thickness: 3, gap: 6, height: 4 },
    sample: { length: 2.5, thickness: 2.5, gap: 2.5, height: 2.5 },
    sampleCount: 16,
  },
};

/** A gap stays free at each end, so that neighbouring lines don't touch. */
const countFitting = (inputWidth: number, { length, gap }: Pattern): number =>
  Math.max(1, Math.floor((inputWidth - gap) / (length + gap)));

/** A single SVG element, for speed: a sentence can have a dozen inputs. */
function BrokenLine({ pattern, count, color }: { pattern: Pattern; count: number; color: string }) {
  const { length, thickness, gap, height } = pattern;
  const width = count * (length + gap) - gap;
  return (
    <Svg width={width} height={height}>
      <Line
        x1={thickness / 2}
        x2={width}
        y1={height / 2}
        y2={height / 2}
        stroke={color}
        strokeWidth={thickness}
        strokeLinecap="round"
        strokeDasharray={[length - thickness, gap + thickness]}
      />
    </Svg>
  );
}

/** The line below a word's input, in the style that the learner chose. */
export function WordInputStylePreviewLine({ color, style, inputWidth, ...state }: WordInputStylePreviewLineProps) {
  const { type } = state;
  const lineColor = color || getWordInputStylePalette(state).lineColor;
  if (type !== 'dash' && type !== 'dot') {
    return (
      <View style={[styles.holder, style]}>
        <View style={[styles.bar, ownColors, { width: inputWidth ? '100%' : '72%', backgroundColor: lineColor }]} />
      </View>
    );
  }
  const { input, sample, sampleCount } = PATTERNS[type];
  return (
    <View style={[styles.holder, style]}>
      {inputWidth ? (
        <BrokenLine pattern={input} count={countFitting(inputWidth, input)} color={lineColor} />
      ) : (
        <BrokenLine pattern={sample} count={sampleCount} color={lineColor} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  holder: { alignItems: 'center', width: '100%', pointerEvents: 'none' },
  bar: { height: 2, borderRadius: 1 },
});
