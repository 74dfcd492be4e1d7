/*
 * Opens a card over a veil for a tapped word and plays its motion in and out. The inner popup is
 * mounted only while there is something to show, so each opening starts with new animation values.
 * The veil, the close button and the back layer share one `close`, which plays the exit first and
 * only then tells the owner. The owner must then hide the popup; if it does so earlier, the card
 * disappears without the exit.
 */
import { useEffect, useState } from 'react';
import { Animated, Easing, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Veil } from '@/app/components/DialogCard';
import { LayerWindow } from '@/app/components/DialogWindow';
import { Icon } from '@/app/components/Icon';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import { whenPressed } from '@/app/components/whenPressed';
import { useBackLayer } from '@/app/screen/useBackLayer';
import { useWindow } from '@/app/screen/useWindow';
import type { FavoriteCandidate } from '@/data/books/favoriteRules';
import { useNativeDriver } from '@/platform/animation';
import { resolveSentenceViewModalTheme, SENTENCE_VIEW_ACCENTS } from '@/text/colors';
import { PopupContent } from './PopupContent';
import type { TappedWord } from './popupWord';

export type WordDetailModalProps = {
  visible: boolean;
  /** Null while the popup is closed. */
  data: TappedWord | null;
  /**
   * Called at the end of the exit, not at the press. The popup stays mounted until the owner
   * changes `visible` or `data`.
   */
  onClose: () => void;
  onOpenDetail?: (word: string) => void;
  onOpenFavoriteSelector?: (item: FavoriteCandidate) => void;
  /**
   * The dark theme is used when this is left out.
   */
  isDark?: boolean;
};

/** The popup for a tapped word of a sentence. */
export function WordDetailModal({ visible, data, ...props }: WordDetailModalProps) {
  return visible && data ? <OpenPopup {...props} data={data} /> : null;
}

type OpenPopupProps = Omit<WordDetailModalProps, 'visible' | 'data'> & { data: TappedWord };

function OpenPopup({ data, onClose, isDark = true, ...content }: OpenPopupProps) {
  const { close, card, veil } = useMotion(onClose);
  // Can be always on, because this component exists only while the popup is open.
  useBackLayer(true, close);
  const theme = resolveSentenceViewModalTheme(isDark);
  const { top, right, bottom, left } = useResolvedSafeAreaInsets({ minimumTopInset: 12, minimumBottomInset: 12 });
  const window = useWindow();
  // The height (px) that the card may fill: 24 is the 12 px of padding above and below it. In a
  // window 400 px high with insets of 12, room is 400 - 24 - 24 = 352, and the least height
  // shrinks from 456 to that.
  const room = window.height - top - bottom - 24;
  // 32 is the padding of 16 px on both sides. Without side insets, a window of 360 px gives a card
  // of 328, and one of 800 px stops at 384.
  const width = Math.min(LARGEST_WIDTH, window.width - left - right - 32);
  return (
    <LayerWindow title={data.word}>
      <Animated.View style={[StyleSheet.absoluteFill, veil]}>
        <Veil color={SENTENCE_VIEW_ACCENTS.modalBackdrop} onPress={close} />
      </Animated.View>
      <View
        style={[
          styles.window,
          { paddingTop: top + 12, paddingBottom: bottom + 12, paddingLeft: left + 16, paddingRight: right + 16 },
        ]}
      >
        <Animated.View
          style={[
            styles.card,
            {
              width,
              minHeight: Math.min(LEAST_HEIGHT, room),
              backgroundColor: theme.cardBg,
              borderColor: theme.cardBorder,
            },
            card,
          ]}
        >
          <ScrollView
            keyboardShouldPersistTaps="handled"
            showsVerticalScrollIndicator={false}
            contentContainerStyle={styles.content}
          >
            <PopupContent {...content} tapped={data} theme={theme} width={width} />
          </ScrollView>
          <CloseButton theme={theme} onPress={close} />
        </Animated.View>
      </View>
    </LayerWindow>
  );
}

type CloseButtonProps = { theme: ReturnType<typeof resolveSentenceViewModalTheme>; onPress: () => void };

/**
 * Lies outside the scroll view and after it, so it stays in its corner above the content while
 * that scrolls.
 */
const CloseButton = ({ theme, onPress }: CloseButtonProps) => (
  <Pressable
    role="button"
    aria-label="关闭"
    onPress={onPress}
    hitSlop={8}
    style={whenPressed([styles.close, { backgroundColor: theme.cardBg, borderColor: theme.closeBorder }])}
  >
    {/* Below this transparent colour the button is opaque, or a picture would shine through. */}
    <View style={[StyleSheet.absoluteFill, { backgroundColor: theme.closeBg }]} />
    <Icon name="close" size={18} color={theme.closeIcon} />
  </Pressable>
);

/**
 * Keeps a card with little text at one height (px) when the details replace the spinner.
 */
const LEAST_HEIGHT = 456;
const LARGEST_WIDTH = 384;
/**
 * Starts fast and settles slowly.
 */
const CURVE = Easing.bezier(0.23, 1, 0.32, 1);
/**
 * Suits only opacity and transforms as long as the native driver may be on; it couldn't animate a
 * height or another layout value.
 */
const timing = (value: Animated.Value, toValue: number, duration: number) =>
  Animated.timing(value, { toValue, duration, easing: CURVE, useNativeDriver });

/** `onClosed` is called after the popup has slid out. */
function useMotion(onClosed: () => void) {
  // Runs from 0 (away) to 1 (in place). Opacity has a value of its own because it is faster on the
  // way in, 200 ms against 260.
  const [place] = useState(() => new Animated.Value(0));
  const [opacity] = useState(() => new Animated.Value(0));
  const [isClosing, setIsClosing] = useState(false);

  useEffect(() => {
    const opening = Animated.parallel([timing(place, 1, 260), timing(opacity, 1, 200)]);
    opening.start();
    return () => opening.stop();
  }, [place, opacity]);

  function close(): void {
    // Once the closing state is rendered, further presses do nothing and can't start the exit
    // again.
    if (isClosing) return;
    setIsClosing(true);
    // Uses the same values as the opening, so a popup closed halfway in leaves from where it is
    // instead of jumping.
    Animated.parallel([timing(place, 0, 160), timing(opacity, 0, 160)]).start(onClosed);
  }

  // Halfway, at 0.5, the card is 10 px below its place and at 0.95 of its size.
  const between = (outputRange: [number, number]) => place.interpolate({ inputRange: [0, 1], outputRange });
  return {
    close,
    veil: { opacity },
    card: { opacity, transform: [{ translateY: between([20, 0]) }, { scale: between([0.9, 1]) }] },
  };
}

/**
 * The window's view covers the veil, so `box-none` is needed to let presses beside the card reach
 * the veil and close the popup.
 */
const styles = StyleSheet.create({
  window: { flex: 1, alignItems: 'center', justifyContent: 'center', pointerEvents: 'box-none' },
  card: {
    flexShrink: 1,
    borderWidth: 1,
    borderRadius: 24,
    boxShadow: '0 25px 60px rgba(0, 0, 0, 0.35)',
    overflow: 'hidden',
  },
  content: { flexGrow: 1, padding: 24 },
  close: {
    position: 'absolute',
    top: 16,
    right: 16,
    width: 36,
    height: 36,
    borderWidth: 1,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
  },
});
