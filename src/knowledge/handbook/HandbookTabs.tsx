/*
 * Draws a row of equally wide tabs and marks the selected one. It holds no selection of its own: a
 * press reports the tab's position through onSelect, and the mark moves once the parent passes
 * that number back as `selected`.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { useIsMobile } from '@/app/screen/useWindow';
import { useKnowledgeLook } from '../knowledgeLook';

/**
 * Positions count from 0, and a number outside the list marks no tab. Labels have to differ from
 * each other, since they also serve as React keys.
 */
type HandbookTabsProps = { labels: string[]; selected: number; onSelect: (tab: number) => void };

export function HandbookTabs({ labels, selected, onSelect }: HandbookTabsProps) {
  const isMobile = useIsMobile();
  const { quiet, soft, accentInk, colors } = useKnowledgeLook();
  return (
    <View role="tablist" style={[styles.row, { backgroundColor: quiet }]}>
      {labels.map((label, tab) => {
        // The selected styles come last in their lists, so that their colour wins over the soft
        // one.
        const isSelected = tab === selected;
        return (
          <Pressable
            key={label}
            role="tab"
            aria-selected={isSelected}
            onPress={() => onSelect(tab)}
            style={whenPressed([styles.tab, isSelected && { backgroundColor: colors.surface }])}
          >
            <Label
              style={[
                styles.label,
                soft,
                { fontSize: isMobile ? 12 : 14 },
                isSelected && [styles.bold, { color: accentInk }],
              ]}
            >
              {label}
            </Label>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', borderRadius: 12, padding: 4, gap: 4 },
  tab: {
    flex: 1,
    minHeight: 42,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 9,
    paddingHorizontal: 2,
  },
  label: { textAlign: 'center' },
  bold: { fontWeight: '700' },
});
