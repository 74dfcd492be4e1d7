/*
 * Shows a list of article cards that a button below it folds and unfolds. Whether it is open is
 * kept here and starts as false, so the parent can fold it again by giving it a new key, as the
 * catalogue does when the filter changes.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Collapsible } from '@/app/components/Collapsible';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { getArticleKey } from './catalogueRules';
import { ItemCard } from './ItemCard';
import type { KnowledgeCatalogEntry } from './knowledgeFiles';
import { useKnowledgeLook } from './knowledgeLook';

/**
 * The button appears even for an empty `items`, so the caller should render this list only when
 * there is something in it.
 */
type RestListProps = { items: KnowledgeCatalogEntry[]; onOpen: (item: KnowledgeCatalogEntry) => void };

/** The articles that aren't featured, folded until the learner taps 展开全部. */
export function RestList({ items, onOpen }: RestListProps) {
  const { accentInk, card } = useKnowledgeLook();
  const [isOpen, setIsOpen] = useState(false);
  // The card elements are created even while folded, and `Collapsible` decides what to do with
  // them. The position passed to `getArticleKey` matters only for entries that lack other
  // identification.
  return (
    <View>
      <Collapsible isOpen={isOpen}>
        {items.map((item, place) => (
          <ItemCard key={getArticleKey(item, place)} item={item} onOpen={onOpen} />
        ))}
      </Collapsible>
      <Pressable
        role="button"
        aria-expanded={isOpen}
        onPress={() => setIsOpen(!isOpen)}
        style={whenPressed([card, styles.button])}
      >
        <Label style={[styles.label, { color: accentInk }]}>{isOpen ? '收起' : '展开全部'}</Label>
        <Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={20} color={accentInk} />
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  button: { minHeight: 46, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  label: { fontSize: 15, fontWeight: '600' },
});
