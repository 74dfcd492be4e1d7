/*
 * Draws one entry of a learner's book: where the word comes from, the word with its phonetics, the
 * meaning with a badge, and a button to take the entry out. The colours come from the look of the
 * given kind of book, so one component serves them all. It holds no state, and removing is left to
 * the caller.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { Icon, type IconName } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { type BookKind, useBookLook } from './looks';

type BookItemProps = {
  kind: BookKind;
  /** The textbook and lesson that the word comes from. */
  source: string;
  english: string;
  phonetic?: string;
  chinese: string;
  badge?: string;
  /**
   * The three belong together: without this object there is no button. The button shows just an
   * icon, so label is its accessible name.
   */
  remove?: { label: string; icon: IconName; onPress: () => void };
};

/**
 * Optional texts are tested with a conditional that ends in null. With && an empty string would
 * itself land in the View, and React Native allows text only inside a text component.
 */
export function BookItem({ kind, source, english, phonetic, chinese, badge, remove }: BookItemProps) {
  const { panel } = useBookLook(kind);
  return (
    <View style={[styles.item, { backgroundColor: panel.itemBg }]}>
      <View style={styles.texts}>
        {source ? (
          <Label numberOfLines={1} style={[styles.small, { color: panel.courseLabel }]}>
            {source}
          </Label>
        ) : null}
        <View style={styles.line}>
          <Label style={[styles.english, { color: panel.wordText }]}>{english}</Label>
          {phonetic ? <Badge text={phonetic} color={panel.meaningText} background={panel.panelBg} /> : null}
        </View>
        <View style={styles.line}>
          <Label style={[styles.chinese, { color: panel.meaningText }]}>{chinese}</Label>
          {badge ? <Badge text={badge} color={panel.accent} background={panel.panelBg} /> : null}
        </View>
      </View>
      {remove ? (
        <Pressable
          role="button"
          aria-label={remove.label}
          onPress={remove.onPress}
          hitSlop={4}
          style={({ pressed }) => [styles.remove, { backgroundColor: panel.panelBg }, pressed && styles.pressed]}
        >
          <Icon name={remove.icon} size={20} color={panel.danger} />
        </Pressable>
      ) : null}
    </View>
  );
}

/**
 * Takes its colours from outside, because phonetics use the meaning's colour and the badge the
 * accent.
 */
const Badge = ({ text, color, background }: { text: string; color: string; background: string }) => (
  <View style={[styles.badge, { backgroundColor: background }]}>
    <Label style={[styles.small, { color }]}>{text}</Label>
  </View>
);

/**
 * Lines wrap and their texts may shrink, so a long word pushes its badge onto the next line
 * instead of out of the row.
 */
const styles = StyleSheet.create({
  item: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12, borderRadius: 14 },
  texts: { flex: 1, gap: 4 },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8, rowGap: 4 },
  small: { fontSize: 12, lineHeight: 18 },
  english: { flexShrink: 1, fontSize: 17, lineHeight: 24, fontWeight: '700' },
  chinese: { flexShrink: 1, fontSize: 14, lineHeight: 20 },
  badge: { paddingHorizontal: 8, borderRadius: 9 },
  remove: { width: 40, height: 40, borderRadius: 20, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.6 },
});
