/*
 * Shows the current notice of the shared store in one place at a time, however many Notices are
 * mounted. Each open one enters its symbol in the store's `hosts`, and the last in that list draws
 * the notice. The bar drops in, waits until the notice's `endsAt`, lifts out of sight and only
 * then has hideToast remove the notice by its number.
 */
import { type ComponentType, Fragment, type ReactNode, useEffect, useLayoutEffect, useState } from 'react';
import { Animated, Pressable, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { ON_MAIN } from '@/app/theme/roles';
import { AboveWindows } from '@/platform/aboveWindows';
import { useNativeDriver } from '@/platform/animation';
import { NOTICE_GROUNDS } from './colors';
import { Icon } from './Icon';
import { hideToast, type Notice, useNotices } from './notify';
import { useResolvedSafeAreaInsets } from './safeArea';

/** Notices appear below the page's header bar, or they would cover the back button. */
const PAGE_BAR = 64;

/**
 * The layer starts PAGE_BAR below the top inset, so the bar must rise by that much more to leave
 * the window: -164 in all.
 */
const HIDDEN = -100 - PAGE_BAR;

const drop = (offset: Animated.Value) =>
  Animated.spring(offset, { toValue: 0, bounciness: 8, useNativeDriver }).start();

/**
 * An animation that is stopped or replaced ends with `finished` false, so an interrupted lift
 * doesn't remove the notice.
 */
const lift = (offset: Animated.Value, whenGone: () => void) =>
  Animated.timing(offset, { toValue: HIDDEN, duration: 300, useNativeDriver }).start(
    ({ finished }) => finished && whenGone(),
  );

type NoticesProps = {
  isOpen?: boolean;
  /** Whether the messages appear in a dialog's window. */
  isInWindow?: boolean;
};

/** Messages appear in the topmost dialog: elsewhere, Android hides them, and browsers' screen readers ignore them. */
export function Notices({ isOpen = true, isInWindow = false }: NoticesProps) {
  const [host] = useState(() => Symbol('notices'));
  // Windows go to the end of the list and pages to its start, so a window wins even over a page
  // that mounts later. With [page], an opening dialog makes it [page, dialog]; closing it leaves
  // [page], which then draws the notice.
  useLayoutEffect(() => {
    if (!isOpen) return;
    useNotices.setState(({ hosts }) => ({ hosts: isInWindow ? [...hosts, host] : [host, ...hosts] }));
    return () => useNotices.setState(({ hosts }) => ({ hosts: hosts.filter((other) => other !== host) }));
  }, [isOpen, isInWindow, host]);
  const notice = useNotices(({ notice: shown, hosts }) => (hosts.at(-1) === host ? shown : null));
  if (!notice) return null;
  const Place: ComponentType<{ children: ReactNode }> = isInWindow ? Fragment : AboveWindows;
  // The key gives each notice a new bar, with its own offset and timer.
  return (
    <Place>
      <ToastNotification key={notice.number} {...notice} />
    </Place>
  );
}

function ToastNotification({ number, message, type, endsAt }: Notice) {
  const [offset] = useState(() => new Animated.Value(HIDDEN));
  const insets = useResolvedSafeAreaInsets({ minimumTopInset: 12 });
  const { width } = useWindowDimensions();

  useEffect(() => {
    drop(offset);
    // Counts the time left, not a full duration, since the bar is mounted again when the notice
    // changes windows: after 1500 of 2000 ms, the next bar stays for 500.
    const timer = setTimeout(() => lift(offset, () => hideToast(number)), endsAt - Date.now());
    return () => {
      clearTimeout(timer);
      offset.stopAnimation();
    };
  }, [number, endsAt, offset]);

  const backgroundColor = NOTICE_GROUNDS[type];
  return (
    <View style={[styles.layer, { top: insets.top + PAGE_BAR }]}>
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
          onPress={() => lift(offset, () => hideToast(number))}
        >
          <Icon name="close" size={18} color={ON_MAIN} />
        </Pressable>
      </Animated.View>
    </View>
  );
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
  message: { flex: 1, color: ON_MAIN, fontSize: 14, fontWeight: '500', lineHeight: 20 },
});
