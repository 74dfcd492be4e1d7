/*
 * Shows one message bar under the control of its parent. When `visible` turns true, an effect
 * drops the bar in and starts a timer; the timer or the close button lifts it out and then calls
 * onDismiss. The parent has to answer by setting `visible` to false, as the component doesn't hide
 * itself. That runs the effect's cleanup, which readies the same offset for the next showing.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { Animated, Pressable, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { AboveWindows } from '@/platform/aboveWindows';
import { useNativeDriver } from '@/platform/animation';
import { Icon } from './Icon';
import { useResolvedSafeAreaInsets } from './safeArea';

export type ToastType = 'success' | 'error' | 'info';

const BACKGROUNDS: Record<ToastType, string> = { success: '#15803D', error: '#DC2626', info: '#2563EB' };
/**
 * Relative to the bar's own place below the top inset, and far enough up to be out of sight.
 */
const HIDDEN = -100;

const drop = (offset: Animated.Value) =>
  Animated.spring(offset, { toValue: 0, bounciness: 8, useNativeDriver }).start();

/**
 * A lift that is stopped midway reports `finished` as false, so onDismiss isn't called for it.
 */
const lift = (offset: Animated.Value, whenGone: () => void) =>
  Animated.timing(offset, { toValue: HIDDEN, duration: 300, useNativeDriver }).start(
    ({ finished }) => finished && whenGone(),
  );

type ToastProps = {
  visible: boolean;
  message: string;
  /**
   * Milliseconds until the bar starts to leave; onDismiss follows after the lift of 300 ms, so by
   * default about 2300 ms after the start.
   */
  duration?: number;
  onDismiss?: () => void;
  type?: ToastType;
  /** Above everything on the screen, or just where the host places it. */
  usePortal?: boolean;
};

/**
 * A message bar that drops in at the top of the window and leaves by itself. Where one message may follow another, a key
 * gives each its own time.
 */
export function ToastNotification({
  visible,
  message,
  duration = 2000,
  onDismiss,
  type = 'success',
  usePortal = true,
}: ToastProps) {
  const [offset] = useState(() => new Animated.Value(HIDDEN));
  // Calls the latest onDismiss without being a dependency of the effect; otherwise a parent that
  // passes a new function at each drawing would restart the timer.
  const dismiss = useEffectEvent(() => onDismiss?.());
  const insets = useResolvedSafeAreaInsets({ minimumTopInset: 12 });
  const { width } = useWindowDimensions();

  useEffect(() => {
    if (!visible) return;
    drop(offset);
    const timer = setTimeout(() => lift(offset, dismiss), duration);
    // The offset outlives a hidden phase, so without the reset the next showing would start where
    // this one ended instead of dropping in.
    return () => {
      clearTimeout(timer);
      offset.stopAnimation();
      offset.setValue(HIDDEN);
    };
  }, [visible, duration, offset]);

  // Comes after the hooks, which must run at every drawing, also while nothing is shown.
  if (!visible) return null;

  // Falls back to the success colour if a caller outside of type checking passes another type.
  const backgroundColor = BACKGROUNDS[type] ?? BACKGROUNDS.success;
  const layer = (
    <View style={[styles.layer, { top: insets.top }]}>
      <Animated.View
        role="status"
        aria-live="polite"
        style={[
          styles.bar,
          { backgroundColor, shadowColor: backgroundColor, width: Math.min(width - 32, 400) },
          { transform: [{ translateY: offset }] },
        ]}
      >
        <Text style={styles.message}>{message}</Text>
        <Pressable
          role="button"
          aria-label="关闭提示"
          style={styles.close}
          onPress={() => lift(offset, () => onDismiss?.())}
        >
          <Icon name="close" size={18} color="#FFFFFF" />
        </Pressable>
      </Animated.View>
    </View>
  );
  return usePortal ? <AboveWindows>{layer}</AboveWindows> : layer;
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', left: 0, right: 0, zIndex: 9999, alignItems: 'center', pointerEvents: 'box-none' },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 12,
    paddingHorizontal: 20,
    borderRadius: 24,
    shadowOffset: { width: 0, height: 4 },
    shadowOpacity: 0.3,
    shadowRadius: 12,
    elevation: 6,
  },
  close: { padding: 13, margin: -13 }, // as large as a fingertip, without making the bar higher
  message: { flex: 1, color: '#FFFFFF', fontSize: 14, fontWeight: '500', lineHeight: 20 },
});
