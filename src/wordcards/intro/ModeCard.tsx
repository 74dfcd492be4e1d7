/*
 * Draws a card with one row for each entry of `PRACTICE_MODE_OPTIONS` and reports the tapped mode
 * to its parent, which owns the choice. The window and the safe area decide the card's size. Two
 * height limits add tighter styles over the normal ones, and a list that still doesn't fit scrolls
 * inside the card. Title and rows appear one after the other, by the delays the parent gives.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import { useWindow } from '@/app/screen/useWindow';
import { clamp } from '@/app/values/values';
import { SHEET_BORDER, usePracticeColors } from '../colors';
import { AnimatedView } from '../motion/AnimatedView';
import type { ModeChoice } from '../practice';
import { PRACTICE_MODE_OPTIONS } from './modes';

/** Below this window height (px), a smaller card keeps all ways to practise visible. */
const LOW_WINDOW = 700;
/** Below this window height (px), the ways to practise are in two columns. */
const FLAT_WINDOW = 440;
/**
 * Height (px) left free for the bar when the window is so low that the usual margin is given up.
 */
const BAR_HEIGHT = 58;

type ModeCardProps = {
  /**
   * Without a value no row is highlighted and `aria-pressed` is left out, so the rows are plain
   * buttons. With one, each row tells whether it is pressed.
   */
  chosen?: ModeChoice | null;
  /** Seconds until the title appears. */
  titleDelay: number;
  /** Seconds until the first way to practise appears. */
  rowDelay: number;
  /**
   * Called on each tap, also on the row that is already chosen.
   */
  onChoose: (mode: ModeChoice) => void;
};

/** The card on which the learner chooses a way to practise. */
export function ModeCard({ chosen, titleDelay, rowDelay, onChoose }: ModeCardProps) {
  const colors = usePracticeColors();
  const { width, height } = useWindow();
  const insets = useResolvedSafeAreaInsets({
    minimumTopInset: 12,
    minimumBottomInset: 12,
    minimumLeftInset: 12,
    minimumRightInset: 12,
  });
  const room = height - insets.top - insets.bottom;
  // Normally 96 px of the room stay free: a room of 800 gives 704. Below a room of 476 that would
  // leave less than 380, so the card may take up to 380 as long as the bar's height stays free:
  // 460 gives 380, and 400 gives 342.
  const mostHeight = Math.max(Math.min(380, room - BAR_HEIGHT), room - 96);
  // Two columns need a window that is wider than high, such as a phone on its side. A flat window
  // is also a low one, since 440 is below 700.
  const isFlat = height < FLAT_WINDOW && width > height;
  const isLow = height < LOW_WINDOW;
  // The width is what remains beside the insets and a margin of 24: a window of 390 with insets of
  // 12 gives 342, and one of 1200 stops at 520. `minHeight` never exceeds `maxHeight`, because the
  // layout would let the minimum win. A low window has no minimum, so the card shrinks to its
  // content.
  const size = {
    width: clamp(width - insets.left - insets.right - 24, 280, 520),
    minHeight: isLow ? 0 : Math.min(480, mostHeight),
    maxHeight: mostHeight,
  };
  // Later styles win, so the flat ones must follow the low ones: a flat card keeps the low side
  // padding of 14, but takes the vertical padding of 10 and the gap of 6. Rows follow each other
  // by 0.1 s, so a `rowDelay` of 0.4 starts them at 0.4, 0.5, 0.6 and 0.7 s.
  return (
    <AnimatedView
      initial={{ opacity: 0, scale: 0.8, rotateY: 15 }}
      animate={{ opacity: 1, scale: 1, rotateY: 0 }}
      transition={{ type: 'spring' }}
      style={[styles.card, isLow && styles.lowCard, isFlat && styles.flatCard, size, { backgroundColor: colors.card }]}
    >
      <AnimatedView
        initial={{ opacity: 0, y: -10 }}
        animate={{ opacity: 1, y: 0 }}
        transition={{ duration: 0.4, delay: titleDelay }}
      >
        <Label role="heading" style={[styles.title, isFlat && styles.flatTitle, { color: colors.strong }]}>
          选择练习模式
        </Label>
      </AnimatedView>
      <ScrollView
        style={styles.list}
        contentContainerStyle={[styles.rows, isLow && styles.lowRows, isFlat && styles.flatRows]}
        showsVerticalScrollIndicator={false}
      >
        {PRACTICE_MODE_OPTIONS.map(({ id, icon, title, description }, row) => (
          <AnimatedView
            key={id}
            initial={{ opacity: 0, x: -20 }}
            animate={{ opacity: 1, x: 0 }}
            transition={{ duration: 0.4, delay: rowDelay + 0.1 * row }}
            whileTap={{ scale: 0.95 }}
            role="button"
            aria-label={title}
            aria-pressed={chosen ? chosen === id : undefined}
            onPress={() => onChoose(id)}
            style={[
              styles.row,
              isLow && styles.lowRow,
              isFlat && styles.flatRow,
              { backgroundColor: colors.option, borderColor: chosen === id ? colors.accent : colors.optionBorder },
            ]}
          >
            <View style={styles.icon}>
              <Icon name={icon} size={28} color={colors.accent} />
            </View>
            <View style={styles.texts}>
              <Label style={[styles.name, { color: colors.strong }]}>{title}</Label>
              <Label style={[styles.description, { color: colors.quiet }]}>{description}</Label>
            </View>
          </AnimatedView>
        ))}
      </ScrollView>
    </AnimatedView>
  );
}

/**
 * `list` doesn't grow but may shrink, so it is as high as its rows until the card reaches its
 * greatest height, and scrolls from then on. A basis of 45% puts two rows side by side, since a
 * third can't fit, and growing fills the rest of the line.
 */
const styles = StyleSheet.create({
  card: {
    borderTopLeftRadius: 12,
    borderTopRightRadius: 24,
    borderBottomRightRadius: 24,
    borderBottomLeftRadius: 12,
    borderWidth: 2,
    borderColor: SHEET_BORDER,
    paddingHorizontal: 22,
    paddingVertical: 30,
    gap: 18,
    boxShadow: '0 18px 48px rgba(15, 23, 42, 0.18)',
  },
  lowCard: { paddingHorizontal: 14, paddingVertical: 18, gap: 12 },
  lowRows: { gap: 8 },
  lowRow: { minHeight: 68, paddingVertical: 8 },
  flatCard: { paddingVertical: 10, gap: 6 },
  flatTitle: { fontSize: 20, lineHeight: 28 },
  flatRows: { flexDirection: 'row', flexWrap: 'wrap' },
  flatRow: { flexGrow: 1, flexBasis: '45%' },
  title: { fontSize: 28, lineHeight: 36, fontWeight: '800', textAlign: 'center' },
  list: { flexGrow: 0, flexShrink: 1 },
  rows: { gap: 12 },
  row: {
    minHeight: 82,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 12,
    paddingVertical: 16,
    borderRadius: 16,
    borderWidth: 2,
  },
  icon: { width: 42, height: 42, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1 },
  name: { fontSize: 18, lineHeight: 24, fontWeight: '700' },
  description: { fontSize: 13, lineHeight: 19 },
});
