import { type ReactNode, useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet } from 'react-native';
import { TABLET_MAX_WIDTH } from '@/app/screen/screen';
import { useLayer } from '@/app/screen/useLayer';
import { useWindow } from '@/app/screen/useWindow';
import { useAppTheme } from '@/app/theme/themes';
import { shape } from '@/app/theme/tokens';
import { useNativeDriver } from '@/platform/animation';
import { useKeyboardHeight } from '@/platform/keyboard';
import { Veil } from './DialogCard';
import { LayerWindow } from './DialogWindow';
import { useResolvedSafeAreaInsets } from './safeArea';

type BottomSheetProps = {
  isOpen: boolean;
  /** The accessible name. */
  title: string;
  /** How high it is, or may become with its content. */
  size: { height: number } | { maxHeight: number };
  onClose: () => void;
  /** At a tap above the sheet. */
  onVeilPress?: () => void;
  veil?: string;
  children: ReactNode;
};

/** Slides in from the lower edge of the window. It covers a phone's whole width, and the middle of a wide window. */
export function BottomSheet({ isOpen, title, size, onClose, onVeilPress, veil, children }: BottomSheetProps) {
  useLayer(isOpen, onClose);
  const { colors } = useAppTheme();
  const below = 'height' in size ? size.height : size.maxHeight;
  const { isShown, offset } = useSlide(isOpen, below);
  const isWide = useWindow().width >= TABLET_MAX_WIDTH;
  const { right, bottom, left } = useResolvedSafeAreaInsets({ minimumBottomInset: 12 });
  const keyboardHeight = useKeyboardHeight();
  const opacity = offset.interpolate({ inputRange: [0, below], outputRange: [1, 0] });
  return (
    <LayerWindow visible={isShown} title={title} animationType="none">
      <Animated.View style={[StyleSheet.absoluteFill, { opacity }]}>
        <Veil color={veil} onPress={onVeilPress} />
      </Animated.View>
      <Animated.View
        style={[
          styles.sheet,
          isWide ? styles.middle : { paddingLeft: left, paddingRight: right },
          size,
          {
            backgroundColor: colors.surface,
            bottom: keyboardHeight,
            paddingBottom: keyboardHeight ? 12 : bottom,
            transform: [{ translateY: offset }],
          },
        ]}
      >
        {children}
      </Animated.View>
    </LayerWindow>
  );
}

/** Moves a sheet in and out, from `below` its place; it is shown until it is out. */
function useSlide(isOpen: boolean, below: number) {
  const [offset] = useState(() => new Animated.Value(below));
  const [isShown, setIsShown] = useState(isOpen);
  if (isOpen && !isShown) setIsShown(true);
  useEffect(() => {
    if (!isShown) return offset.setValue(below); // the window may have been turned since it was open
    const slide = Animated.timing(
      offset,
      isOpen
        ? { toValue: 0, duration: 260, easing: Easing.out(Easing.cubic), useNativeDriver }
        : { toValue: below, duration: 220, easing: Easing.in(Easing.cubic), useNativeDriver },
    );
    slide.start(({ finished }) => finished && setIsShown(isOpen));
    return () => slide.stop();
  }, [isOpen, isShown, offset, below]);
  return { isShown, offset };
}

const styles = StyleSheet.create({
  sheet: {
    position: 'absolute',
    alignSelf: 'center',
    width: '100%',
    borderTopLeftRadius: shape.modal,
    borderTopRightRadius: shape.modal,
    overflow: 'hidden',
  },
  middle: { width: '40%' },
});
