/*
 * Gives settings sections a common look: a themed heading and a bordered card whose gap of 16
 * separates its children, so they need no margins of their own.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Label } from '@/app/components/Label';
import { useAppTheme } from '@/app/theme/themes';

export function SectionTitle({ children }: { children: string }) {
  const { colors } = useAppTheme();
  return (
    <Label role="heading" style={[styles.title, { color: colors.onSurface }]}>
      {children}
    </Label>
  );
}

/**
 * `style` comes last in the list, so a caller can override the card's colours, padding or gap.
 */
export function SettingCard({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) {
  const { colors } = useAppTheme();
  return (
    <View style={[styles.card, { backgroundColor: colors.background, borderColor: colors.outlineVariant }, style]}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  title: { fontSize: 18, lineHeight: 26, fontWeight: '700' },
  card: { gap: 16, padding: 16, borderWidth: 1, borderRadius: 16 },
});
