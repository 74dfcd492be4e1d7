/*
 * Shows three small tiles with the pending reviews, mistakes and favourites. `STATS` pairs each
 * label and look with a function that reads its number from the shared counts, and `StatCards`
 * draws them all in the same way. Whether icons are shown is decided once for the whole row.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { Icon, type IconName } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { useWindow } from '@/app/screen/useWindow';
import { ON_MAIN } from '@/app/theme/roles';
import { useAppTheme } from '@/app/theme/themes';
import { STAT_TILES } from '../colors';
import { type Counts, leastWidthFor, pendingReviews } from './hubRules';

/**
 * `countOf` receives all the counts, so a tile can show a derived number as well as a single
 * field.
 */
type Stat = { label: string; icon: IconName; gradient: readonly [string, string]; countOf(counts: Counts): number };

/**
 * The order here is the order on screen, and the labels double as React keys, so they must differ.
 */
const STATS: readonly Stat[] = [
  {
    label: '待复习',
    icon: 'notebook-check',
    gradient: STAT_TILES.review,
    countOf: pendingReviews,
  },
  {
    label: '错题',
    icon: 'book-remove',
    gradient: STAT_TILES.mistake,
    countOf: ({ mistakeCount }) => mistakeCount,
  },
  { label: '收藏', icon: 'star', gradient: STAT_TILES.favorite, countOf: ({ favoriteCount }) => favoriteCount },
];

/**
 * With `isFullWidth` the tiles share the row equally; otherwise each is as wide as its content
 * needs.
 */
export function StatCards({ counts, isFullWidth }: { counts: Counts; isFullWidth: boolean }) {
  const { colors } = useAppTheme();
  // The largest number decides for all tiles, so they keep or lose their icons together: with 5,
  // 1200 and 30, the room needed for 1200 counts.
  const largest = Math.max(...STATS.map(({ countOf }) => countOf(counts)));
  const hasRoom = useWindow().width >= leastWidthFor(largest);
  return (
    <View style={styles.row}>
      {STATS.map(({ label, icon, gradient, countOf }) => (
        <View
          key={label}
          style={[
            styles.card,
            isFullWidth && styles.wide,
            { backgroundColor: colors.surface, borderColor: colors.outlineVariant },
          ]}
        >
          {hasRoom && (
            <LinearGradient colors={gradient} style={styles.tile}>
              <Icon name={icon} size={18} color={ON_MAIN} />
            </LinearGradient>
          )}
          <View style={styles.texts}>
            <Label numberOfLines={1} style={[styles.label, { color: colors.onSurfaceVariant }]}>
              {label}
            </Label>
            <Label numberOfLines={1} style={[styles.value, { color: colors.onSurface }]}>
              {countOf(counts)}
            </Label>
          </View>
        </View>
      ))}
    </View>
  );
}

/**
 * `texts` may shrink, but not below 36, and its labels are cut to one line rather than wrapped.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 10 },
  card: { flexDirection: 'row', alignItems: 'center', gap: 8, padding: 10, borderWidth: 1, borderRadius: 14 },
  wide: { flex: 1 },
  tile: { width: 30, height: 30, alignItems: 'center', justifyContent: 'center', borderRadius: 9 },
  texts: { flexShrink: 1, minWidth: 36 },
  label: { fontSize: 12, lineHeight: 16 },
  value: { fontSize: 16, lineHeight: 20, fontWeight: '700' },
});
