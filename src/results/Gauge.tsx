/*
 * Draws one result as a ring that fills up, with its value in the middle and its label below.
 * `gaugeFill` turns the item into a share of the ring, `useFill` animates towards it, and each
 * step renders the gauge with a new dash offset. The text shows the final value from the start.
 */
import { useEffect, useRef, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';
import { Label } from '@/app/components/Label';
import { useAppTheme } from '@/app/theme/themes';
import { useResultColors } from './colors';
import { type GaugeItem, gaugeFill } from './result';

const STROKE = 8;
const SIZES = { full: { area: 96, ring: 88 }, compact: { area: 86, ring: 80 } };
/** The most characters on one line: "12分35秒" takes two lines. */
const LONGEST_LINE = 5;
const FILL_DELAY_MS = 350;
const FILL_MS = 1500;

/**
 * Goes through React state because the arc is computed in render from a plain number. The
 * `Animated.Value` outlives a change of target, so the next run starts from the present fill and
 * not from zero.
 */
function useFill(target: number): number {
  const [fill, setFill] = useState(0);
  const value = useRef<Animated.Value>(null);
  useEffect(() => {
    const running = (value.current ??= new Animated.Value(0));
    const listener = running.addListener((change) => setFill(change.value));
    const easing = Easing.out(Easing.cubic);
    const animation = Animated.timing(running, {
      toValue: target,
      duration: FILL_MS,
      delay: FILL_DELAY_MS,
      easing,
      useNativeDriver: false, // the native driver can't animate a line's dashes
    });
    animation.start();
    // Runs on unmount and before each new target, so that old listeners don't pile up.
    return () => {
      animation.stop();
      running.removeListener(listener);
    };
  }, [target]);
  return fill;
}

export function Gauge({ item, isCompact }: { item: GaugeItem; isCompact: boolean }) {
  const { colors } = useAppTheme();
  const { gaugeTrack } = useResultColors();
  const fill = useFill(gaugeFill(item));
  const { area, ring } = SIZES[isCompact ? 'compact' : 'full'];
  // Half the stroke lies outside the radius, so this keeps the line within the drawing: (88 - 8) /
  // 2 = 40.
  const radius = (ring - STROKE) / 2;
  const line = { cx: ring / 2, cy: ring / 2, r: radius, fill: 'none', strokeWidth: STROKE };
  // The dash is as long as the circle, and the offset hides the unfilled part: radius 40 gives
  // about 251, so a fill of 0.25 shifts it by about 188 and leaves a quarter in sight. The
  // rotation makes the arc start at the bottom.
  const length = 2 * Math.PI * radius;
  const text = item.displayText ?? item.format(item.value);
  const isLong = text.length > LONGEST_LINE;
  return (
    <View role="img" aria-label={`${item.label}：${text}`} style={styles.gauge}>
      <View style={[styles.area, { width: area, height: area }]}>
        <Svg width={ring} height={ring} viewBox={`0 0 ${ring} ${ring}`}>
          <Circle cx={ring / 2} cy={ring / 2} r={radius} fill={item.color} fillOpacity={0.18} />
          <Circle {...line} stroke={gaugeTrack} />
          {fill > 0 && (
            <Circle
              {...line}
              stroke={item.color}
              strokeLinecap="round"
              strokeDasharray={[length, length]}
              strokeDashoffset={length * (1 - fill)}
              transform={`rotate(90 ${ring / 2} ${ring / 2})`}
            />
          )}
        </Svg>
        <View style={styles.texts}>
          <Label
            numberOfLines={2}
            adjustsFontSizeToFit
            minimumFontScale={0.75}
            style={[styles.value, isLong && styles.longValue, { color: colors.onSurface }]}
          >
            {isLong ? text.replace('分', '分\n') : text}
          </Label>
        </View>
      </View>
      <Label style={[styles.label, { color: colors.onSurfaceVariant }]}>{item.label}</Label>
    </View>
  );
}

const styles = StyleSheet.create({
  gauge: { alignItems: 'center', gap: 8 },
  area: { alignItems: 'center', justifyContent: 'center' },
  texts: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', padding: 14 },
  value: { fontSize: 18, lineHeight: 22, fontWeight: '800', textAlign: 'center' },
  longValue: { fontSize: 15, lineHeight: 18 },
  label: { fontSize: 13, lineHeight: 18 },
});
