import type { ReactNode } from 'react';
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useAppTheme } from '@/app/theme/themes';
import { shape } from '@/app/theme/tokens';
import { useKeyboardHeight } from '@/platform/keyboard';
import { VEIL } from './colors';
import { DialogButton, type DialogButtonProps } from './DialogButton';
import { Label } from './Label';
import { useResolvedSafeAreaInsets } from './safeArea';

type VeilProps = { color?: string; onPress?: () => void };

/** Screen readers skip the backdrop, since dialogs also have a button to close them. */
export const Veil = ({ color = VEIL, onPress }: VeilProps) => (
  <View
    style={[StyleSheet.absoluteFill, { backgroundColor: color }]}
    onStartShouldSetResponder={() => true}
    onResponderRelease={onPress}
  />
);

/** In the dark theme, a card needs an outline against the darkened page. */
export function useDarkEdge(): ViewStyle | null {
  const { dark, colors } = useAppTheme();
  return dark ? { borderWidth: 1, borderColor: colors.outlineVariant } : null;
}

type DialogCardProps = {
  /** Called for a tap beside the card. */
  onVeilPress?: () => void;
  veil?: string;
  /** Called for every touch in the window, also on the card. */
  onTouch?: () => void;
  /** The least distance between the card and the window's left and right edges. */
  sideMargin?: number;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** A card in the middle of its window, clear of the device's edges and the keyboard. */
export function DialogCard({ onVeilPress, veil, onTouch, sideMargin = 20, style, children }: DialogCardProps) {
  const { colors } = useAppTheme();
  const edge = useDarkEdge();
  const { top, right, bottom, left } = useResolvedSafeAreaInsets({ minimumTopInset: 12, minimumBottomInset: 12 });
  const keyboardHeight = useKeyboardHeight();
  return (
    <View
      onStartShouldSetResponderCapture={() => {
        onTouch?.();
        return false;
      }}
      style={[
        styles.window,
        { paddingTop: top + 12, paddingBottom: (keyboardHeight || bottom) + 12 },
        { paddingLeft: left + sideMargin, paddingRight: right + sideMargin },
      ]}
    >
      <Veil color={veil} onPress={onVeilPress} />
      <View style={[styles.card, { backgroundColor: colors.surface }, edge, style]}>{children}</View>
    </View>
  );
}

type QuestionCardProps = Omit<DialogCardProps, 'children' | 'style'> & {
  title: string;
  message: ReactNode;
  answers: readonly DialogButtonProps[];
};

export function QuestionCard({ title, message, answers, ...card }: QuestionCardProps) {
  const { colors } = useAppTheme();
  return (
    <DialogCard {...card} style={styles.question}>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
        <Label role="heading" style={[styles.title, { color: colors.onSurface }]}>
          {title}
        </Label>
        <Label style={[styles.message, { color: colors.onSurfaceVariant }]}>{message}</Label>
        <View style={styles.answers}>
          {answers.map((answer) => (
            <DialogButton key={answer.label} {...answer} style={styles.answer} />
          ))}
        </View>
      </ScrollView>
    </DialogCard>
  );
}

const styles = StyleSheet.create({
  window: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  card: { width: '100%', flexShrink: 1, borderRadius: shape.modal, overflow: 'hidden' },
  question: { maxWidth: 360 },
  content: { padding: 20, gap: 12 },
  title: { fontSize: 18, lineHeight: 26, fontWeight: '700' },
  message: { fontSize: 15, lineHeight: 24 },
  // On the smallest phones, a button with a long text gets a row of its own.
  answers: { flexDirection: 'row', flexWrap: 'wrap', gap: 12, marginTop: 6 },
  answer: { flexGrow: 1, minWidth: 84 },
});
