/*
 * Draws the filter panel of the catalogue: a group of category chips and a search field. Both are
 * controlled from outside, so a press or a typed letter goes up through selectCategory or search
 * and shows only when a new filter comes back down. The panel itself stores nothing but whether
 * the search field is focused. The window's width decides whether the two parts stand in one row
 * or above each other.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, TextInput, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { useIsMobile, useWindow } from '@/app/screen/useWindow';
import { ON_MAIN } from '@/app/theme/roles';
import type { ArticleFilter } from './catalogueRules';
import { ACCENT } from './colors';
import { useKnowledgeLook } from './knowledgeLook';

/** From this window width on, the category chips and the search field are in one row. */
const ROW_WIDTH = 980;

/**
 * The category texts are used as keys, so they must not repeat.
 */
type CatalogueFiltersProps = {
  categories: string[];
  filter: ArticleFilter;
  selectCategory: (category: string) => void;
  search: (text: string) => void;
};

export function CatalogueFilters({ categories, filter, selectCategory, search }: CatalogueFiltersProps) {
  const { card, quiet, text } = useKnowledgeLook();
  // At 980 and wider the chips take the free width through styles.growing, and the search field
  // stands at their right. At 979 the panel is a column.
  const isInRow = useWindow().width >= ROW_WIDTH;
  return (
    <View style={[card, styles.panel, isInRow && styles.inRow]}>
      <View role="radiogroup" aria-label="分类" style={[styles.chips, isInRow && styles.growing]}>
        {categories.map((category) => {
          // Compared by text: if the filter's category isn't in the list, no chip is checked.
          const isSelected = category === filter.category;
          return (
            <Pressable
              key={category}
              role="radio"
              aria-checked={isSelected}
              onPress={() => selectCategory(category)}
              style={whenPressed([styles.chip, { backgroundColor: isSelected ? ACCENT : quiet }])}
            >
              <Label style={[styles.chipText, text, isSelected && styles.onAccent]}>{category}</Label>
            </Pressable>
          );
        })}
      </View>
      <SearchField value={filter.search} onChange={search} />
    </View>
  );
}

/**
 * Works as a controlled input: the text in the field is what the caller passes as value, so
 * onChange has to lead to a new value.
 */
function SearchField({ value, onChange }: { value: string; onChange: (text: string) => void }) {
  const isMobile = useIsMobile();
  const { border, quiet, text, colors, accentInk } = useKnowledgeLook();
  const [isFocused, setIsFocused] = useState(false);
  // Focus colours the border and, below, the magnifier. This stands in for the browser's own focus
  // ring, which outlineWidth: 0 takes away.
  const look = { backgroundColor: quiet, borderColor: isFocused ? ACCENT : border };
  // The field has a fixed width of 260 unless the window is mobile, even where the panel is still
  // a column. The clear button exists only while there is text, and it empties the field by the
  // same way as typing does, through onChange.
  return (
    <View style={[styles.search, look, !isMobile && styles.narrowSearch]}>
      <Icon name="magnify" size={20} color={isFocused ? accentInk : colors.onSurfaceVariant} />
      <TextInput
        role="searchbox"
        aria-label="搜索知识点"
        placeholder="搜索知识点"
        placeholderTextColor={colors.onSurfaceVariant}
        value={value}
        onChangeText={onChange}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        autoCapitalize="none"
        autoCorrect={false}
        returnKeyType="search"
        allowFontScaling={false}
        style={[styles.input, text]}
      />
      {value ? (
        <Pressable role="button" aria-label="清空搜索" hitSlop={12} onPress={() => onChange('')} style={whenPressed()}>
          <Icon name="close-circle-outline" size={20} color={colors.onSurfaceVariant} />
        </Pressable>
      ) : null}
    </View>
  );
}

/**
 * In the input, minWidth: 0 lets it shrink inside its row on the web, where a text field otherwise
 * keeps a width of its own and would push the clear button out.
 */
const styles = StyleSheet.create({
  panel: { padding: 12, gap: 12 },
  inRow: { flexDirection: 'row', alignItems: 'center' },
  growing: { flex: 1 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  chip: { minHeight: 36, paddingHorizontal: 14, borderRadius: 18, justifyContent: 'center' },
  chipText: { fontSize: 14 },
  onAccent: { color: ON_MAIN, fontWeight: '600' },
  search: {
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    borderRadius: 12,
    borderWidth: 1,
  },
  narrowSearch: { width: 260 },
  input: { flex: 1, minWidth: 0, height: '100%', fontSize: 16, padding: 0, outlineWidth: 0 },
});
