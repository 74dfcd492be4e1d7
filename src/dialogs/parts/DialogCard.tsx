/*
 * Centres a card in the window over a veil that closes the dialog when pressed. The veil is drawn
 * first and so lies behind the card. The padding of the window adds the safe area to the margins,
 * and the card fills the width that is left.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import { useAppTheme } from '@/app/theme/themes';
import { Veil } from './Veil';

type DialogCardProps = { sideMargin: number; style: ViewStyle; onClose: () => void; children: ReactNode };

/** A card over the darkened page, clear of the device's edges. */
export function DialogCard({ sideMargin, style, onClose, children }: DialogCardProps) {
  const { colors } = useAppTheme();
  const { top, right, bottom, left } = useResolvedSafeAreaInsets({ minimumTopInset: 12, minimumBottomInset: 12 });
  return (
    <View
      style={[
        styles.window,
        { paddingTop: top + 12, paddingBottom: bottom + 12 },
        { paddingLeft: left + sideMargin, paddingRight: right + sideMargin },
      ]}
    >
      <Veil onPress={onClose} />
      <View style={[styles.card, { backgroundColor: colors.surface }, style]}>{children}</View>
    </View>
  );
}

/**
 * `flexShrink` lets a tall card give way to the padding, and `overflow` cuts its content at the
 * round corners.
 */
const styles = StyleSheet.create({
  window: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  card: { width: '100%', flexShrink: 1, borderRadius: 20, overflow: 'hidden' },
});
