/*
 * Draws one book of the shelf as a pressable card with its icon, texts and count. The book's fixed
 * data comes from `SHELF`, while the parent supplies the count, the width class and the action.
 * The window's width decides separately how large the icon and the count are.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { useWindow } from '@/app/screen/useWindow';
import { useAppTheme } from '@/app/theme/themes';
import { leastWidthFor } from './hubRules';
import type { SHELF } from './shelf';
import { ShelfBookIcon } from './ShelfBookIcon';

/**
 * The type is taken from `SHELF` itself, so a card accepts exactly what the shelf contains.
 */
type Props = { book: (typeof SHELF)[number]; count: number; isHalf: boolean; onPress: () => void };

export function ShelfCard({ book, count, isHalf, onPress }: Props) {
  const { colors, dark } = useAppTheme();
  const { width } = useWindow();
  /** On very small phones the icon is smaller, so that a four-digit count fits beside it. */
  const isTiny = width < 360;
  // The count and the bottom row share this colour, which has a variant for each theme brightness.
  const ink = dark ? book.ink.dark : book.ink.light;
  // The limit for the small count depends on the number itself, so cards in the same window can
  // differ. The order in the style array matters: `tinyCount` must follow `count` to override its
  // size and position.
  return (
    <Pressable
      role="button"
      aria-label={`${book.title}，${count}`}
      onPress={onPress}
      style={whenPressed([
        styles.card,
        isHalf ? styles.half : styles.quarter,
        { backgroundColor: colors.surface, borderColor: colors.outlineVariant },
      ])}
    >
      <View style={styles.cover}>
        <ShelfBookIcon iconType={book.iconType} size={isTiny ? 50 : 64} />
      </View>
      <View style={styles.texts}>
        <Label numberOfLines={1} style={[styles.title, { color: colors.onSurface }]}>
          {book.title}
        </Label>
        <Label numberOfLines={1} style={[styles.subtitle, { color: colors.onSurfaceVariant }]}>
          {book.subtitle}
        </Label>
      </View>
      <Label
        numberOfLines={1}
        adjustsFontSizeToFit
        style={[styles.count, width < leastWidthFor(count) && styles.tinyCount, { color: ink }]}
      >
        {count}
      </Label>
      <View style={[styles.action, { borderColor: colors.outlineVariant }]}>
        <Label style={[styles.subtitle, { color: ink }]}>查看</Label>
        <Icon name="chevron-right" size={16} color={ink} />
      </View>
    </Pressable>
  );
}

/**
 * The bases stay below 50% and 25% to leave room for the gaps between two or four cards in a row,
 * and `flexGrow` fills what is left. `count` is positioned absolutely and takes no room in the
 * layout, hence its `maxWidth`.
 */
const styles = StyleSheet.create({
  card: { gap: 10, padding: 16, borderWidth: 1, borderRadius: 20 },
  half: { flexBasis: '46%', flexGrow: 1 },
  quarter: { flexBasis: '22%', flexGrow: 1 },
  cover: { marginLeft: -8, marginTop: -4 },
  texts: { gap: 2 },
  title: { fontSize: 16, lineHeight: 22, fontWeight: '700' },
  subtitle: { fontSize: 12, lineHeight: 18 },
  tinyCount: { right: 12, fontSize: 20, lineHeight: 30 },
  action: { flexDirection: 'row', alignItems: 'center', paddingTop: 8, borderTopWidth: 1 },
  count: { position: 'absolute', top: 18, right: 18, maxWidth: 90, fontSize: 30, lineHeight: 38, fontWeight: '800' },
});
