/*
 * Draws the top row of a dialog: the title, any further buttons and a round close button, above a
 * dividing line. It closes nothing itself but calls `onClose`, so the owner of the dialog keeps
 * its open state.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useAppTheme } from '@/app/theme/themes';
import { Icon } from './Icon';
import { Label } from './Label';
import { whenPressed } from './whenPressed';

type DialogHeaderProps = {
  title: string;
  /**
   * Heard by screen readers only, since the button itself shows just an icon.
   */
  closeLabel?: string;
  onClose: () => void;
  /** Further buttons, between the title and the close button. */
  children?: ReactNode;
};

export function DialogHeader({ title, closeLabel = '关闭', onClose, children }: DialogHeaderProps) {
  const { colors } = useAppTheme();
  return (
    <View style={[styles.header, { borderColor: colors.outlineVariant }]}>
      <Label role="heading" numberOfLines={1} style={[styles.title, { color: colors.onSurface }]}>
        {title}
      </Label>
      {children}
      <Pressable
        role="button"
        aria-label={closeLabel}
        hitSlop={6}
        onPress={onClose}
        style={whenPressed([styles.close, { backgroundColor: colors.surfaceVariant }])}
      >
        <Icon name="close" size={20} color={colors.onSurfaceVariant} />
      </Pressable>
    </View>
  );
}

/**
 * The title's `flex: 1` takes the free width and so keeps the buttons at the right edge. The close
 * button measures 36, and its `hitSlop` of 6 on each side makes 48 to touch.
 */
const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 56,
    paddingLeft: 20,
    paddingRight: 16,
    borderBottomWidth: 1,
  },
  title: { flex: 1, fontSize: 18, lineHeight: 26, fontWeight: '700' },
  close: { width: 36, height: 36, borderRadius: 18, alignItems: 'center', justifyContent: 'center' },
});
