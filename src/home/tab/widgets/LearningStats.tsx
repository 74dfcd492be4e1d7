/*
 * Shows four figures of learning as coloured tiles, two to a row. LearningStats assigns each value
 * to its tile and passes the scale on; StatsTile draws them all in the same way and picks the
 * background by theme. Values are shown as given, apart from the streak, which gets its unit here.
 */
import { View } from 'react-native';
import { Icon, type IconName } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { useAppTheme } from '@/app/theme/themes';
import { useHomeColors } from '../homeColors';
import { homeStyles } from '../homeStyles';

type LearningStatsProps = {
  completed: number | string;
  /** All minutes of learning. */
  mastered: number;
  streakDays: number;
  /** Days with study time. */
  totalHours: number;
  scale?: number;
};

type Tile = { label: string; icon: IconName; color: string; light: string; dark: string };

/**
 * satisfies checks each entry against Tile but keeps the four keys known, so a misspelt tiles.name
 * fails to compile.
 */
const tiles = {
  completed: { label: '已掌握', icon: 'check-decagram', color: '#8B5CF6', light: '#F5F2FF', dark: '#28243E' },
  minutes: { label: '累计时长', icon: 'clock-outline', color: '#3B82F6', light: '#EFF6FF', dark: '#1E293D' },
  run: { label: '连续天数', icon: 'fire', color: '#F97316', light: '#FFF6ED', dark: '#33271F' },
  days: { label: '累计天数', icon: 'calendar-check', color: '#16A34A', light: '#F0FBF3', dark: '#1D2D25' },
} satisfies Record<string, Tile>;

export function LearningStats({ completed, mastered, streakDays, totalHours, scale = 1 }: LearningStatsProps) {
  // Rounded, but never below 8: a scale of 0.7 gives 7 and so 8, while 1.25 gives 13. Rows and
  // tiles share it, which makes the grid's gaps equal both ways.
  const gap = Math.max(8, Math.round(10 * scale));
  return (
    <View style={[homeStyles.statsGrid, { gap }]}>
      <View style={[homeStyles.statsRow, { gap }]}>
        <StatsTile tile={tiles.completed} value={completed} scale={scale} />
        <StatsTile tile={tiles.minutes} value={mastered} scale={scale} />
      </View>
      <View style={[homeStyles.statsRow, { gap }]}>
        <StatsTile tile={tiles.run} value={`${streakDays}天`} scale={scale} />
        <StatsTile tile={tiles.days} value={totalHours} scale={scale} />
      </View>
    </View>
  );
}

/**
 * The value's text stops growing at 24, whereas the label, icon and paddings follow the scale
 * without a limit: at 1.5 the value stays at 24 and the label reaches 21. Both texts are cut to
 * one line.
 */
function StatsTile({ tile, value, scale }: { tile: Tile; value: string | number; scale: number }) {
  const { dark } = useAppTheme();
  const { title, muted } = useHomeColors();
  // Half of it is the corner radius, which makes the square a circle at any scale.
  const disc = 28 * scale;
  return (
    <View
      style={[
        homeStyles.statsItem,
        { gap: 12 * scale, paddingHorizontal: 14 * scale, paddingVertical: 16 * scale },
        { backgroundColor: dark ? tile.dark : tile.light },
      ]}
    >
      <View
        style={[
          homeStyles.statsItemIconWrap,
          { width: disc, height: disc, borderRadius: disc / 2 },
          { backgroundColor: dark ? '#343947' : 'rgba(255, 255, 255, 0.5)' },
        ]}
      >
        <Icon name={tile.icon} size={18 * scale} color={tile.color} />
      </View>
      <View style={homeStyles.statsItemTexts}>
        <Label
          numberOfLines={1}
          style={[
            homeStyles.statsItemValue,
            { fontSize: Math.min(24, 24 * scale), lineHeight: Math.min(30, 30 * scale), color: title },
          ]}
        >
          {value}
        </Label>
        <Label numberOfLines={1} style={{ fontSize: 14 * scale, lineHeight: 20 * scale, color: muted }}>
          {tile.label}
        </Label>
      </View>
    </View>
  );
}
