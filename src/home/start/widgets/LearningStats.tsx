/*
 * Shows four study figures as two rows of two tiles. LearningStats pairs each figure with a fixed
 * entry of `tiles`, which holds its caption, icon and colours, and StatsTile draws the pair in the
 * colours of the current theme. The props don't all match the tile keys, so follow the pairing in
 * the markup when changing one.
 */
import { View } from 'react-native';
import { Icon, type IconName } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { useAppTheme } from '@/app/theme/themes';
import { minutesOrHours } from '../../shared/durations';
import { STAT_TILES, useHomeColors } from '../colors';
import { homeStyles } from '../homeStyles';

type LearningStatsProps = {
  /**
   * Fills the tile keyed `mastered`; the prop called `mastered` goes to the time tile.
   */
  completed: number | string;
  /** All minutes of study. */
  mastered: number;
  /** The most days in a row so far. */
  streakDays: number;
  /** Days with study time. */
  totalHours: number;
};

/**
 * The shape minutesOrHours has to return, as its result is spread straight into a StatsTile.
 */
type Amount = { value: string | number; unit?: string };

type Tile = { label: string; icon: IconName; color: string; light: string; dark: string };

/**
 * `satisfies` checks each entry against Tile yet keeps the exact keys, so a misspelt `tiles.` name
 * fails to compile.
 */
const tiles = {
  mastered: { label: '已掌握', icon: 'check-decagram', ...STAT_TILES.mastered },
  time: { label: '累计时长', icon: 'clock-outline', ...STAT_TILES.time },
  streak: { label: '最长连续', icon: 'fire', ...STAT_TILES.streak },
  days: { label: '累计天数', icon: 'calendar-check', ...STAT_TILES.days },
} satisfies Record<string, Tile>;

export const LearningStats = ({ completed, mastered, streakDays, totalHours }: LearningStatsProps) => (
  <View style={homeStyles.statsGrid}>
    <View style={homeStyles.statsRow}>
      <StatsTile tile={tiles.mastered} value={completed} />
      <StatsTile tile={tiles.time} {...minutesOrHours(mastered)} />
    </View>
    <View style={homeStyles.statsRow}>
      <StatsTile tile={tiles.streak} value={streakDays} unit="天" />
      <StatsTile tile={tiles.days} value={totalHours} unit="天" />
    </View>
  </View>
);

function StatsTile({ tile, value, unit }: Amount & { tile: Tile }) {
  const { dark } = useAppTheme();
  const { title, muted } = useHomeColors();
  // Only the unit is tested, so a value of 0 still shows, and a missing or empty unit leaves no
  // nested label behind.
  return (
    <View style={[homeStyles.tile, homeStyles.statsItem, { backgroundColor: dark ? tile.dark : tile.light }]}>
      <View style={homeStyles.statsItemHead}>
        <Icon name={tile.icon} size={16} color={tile.color} />
        <Label numberOfLines={1} style={[homeStyles.small, { color: muted }]}>
          {tile.label}
        </Label>
      </View>
      <Label numberOfLines={1} style={[homeStyles.statsItemValue, { color: title }]}>
        {value}
        {unit ? <Label style={homeStyles.statsItemUnit}>{unit}</Label> : null}
      </Label>
    </View>
  );
}
