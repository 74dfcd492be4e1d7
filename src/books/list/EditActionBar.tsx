/*
 * Draws a bar that lies over the bottom of its container. It keeps no selection of its own: the
 * parent passes in the state, receives taps through `onToggleSelectAll`, and supplies the action
 * buttons as children.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { useAppTheme } from '@/app/theme/themes';
import { CheckMark } from './listControls';
import { ShelfColumn } from './ShelfColumn';

/**
 * `WordList` also uses this height: while editing, it pads its end by 80 + 24 = 104, so that the
 * last row can be scrolled clear of the bar.
 */
export const EDIT_BAR_HEIGHT = 80;

/**
 * `allSelected` isn't derived from `selectedCount`, so the parent must keep the two consistent.
 */
type Props = { allSelected: boolean; selectedCount: number; onToggleSelectAll: () => void; children: ReactNode };

/** The bar with the buttons for the ticked words. */
export function EditActionBar({ allSelected, selectedCount, onToggleSelectAll, children }: Props) {
  const { colors, custom } = useAppTheme();
  return (
    <View style={[styles.dock, { backgroundColor: colors.surface, borderColor: colors.outlineVariant }]}>
      <ShelfColumn style={styles.content}>
        <Pressable
          role="checkbox"
          aria-label="全选"
          aria-checked={allSelected}
          hitSlop={8}
          onPress={onToggleSelectAll}
          style={whenPressed(styles.all)}
        >
          <CheckMark isChecked={allSelected} />
          <Label style={[styles.text, { color: colors.onSurface }]}>全选</Label>
        </Pressable>
        <Label style={[styles.text, styles.count, { color: colors.onSurfaceVariant }]}>
          已选择 <Label style={{ color: custom.roles.mainText, fontWeight: '700' }}>{selectedCount}</Label>
        </Label>
        {children}
      </ShelfColumn>
    </View>
  );
}

/**
 * The dock is positioned absolutely and takes no room in the layout. `count` fills the free width,
 * which pushes the children to the right end.
 */
const styles = StyleSheet.create({
  dock: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: EDIT_BAR_HEIGHT,
    justifyContent: 'center',
    borderTopWidth: 1,
    boxShadow: '0 -4px 16px rgba(15, 23, 42, 0.08)',
  },
  content: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  all: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  text: { fontSize: 14, lineHeight: 20 },
  count: { flex: 1 },
});
