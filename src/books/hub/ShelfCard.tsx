import { Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { useAppTheme } from '@/app/theme/themes';
import type { SHELF } from './shelf';

type Props = { book: (typeof SHELF)[number]; count: number; isHalf: boolean; onPress: () => void };

export function ShelfCard({ book, count, isHalf, onPress }: Props) {
  const { colors, dark } = useAppTheme();
  const ink = dark ? book.ink.dark : book.ink.light;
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
      <View style={[styles.cover, { backgroundColor: book.color }]}>
        <View style={styles.spine} />
        <Icon name={book.icon} size={26} color="#FFFFFF" />
      </View>
      <View style={styles.texts}>
        <Label numberOfLines={1} style={[styles.title, { color: colors.onSurface }]}>
          {book.title}
        </Label>
        <Label numberOfLines={1} style={[styles.subtitle, { color: colors.onSurfaceVariant }]}>
          {book.subtitle}
        </Label>
      </View>
      <Label numberOfLines={1} adjustsFontSizeToFit style={[styles.count, { color: ink }]}>
        {count}
      </Label>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: { gap: 10, padding: 16, borderWidth: 1, borderRadius: 20 },
  half: { flexBasis: '46%', flexGrow: 1 },
  quarter: { flexBasis: '22%', flexGrow: 1 },
  cover: {
    width: 46,
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    borderTopRightRadius: 12,
    borderBottomRightRadius: 12,
  },
  spine: { position: 'absolute', left: 5, top: 0, bottom: 0, width: 2, backgroundColor: 'rgba(255,255,255,0.45)' },
  texts: { gap: 2 },
  title: { fontSize: 16, lineHeight: 22, fontWeight: '700' },
  subtitle: { fontSize: 12, lineHeight: 18 },
  count: { position: 'absolute', top: 18, right: 18, maxWidth: 90, fontSize: 30, lineHeight: 38, fontWeight: '800' },
});
