/*
 * Draws a bordered card with an icon and heading on top and the given children below, in the
 * colours of the current theme.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Icon, type IconName } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { useAppTheme } from '@/app/theme/themes';

/**
 * `style` is applied after the panel's own styles, so a caller can override them, colours
 * included.
 */
type Props = { icon: IconName; title: string; action?: ReactNode; style?: StyleProp<ViewStyle>; children: ReactNode };

export function Panel({ icon, title, action, style, children }: Props) {
  const { colors } = useAppTheme();
  return (
    <View style={[styles.panel, { backgroundColor: colors.surface, borderColor: colors.outlineVariant }, style]}>
      <View style={styles.head}>
        <Icon name={icon} size={20} color={colors.primary} />
        <Label role="heading" style={[styles.title, { color: colors.onSurface }]}>
          {title}
        </Label>
        {action}
      </View>
      {children}
    </View>
  );
}

/**
 * The title's `flex: 1` takes the free width, which pushes an `action` to the right edge.
 */
const styles = StyleSheet.create({
  panel: { gap: 14, padding: 18, borderWidth: 1, borderRadius: 20 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1, fontSize: 17, lineHeight: 24, fontWeight: '700' },
});
