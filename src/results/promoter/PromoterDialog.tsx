/*
 * Gives the promoter dialogs a common frame: a card with a header and a scrolling body that begins
 * with the subtitle. The caller owns `visible`, so its onClose must clear it.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { DialogCard } from '@/app/components/DialogCard';
import { DialogHeader } from '@/app/components/DialogHeader';
import { DialogWindow } from '@/app/components/DialogWindow';
import { Label } from '@/app/components/Label';
import { usePromoterColors } from './colors';

type PromoterDialogProps = {
  visible: boolean;
  title: string;
  subtitle: string;
  /**
   * An upper limit only; in a narrower window the card can shrink.
   */
  maxWidth: number;
  onClose: () => void;
  children: ReactNode;
};

/** A tap outside doesn't close this dialog: a typed amount would be lost. */
export function PromoterDialog({ visible, title, subtitle, maxWidth, onClose, children }: PromoterDialogProps) {
  // DialogCard gets no onVeilPress, which leaves outside taps without effect. "handled" lets a
  // button in the body react to the first tap while the keyboard is up.
  const colors = usePromoterColors();
  return (
    <DialogWindow visible={visible} title={title} onClose={onClose}>
      <DialogCard sideMargin={16} style={{ maxWidth, backgroundColor: colors.panelBg }}>
        <DialogHeader title={title} onClose={onClose} />
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.body}>
          <Label style={[styles.subtitle, { color: colors.muted }]}>{subtitle}</Label>
          {children}
        </ScrollView>
      </DialogCard>
    </DialogWindow>
  );
}

const styles = StyleSheet.create({
  body: { gap: 12, padding: 16 },
  subtitle: { fontSize: 13, lineHeight: 20 },
});
