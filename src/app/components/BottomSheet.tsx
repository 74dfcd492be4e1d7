/*
 * Slides a sheet up from the bottom edge over a dark veil. A single `progress` from 0 to 1 drives
 * both the veil's opacity and the sheet's offset, so the two stay in step. The sheet stays
 * rendered until `usePresence` stops reporting it as shown, which leaves time for the way out.
 */
import { type ReactNode, use } from 'react';
import { Animated, Easing, StyleSheet } from 'react-native';
import { isDesktopWidth } from '@/app/screen/screen';
import { InFront, useBackLayer } from '@/app/screen/useBackLayer';
import { useWindow } from '@/app/screen/useWindow';
import { useAppTheme } from '@/app/theme/themes';
import { shape } from '@/app/theme/tokens';
import { useKeyboardHeight } from '@/platform/keyboard';
import { useDarkEdge, Veil } from './DialogCard';
import { LayerWindow } from './DialogWindow';
import { useResolvedSafeAreaInsets } from './safeArea';
import { usePresence } from './usePresence';

const SLIDE = {
  in: { duration: 260, easing: Easing.out(Easing.cubic) },
  out: { duration: 220, easing: Easing.in(Easing.cubic) },
};

type BottomSheetProps = {
  isOpen: boolean;
  title: string;
  /** A fixed height, or a limit up to which the sheet grows with its content. */
  size: { height: number } | { maxHeight: number };
  onClose: () => void;
  /** Called for a tap on the dark backdrop. */
  onVeilPress?: () => void;
  veil?: string;
  children: ReactNode;
};

export function BottomSheet({ isOpen: isWanted, title, size, onClose, onVeilPress, veil, children }: BottomSheetProps) {
  // Inside a dialog that closes, `InFront` turns false and the sheet closes too, without a call to
  // `onClose`.
  const isOpen = use(InFront) && isWanted;
  useBackLayer(isOpen, onClose);
  const { colors } = useAppTheme();
  const edge = useDarkEdge();
  // How far down the sheet starts. With a `maxHeight` the real height is unknown here, so the
  // limit is used, which is never less than the sheet's own height.
  const below = 'height' in size ? size.height : size.maxHeight;
  const { isShown, progress } = usePresence(isOpen, SLIDE);
  // A wide window gets a centred sheet of 40% width, which needs no side insets.
  const isWide = isDesktopWidth(useWindow().width);
  const { right, bottom, left } = useResolvedSafeAreaInsets({ minimumBottomInset: 12 });
  // An open keyboard lifts the sheet by its height, and the bottom inset then gives way to a
  // padding of 12.
  const keyboardHeight = useKeyboardHeight();
  // With a height of 400, a progress of 0.25 puts the sheet 300 below its place.
  const translateY = progress.interpolate({ inputRange: [0, 1], outputRange: [below, 0] });
  // This has to come after all hooks, since React needs the same hooks in each render.
  if (!isShown) return null;
  return (
    <LayerWindow title={title}>
      <Animated.View style={[StyleSheet.absoluteFill, { opacity: progress }]}>
        <Veil color={veil} onPress={onVeilPress} />
      </Animated.View>
      <Animated.View
        style={[
          styles.sheet,
          isWide ? styles.middle : { paddingLeft: left, paddingRight: right },
          size,
          edge,
          {
            backgroundColor: colors.surface,
            bottom: keyboardHeight,
            paddingBottom: keyboardHeight ? 12 : bottom,
            transform: [{ translateY }],
          },
        ]}
      >
        {children}
      </Animated.View>
    </LayerWindow>
  );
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
