/*
 * Paints a book cover from back to front: the theme's surface colour, the picture, an overlay, a
 * gradient at the foot and the title. The cover hook supplies the picture and says whether the
 * title has to be drawn; without a picture the gradient is left out too.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { memo, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useAppTheme } from '@/app/theme/themes';
import { Picture } from '@/platform/picture';
import coverOverlay from '../../../assets/images/cover-overlay.webp';
import { useCover } from './bookCovers';
import { COVER_TITLE_GRADIENT } from './colors';

type BookCoverProps = {
  cover: unknown;
  width: number;
  hasGradient: boolean;
  style: StyleProp<ViewStyle>;
  /** Only drawn on covers that don't contain the title. */
  title?: ReactNode;
};

export const BookCover = memo(function BookCover({ cover, width, hasGradient, style, title }: BookCoverProps) {
  const { colors } = useAppTheme();
  const { picture, isUntitled } = useCover(cover);
  return (
    <View style={[styles.frame, { backgroundColor: colors.surfaceVariant }, style]}>
      {picture ? <Picture {...picture} fit="cover" /> : null}
      {OVERLAY}
      {picture && hasGradient ? (
        <LinearGradient colors={COVER_TITLE_GRADIENT} style={[styles.foot, { height: width }]} />
      ) : null}
      {isUntitled ? title : null}
    </View>
  );
});

/**
 * The frame takes no pointer events, so a tap on the cover goes to the button around it.
 */
const styles = StyleSheet.create({
  frame: { borderRadius: 4, overflow: 'hidden', pointerEvents: 'none' },
  foot: { position: 'absolute', left: 0, right: 0, bottom: 0 },
});

/**
 * Made once outside the component, so React meets the same element at each render and can skip it.
 */
const OVERLAY = <Picture source={coverOverlay} fit="stretch" />;
