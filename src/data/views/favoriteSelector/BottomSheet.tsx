/*
 * Draws a modal sheet at the bottom of the window that slides up when opened and down when closed.
 * One animated offset drives both the sheet's position and the veil's opacity, so the two can't
 * drift apart. The modal follows isShown rather than isOpen, because it has to stay visible until
 * the closing slide has ended.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { Animated, Easing, Modal, StyleSheet } from 'react-native';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import { TABLET_MAX_WIDTH } from '@/app/screen/screen';
import { useLayer } from '@/app/screen/useLayer';
import { useWindow } from '@/app/screen/useWindow';
import { shape } from '@/app/theme/tokens';
import { useNativeDriver } from '@/platform/animation';
import { useKeyboardHeight } from '@/platform/keyboard';
import { modalBack } from '@/platform/modalBack';
import { Veil } from '../parts/DialogLayer';

/** How far below its place a closed sheet lies. */
const BELOW = 420;

/** On a low window a sheet needs more than its share of it. */
const LEAST_HEIGHT = 240;

type BottomSheetProps = {
  isOpen: boolean;
  /** The accessible name. */
  label: string;
  onClose: () => void;
  veil: string;
  background: string;
  children: ReactNode;
};

export function BottomSheet({ isOpen, label, onClose, veil, background, children }: BottomSheetProps) {
  useLayer(isOpen, onClose);
  const { isShown, offset } = useSlide(isOpen);
  // The sheet may take 40% of the height, but never has a limit under LEAST_HEIGHT: a window of
  // 1000 allows 400, one of 500 allows 240 instead of 200.
  const { width, height } = useWindow();
  const insets = useResolvedSafeAreaInsets({ minimumBottomInset: 12 });
  // An open keyboard lifts the sheet by its height. The bottom inset then lies behind the
  // keyboard, so a plain padding of 12 replaces it.
  const keyboardHeight = useKeyboardHeight();
  // The veil is clear at offset 420, half faded in at 210 and full at 0.
  const opacity = offset.interpolate({ inputRange: [0, BELOW], outputRange: [1, 0] });
  return (
    <Modal
      visible={isShown}
      transparent
      animationType="none"
      statusBarTranslucent
      navigationBarTranslucent
      aria-label={label}
      {...modalBack(onClose)}
    >
      <Animated.View style={[StyleSheet.absoluteFill, { opacity }]}>
        <Veil color={veil} onPress={onClose} />
      </Animated.View>
      <Animated.View
        style={[
          styles.sheet,
          {
            backgroundColor: background,
            bottom: keyboardHeight,
            width: width < TABLET_MAX_WIDTH ? '100%' : '40%',
            maxHeight: Math.max(LEAST_HEIGHT, Math.round(height * 0.4)),
            paddingBottom: keyboardHeight ? 12 : insets.bottom,
            transform: [{ translateY: offset }],
          },
        ]}
      >
        {children}
      </Animated.View>
    </Modal>
  );
}

/** Moves a sheet in and out, from `below` its place; it is shown until it is out. */
export function useSlide(isOpen: boolean, below = BELOW) {
  // The initializer makes one value for the component's whole life; a new one on each render would
  // lose the position.
  const [offset] = useState(() => new Animated.Value(below));
  const [isShown, setIsShown] = useState(isOpen);
  // Set while rendering, so the modal is already visible when the effect starts the opening slide.
  if (isOpen && !isShown) setIsShown(true);
  useEffect(() => {
    if (!isShown) return;
    const slide = Animated.timing(
      offset,
      isOpen
        ? { toValue: 0, duration: 260, easing: Easing.out(Easing.cubic), useNativeDriver }
        : { toValue: below, duration: 220, easing: Easing.in(Easing.cubic), useNativeDriver },
    );
    // A slide that was stopped reports finished as false and changes nothing. Otherwise, reopening
    // a sheet halfway down would still hide it.
    slide.start(({ finished }) => finished && setIsShown(isOpen));
    // Stops the old slide before the next begins, which then sets out from wherever the sheet is.
    return () => slide.stop();
  }, [isOpen, isShown, offset, below]);
  return { isShown, offset };
}

const styles = StyleSheet.create({
  sheet: {
    position: 'absolute',
    alignSelf: 'center',
    borderTopLeftRadius: shape.modal,
    borderTopRightRadius: shape.modal,
    overflow: 'hidden',
  },
});
