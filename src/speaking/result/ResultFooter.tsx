/*
 * Draws the actions below a result: a retry button on one side, and on the other either two key
 * hints, if there is a hardware keyboard, or a button for the next item, if one is offered. The
 * hints can be pressed as well, and call the same callbacks as the buttons. Nothing here listens
 * for keys; the footer only moves the focus to the Enter hint when that hint is mounted.
 */
import type { ComponentRef, Ref } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { useAppTheme } from '@/app/theme/themes';
import { hardwareKeys } from '@/platform/hardwareKeys';
import { withSentenceViewAlpha } from '@/text/colors';
import { PRESSED_KEY_HINT, useSpeakingColors } from '../colors';
import { SPEAKING_KEY } from '../keys';

/** Otherwise the close button has the focus, and the space bar closes the result. */
const focusEnterButton = (button: ComponentRef<typeof Pressable> | null): void => button?.focus();

/**
 * `side` is in px and already scaled, so that the footer lines up with the margins of the card
 * above it.
 */
type ResultFooterProps = { side: number; offersNext: boolean; onRetry: () => void; onEnterAction: () => void };

/**
 * With a keyboard, the Enter hint is there in both cases and `offersNext` changes only its label.
 * `onEnterAction` is called either way, so the caller must make it do what the label says. Without
 * a keyboard, a result that doesn't offer the next item shows just the retry button.
 */
export function ResultFooter({ side, offersNext, onRetry, onEnterAction }: ResultFooterProps) {
  const { colors } = useAppTheme();
  const { accent } = useSpeakingColors();
  // `focusEnterButton` is one function outside the component, so React calls it on mount and, with
  // null, on unmount. An inline function would be new in each render and would pull the focus back
  // every time.
  return (
    <View style={[styles.footer, { paddingHorizontal: side }]}>
      <Pressable
        role="button"
        aria-label="再试一次"
        onPress={onRetry}
        style={({ pressed }) => [
          styles.retry,
          { borderColor: accent, backgroundColor: withSentenceViewAlpha(colors.primary, pressed ? 0.2 : 0.1) },
        ]}
      >
        <Icon name="microphone" size={16} color={accent} />
        <Label style={[styles.label, { color: accent }]}>再试一次</Label>
      </Pressable>
      {hardwareKeys.hasKeyboard() ? (
        <View style={styles.hints}>
          <KeyHint keyName={SPEAKING_KEY} label="重试" onPress={onRetry} />
          <KeyHint
            ref={focusEnterButton}
            keyName="Enter"
            label={offersNext ? '下一题' : '重试'}
            onPress={onEnterAction}
          />
        </View>
      ) : (
        offersNext && (
          <Pressable
            role="button"
            onPress={onEnterAction}
            style={whenPressed([styles.next, { backgroundColor: colors.primary }])}
          >
            <Label style={[styles.label, { color: colors.onPrimary }]}>下一题</Label>
            <Icon name="chevron-right" size={16} color={colors.onPrimary} />
          </Pressable>
        )
      )}
    </View>
  );
}

type KeyHintProps = {
  /**
   * Only the Enter hint passes one, as a single element can hold the focus.
   */
  ref?: Ref<ComponentRef<typeof Pressable>>;
  keyName: string;
  label: string;
  onPress: () => void;
};

/**
 * Hands `ref` on to the Pressable, so the caller focuses the element that reacts to presses. The
 * spoken label names the action alone, without the key.
 */
function KeyHint({ ref, keyName, label, onPress }: KeyHintProps) {
  const { colors } = useAppTheme();
  return (
    <Pressable
      ref={ref}
      role="button"
      aria-label={label}
      onPress={onPress}
      style={({ pressed }) => [styles.hint, pressed && styles.pressed]}
    >
      <View style={[styles.cap, { borderColor: colors.outlineVariant, backgroundColor: colors.surface }]}>
        <Label style={[styles.key, { color: colors.onSurfaceVariant }]}>{keyName}</Label>
      </View>
      <Label style={[styles.label, { color: colors.onSurface }]}>{label}</Label>
    </Pressable>
  );
}

/**
 * Apart from the side padding, these sizes don't follow the card's scale, so the buttons stay at
 * least 40 px high on a small card. There the row may wrap instead.
 */
const styles = StyleSheet.create({
  footer: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 4,
    paddingVertical: 10,
  },
  retry: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    minHeight: 40,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: 20,
  },
  next: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    minHeight: 40,
    paddingLeft: 18,
    paddingRight: 12,
    borderRadius: 20,
  },
  hints: { flexDirection: 'row', gap: 2 },
  hint: { flexDirection: 'row', alignItems: 'center', gap: 5, minHeight: 40, paddingHorizontal: 6, borderRadius: 10 },
  pressed: { backgroundColor: PRESSED_KEY_HINT },
  cap: { borderWidth: 1, borderRadius: 5, paddingHorizontal: 5, paddingVertical: 2 },
  key: { fontSize: 12, lineHeight: 14, fontWeight: '800' },
  label: { fontSize: 13, lineHeight: 18, fontWeight: '700' },
});
