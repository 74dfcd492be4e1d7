import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { useIsMobile } from '@/app/screen/useWindow';
import { ON_MAIN } from '@/app/theme/roles';
import { ACCENT } from './colors';
import type { KnowledgeCatalogEntry } from './knowledgeFiles';
import { useKnowledgeLook } from './knowledgeLook';

/**
 * The item is handed back to onOpen, so one function can serve a whole list. The memo below
 * compares props by identity: a new onOpen or item object on each render would make every card
 * draw again.
 */
type ItemCardProps = { item: KnowledgeCatalogEntry; onOpen: (item: KnowledgeCatalogEntry) => void };

/** An article in the catalogue, or a part of the pronunciation handbook. */
export const ItemCard = memo(function ItemCard({ item, onOpen }: ItemCardProps) {
  const isMobile = useIsMobile();
  const { card, title, soft, tint, quiet, accentInk } = useKnowledgeLook();
  // The label replaces the texts inside for a screen reader, which then reads just the title. The
  // start sign at the end is a plain view and has no press handler of its own, so a tap on it
  // counts as a tap on the card.
  return (
    <Pressable
      role="button"
      aria-label={item.title}
      onPress={() => onOpen(item)}
      style={whenPressed([card, styles.card, !isMobile && styles.wide])}
    >
      <View style={[styles.texts, !isMobile && styles.growing]}>
        <Label numberOfLines={isMobile ? 2 : 1} style={[styles.title, title]}>
          {item.title}
        </Label>
        <View style={styles.pills}>
          <Label style={[styles.pill, { backgroundColor: tint, color: accentInk }]}>{item.category || '未分类'}</Label>
          <Label style={[styles.pill, soft, { backgroundColor: quiet }]}>{item.level || '未标级'}</Label>
          {item.subcategory ? (
            <Label numberOfLines={1} style={[styles.path, soft]}>
              {item.subcategory}
            </Label>
          ) : null}
        </View>
        <Label numberOfLines={1} style={[styles.line, soft]}>
          {item.description || '学习目标、核心解释、原创例句和配套练习已整理'}
        </Label>
      </View>
      <View style={styles.start}>
        <Label style={styles.startText}>开始学习</Label>
      </View>
    </Pressable>
  );
});

/**
 * The distance between cards is each card's own bottom margin, so the last one has it too. The
 * path may shrink and is cut to one line, which keeps the two pills whole when the subcategory is
 * long.
 */
const styles = StyleSheet.create({
  card: { padding: 14, gap: 12, marginBottom: 10 },
  wide: { flexDirection: 'row', alignItems: 'center', padding: 18 },
  texts: { gap: 8 },
  growing: { flex: 1 },
  title: { fontSize: 16, lineHeight: 23 },
  pills: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  pill: { fontSize: 12, lineHeight: 18, paddingHorizontal: 8, paddingVertical: 2, borderRadius: 8, overflow: 'hidden' },
  path: { fontSize: 12, flexShrink: 1 },
  line: { fontSize: 13, lineHeight: 19 },
  start: { backgroundColor: ACCENT, borderRadius: 10, paddingHorizontal: 16, paddingVertical: 9, alignItems: 'center' },
  startText: { color: ON_MAIN, fontSize: 14, fontWeight: '600' },
});
