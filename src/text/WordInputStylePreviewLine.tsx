import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Svg, { Line } from 'react-native-svg';
import { getWordInputStylePalette, type WordInputState } from './inputStyles';

type WordInputStylePreviewLineProps = WordInputState & {
  /** Takes the place of the palette's colour. */
  color?: string;
  style?: StyleProp<ViewStyle>;
  /** As wide as its holder, as under a real input. */
  fullWidth?: boolean;
};

type Pattern = { length: number; thickness: number; gap: number; width: number | '100%'; height: number };

const PATTERNS: Record<'dash' | 'dot', Record<'full' | 'short', Pattern>> = {
  dash: {
    full: { length: 13, thickness: 2, gap: 7, width: '100%', height: 2 },
    short: { length: 8, thickness: 2, gap: 4, width: 6 * 8 + 5 * 4, height: 2 },
  },
  dot: {
    full: { length: 3, thickness: 3, gap: 6, width: '100%', height: 4 },
    short: { length: 2.5, thickness: 2.5, gap: 2.5, width: 16 * 2.5 + 15 * 2.5, height: 2.5 },
  },
};

/** One drawn line with round ends, not a view for each dash: a sentence has a dozen inputs. */
function BrokenLine({ pattern, color }: { pattern: Pattern; color: string }) {
  const { length, thickness, gap, width, height } = pattern;
  return (
    <Svg width={width} height={height}>
      <Line
        x1={thickness / 2}
        x2="100%"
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

/** The underline of an input look. */
export function WordInputStylePreviewLine({
  color,
  style,
  fullWidth = false,
  ...state
}: WordInputStylePreviewLineProps) {
  const { type } = state;
  const lineColor = color || getWordInputStylePalette(state).lineColor;
  return (
    <View style={[styles.holder, style]}>
      {type === 'dash' || type === 'dot' ? (
        <BrokenLine pattern={PATTERNS[type][fullWidth ? 'full' : 'short']} color={lineColor} />
      ) : (
        <View style={[styles.bar, { width: fullWidth ? '100%' : '72%', backgroundColor: lineColor }]} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  holder: { alignItems: 'center', width: '100%', pointerEvents: 'none' },
  bar: { height: 2, borderRadius: 1 },
});
