/*
 * Draws one part of a score as a single line: a round icon, the label, a gradient bar and the
 * number. The metric's own colours come from `look`, the background and border of the row from
 * `tier`, and the rest from the theme. The caller's `scale` sizes the text and spacing, while the
 * bar's height and the border widths stay fixed.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { useAppTheme } from '@/app/theme/themes';
import { clamp } from '@/app/values/values';
import { useSpeakingColors } from '../colors';
import { scaledText } from './cardScale';
import type { MetricLook, ScoreTier } from './tiers';

type MetricRowProps = { look: MetricLook; tier: ScoreTier; value: number; scale: number };

/** One part of a score, such as 流畅性: its name, a bar and the number. */
export function MetricRow({ look, tier, value, scale }: MetricRowProps) {
  const { colors } = useAppTheme();
  const { metricTrack } = useSpeakingColors();
  // Used as width, height and corner radius at once. A radius of at least half the side gives a
  // full circle, so at scale 0.84 this is a disc 14.28 px wide.
  const icon = 17 * scale;
  // Screen readers get the row as one element with one label. Only the bar clamps the value: 104
  // would fill 100% of the track but still be printed as 104.
  return (
    <View
      accessible
      aria-label={`${look.label} ${value}`}
      style={[
        styles.row,
        {
          minHeight: 30 * scale,
          gap: 8 * scale,
          paddingHorizontal: 11 * scale,
          backgroundColor: tier.metricRowColor,
          borderColor: tier.metricRowBorderColor,
        },
      ]}
    >
      <View
        style={[
          styles.icon,
          { width: icon, height: icon, borderRadius: icon, backgroundColor: look.iconBg, borderColor: look.iconBorder },
        ]}
      >
        <Label style={[styles.bold, { fontSize: 9 * scale, lineHeight: 11 * scale, color: look.color }]}>
          {look.iconText}
        </Label>
      </View>
      <Label style={[styles.bold, scaledText(14, scale), { color: colors.onSurface }]}>{look.label}</Label>
      <View style={[styles.track, { backgroundColor: metricTrack }]}>
        <LinearGradient
          colors={look.gradientColors}
          start={{ x: 0, y: 0.5 }}
          end={{ x: 1, y: 0.5 }}
          style={[styles.fill, { width: `${clamp(value, 0, 100)}%` }]}
        />
      </View>
      <Label style={[styles.bold, styles.value, scaledText(13, scale), { minWidth: 25 * scale, color: look.color }]}>
        {value}
      </Label>
    </View>
  );
}

/**
 * The track takes the width that the icon, label and number leave over. Digits of equal width,
 * aligned right in a minimum width, keep the numbers of stacked rows in line.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', borderWidth: 1, borderRadius: 6 },
  icon: { borderWidth: 0.5, alignItems: 'center', justifyContent: 'center' },
  bold: { fontWeight: '700' },
  track: { flex: 1, height: 4, borderRadius: 2, overflow: 'hidden' },
  fill: { height: '100%', borderRadius: 2 },
  value: { textAlign: 'right', fontVariant: ['tabular-nums'] },
});
