/*
 * Draws the floating button that sends 'started' to the practice, and ties the Enter key to the
 * same action while it is mounted.
 */
import { StyleSheet } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import { useKeys } from '@/app/keys/keyLayers';
import { useAppTheme } from '@/app/theme/themes';
import { AnimatedView } from '../motion/AnimatedView';
import { useSendPractice } from '../practiceContext';

/** Starts the practice, as does the Enter key. */
export function StartButton() {
  const send = useSendPractice();
  const { colors } = useAppTheme();
  const { bottom } = useResolvedSafeAreaInsets();
  const start = () => send({ type: 'started' });
  // Starts nothing by itself: it returns `start` for Enter and false for other keys, and leaves
  // the call to `useKeys`.
  useKeys(true, ({ key }) => key === 'Enter' && start);
  return (
    <AnimatedView
      initial={{ opacity: 0 }}
      animate={{ opacity: 1, scale: 1 }}
      transition={{ duration: 0.15 }}
      whileTap={{ scale: 0.95 }}
      role="button"
      aria-label="开始学习"
      onPress={start}
      style={[styles.button, { bottom: bottom + 28, backgroundColor: colors.primary }]}
    >
      <Label style={[styles.text, { color: colors.onPrimary }]}>开始学习</Label>
      <Icon name="arrow-right" size={22} color={colors.onPrimary} />
    </AnimatedView>
  );
}

/**
 * The `bottom` offset is set on the element, because it depends on the safe area: an inset of 34
 * gives 62. The `zIndex` is above the 1100 of the deck's word count, and a radius of half the
 * minimum height makes the ends round.
 */
const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    alignSelf: 'center',
    zIndex: 1200,
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 20,
    paddingVertical: 10,
    borderRadius: 26,
  },
  text: { fontSize: 16, lineHeight: 24, fontWeight: '700' },
});
