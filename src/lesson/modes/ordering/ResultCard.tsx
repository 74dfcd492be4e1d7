/*
 * Shows the verdict on an attempt in a card above the page. `looks` chooses texts, icon and
 * colours by the result, and `useEntrance` supplies the movement. The button, the back action and
 * the keys all end in `onClose`, so the caller alone decides whether closing means the next
 * question or another try. The card has no timer: its line about the next question holds only
 * because the caller moves on.
 */
import { type ComponentRef, useEffect, useRef, useState } from 'react';
import { Animated, Easing, Pressable, StyleSheet, View } from 'react-native';
import { Portal } from 'react-native-paper';
import { DialogCard } from '@/app/components/DialogCard';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { useKeys } from '@/app/keys/keyLayers';
import { useBackLayer } from '@/app/screen/useBackLayer';
import { ON_MAIN } from '@/app/theme/roles';
import { useAppTheme } from '@/app/theme/themes';
import { practiceTypes } from '@/data/courses/practiceTypes';
import { useNativeDriver } from '@/platform/animation';
import { hardwareKeys } from '@/platform/hardwareKeys';
import { PageLayer } from '@/platform/pageLayer';
import { buildPalette, RESULT_VEIL, RESULTS } from './colors';

export type Result = 'success' | 'error';

/**
 * What differs between the two verdicts. The component itself asks for the result only for the key
 * hint and the hopping disc.
 */
const looks = {
  success: {
    icon: 'check-circle-outline',
    ...RESULTS.success,
    title: `${practiceTypes.choose.label} 正确！`,
    line: '即将进入下一题...',
    button: '下一题',
  },
  error: {
    icon: 'close',
    ...RESULTS.error,
    title: '发现错误',
    line: '请检查你的拼写顺序',
    button: '继续修改',
  },
} as const;

type ResultCardProps = {
  result: Result;
  /** The words in the learner's order, because the card covers the board. */
  sentence: string;
  /**
   * Must take the card away, as the card doesn't hide itself.
   */
  onClose(): void;
};

/** Not a native modal window, which would swallow the keys of a hardware keyboard. */
export function ResultCard({ result, sentence, onClose }: ResultCardProps) {
  const { dark, colors } = useAppTheme();
  // If `buttonColor` is missing, the button takes a surface colour of the theme, and its label the
  // ink of the title instead of `ON_MAIN`.
  const { icon, color, disc, title, line, button, buttonColor } = looks[result];
  // Going back closes the card, just as its button does.
  useBackLayer(true, onClose);
  // Returns `onClose` for Enter and the space bar, and false for other keys. It doesn't depend on
  // the focus, so the keys work even when the button has lost it.
  useKeys(true, ({ key }) => (key === 'Enter' || key === ' ') && onClose);
  const { shown, hop } = useEntrance(result);
  const close = useRef<ComponentRef<typeof Pressable>>(null);
  // Runs once, when the card appears, so that the focus moves from the covered board to the
  // button.
  useEffect(() => close.current?.focus(), []);
  const { card, verdict: ink } = buildPalette(dark);
  return (
    <Portal>
      <PageLayer title={title}>
        <Animated.View style={[StyleSheet.absoluteFill, { opacity: shown }]}>
          <DialogCard veil={RESULT_VEIL} style={[styles.card, { backgroundColor: card }]}>
            <Animated.View style={[styles.disc, { backgroundColor: disc, transform: [{ translateY: hop }] }]}>
              <Icon name={icon} size={44} color={color} />
            </Animated.View>
            <Label role="heading" style={[styles.title, { color: ink }]}>
              {title}
            </Label>
            <Label style={[styles.sentence, { color: ink }]}>{sentence}</Label>
            <View style={styles.line}>
              <Label style={[styles.text, { color: colors.onSurfaceVariant }]}>{line}</Label>
              {result === 'success' && hardwareKeys.hasKeyboard() ? (
                <Label style={[styles.key, { color: colors.onSurfaceVariant, borderColor: colors.outlineVariant }]}>
                  Enter ↵
                </Label>
              ) : null}
            </View>
            <Pressable
              ref={close}
              role="button"
              hitSlop={8}
              onPress={onClose}
              style={({ pressed }) => [
                styles.button,
                { backgroundColor: buttonColor ?? colors.surfaceVariant },
                pressed && styles.pressed,
              ]}
            >
              <Label style={[styles.buttonText, { color: buttonColor ? ON_MAIN : ink }]}>{button}</Label>
            </Pressable>
          </DialogCard>
        </Animated.View>
      </PageLayer>
    </Portal>
  );
}

/**
 * Gives the card's opacity and the height of its disc. Both values are created once, so a new
 * render of the card doesn't restart the movement.
 */
function useEntrance(result: Result) {
  const [shown] = useState(() => new Animated.Value(0));
  const [hop] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const fade = Animated.timing(shown, {
      toValue: 1,
      duration: 220,
      easing: Easing.out(Easing.cubic),
      useNativeDriver,
    });
    // One half of a hop, up or down.
    const to = (toValue: number, easing: (value: number) => number) =>
      Animated.timing(hop, { toValue, duration: 360, easing, useNativeDriver });
    // Up by 8 and back to 0, each in 360 ms, so a hop takes 720 ms. It ends where it began, so the
    // loop has no visible jump. The disc slows down towards the top and speeds up on the way down,
    // as a thrown ball does.
    const hopping = Animated.loop(Animated.sequence([to(-8, Easing.out(Easing.quad)), to(0, Easing.in(Easing.quad))]));
    fade.start();
    // After a wrong answer `hop` stays 0 and the disc rests.
    if (result === 'success') hopping.start();
    // The loop has no end of its own, so it must be stopped when the card goes. The fade is over
    // after 220 ms anyway.
    return () => hopping.stop();
  }, [shown, hop, result]);
  return { shown, hop };
}

/**
 * The card centres its children, so the button needs `alignSelf: 'stretch'` to fill the width. The
 * disc is round because its radius, 42, is half its side.
 */
const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: 14, maxWidth: 384, padding: 28, borderRadius: 24 },
  disc: { alignItems: 'center', justifyContent: 'center', width: 84, height: 84, borderRadius: 42 },
  title: { fontSize: 22, lineHeight: 30, fontWeight: '800', textAlign: 'center' },
  sentence: { fontSize: 18, lineHeight: 26, fontWeight: '600', textAlign: 'center' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  text: { fontSize: 15, lineHeight: 24 },
  key: { paddingHorizontal: 6, borderWidth: 1, borderRadius: 6, fontSize: 12, lineHeight: 18 },
  button: {
    alignItems: 'center',
    justifyContent: 'center',
    alignSelf: 'stretch',
    minHeight: 48,
    marginTop: 8,
    borderRadius: 14,
  },
  pressed: { opacity: 0.86 },
  buttonText: { fontSize: 17, fontWeight: '700' },
});
