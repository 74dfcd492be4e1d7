import { LinearGradient } from 'expo-linear-gradient';
import { memo, useEffect, useEffectEvent, useMemo, useState } from 'react';
import {
  Image,
  type LayoutChangeEvent,
  Pressable,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { trackEvent } from '@/app/analytics';
import { useAppTheme } from '@/app/theme/themes';
import { toText } from '@/app/values/values';
import { coverAddress, DEFAULT_COVER, useRemoteBookCoverSource } from '@/data/views/bookCovers';
import { Label } from '@/app/components/Label';
import coverOverlay from '../../../assets/images/cover-overlay.png';
import { type CardSizes, cardSizes, fitsDescription, learnerNumber } from './cardSizes';

const DEFAULT_TITLE = '英语教材';

type BookCardProps = {
  bookId?: unknown;
  cover?: unknown;
  title?: unknown;
  description?: unknown;
  learnedCount?: unknown;
  /** In place of the line about learners. */
  learnedText?: unknown;
  /** Whether a book without a title is called "英语教材". */
  allowTitleFallback?: boolean;
  width?: number;
  height?: number;
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
  showBottomOverlayGradient?: boolean;
  textScale?: number;
  forceHideDescription?: boolean;
  /** Told whether the description finds no room, so that the cards of a grid can look alike. */
  onHideDescriptionNeededChange?: (isNeeded: boolean) => void;
};

const textOf = (value: unknown): string => (typeof value === 'string' ? value.trim() : '');

/** A book of a catalogue: its cover, and beside it what it is about and how many learn with it. */
export function BookCard({
  bookId,
  cover,
  title: givenTitle,
  description,
  learnedCount,
  learnedText,
  allowTitleFallback = true,
  width,
  height,
  onPress,
  style,
  showBottomOverlayGradient = true,
  textScale,
  forceHideDescription = false,
  onHideDescriptionNeededChange,
}: BookCardProps) {
  const { colors, dark } = useAppTheme();
  const sizes = useMemo(() => cardSizes(width, height, textScale), [width, height, textScale]);
  const title = textOf(givenTitle) || (allowTitleFallback ? DEFAULT_TITLE : '');
  const { hasRoom, measureTitle } = useRoomForDescription(bookId, sizes, onHideDescriptionNeededChange);

  const open = () => {
    trackEvent('书本点击', toText(bookId) || 'unknown', title || 'unknown');
    onPress?.();
  };

  return (
    <Pressable
      role={onPress ? 'button' : 'img'}
      aria-label={title || DEFAULT_TITLE}
      onPress={onPress && open}
      style={(state) => [
        styles.card,
        { width: sizes.width, height: sizes.height, padding: sizes.margin, gap: sizes.gap },
        { backgroundColor: colors.surface, borderColor: dark ? colors.outlineVariant : '#ECE9F7' },
        onPress && isTouched(state) && styles.touched,
        onPress && state.pressed && styles.pressed,
        style,
      ]}
    >
      <Cover cover={cover} sizes={sizes} hasGradient={showBottomOverlayGradient} />
      {sizes.hasTexts ? (
        <View style={styles.texts}>
          <Label
            numberOfLines={2}
            onLayout={measureTitle}
            style={[styles.title, sizes.title, { marginTop: sizes.titleTop, color: colors.onSurface }]}
          >
            {title}
          </Label>
          {hasRoom && !forceHideDescription ? (
            <Label
              numberOfLines={2}
              style={[sizes.small, { marginTop: sizes.descriptionTop, color: colors.onSurfaceVariant }]}
            >
              {textOf(description) || '暂无详情介绍'}
            </Label>
          ) : null}
          <Label numberOfLines={1} style={[styles.learners, sizes.small, { color: colors.onSurfaceVariant }]}>
            {textOf(learnedText) || `已有${learnerNumber(learnedCount) ?? 0}人学习`}
          </Label>
        </View>
      ) : null}
    </Pressable>
  );
}

/**
 * Most cards have room for the longest title and a description. Only the others are measured: that is slow in a grid,
 * and until it is done a guess would make all its cards flicker.
 */
function useRoomForDescription(bookId: unknown, sizes: CardSizes, report?: (isNeeded: boolean) => void) {
  const [titleHeight, setTitleHeight] = useState<number | null>(null);
  const hasAlwaysRoom = fitsDescription(sizes, 2 * sizes.title.lineHeight);
  const hasRoom = hasAlwaysRoom || (titleHeight !== null && fitsDescription(sizes, titleHeight));
  const isKnown = hasAlwaysRoom || titleHeight !== null;

  const tell = useEffectEvent((isNeeded: boolean) => report?.(isNeeded));
  useEffect(() => {
    if (isKnown) tell(!hasRoom);
  }, [bookId, isKnown, hasRoom]); // a card may take another book

  const measureTitle = ({ nativeEvent }: LayoutChangeEvent) => setTitleHeight(Math.round(nativeEvent.layout.height));
  return { hasRoom, measureTitle: hasAlwaysRoom ? undefined : measureTitle };
}

/** Browsers also report a pointer that rests on a control. */
const isTouched = (state: { pressed: boolean; hovered?: boolean }) => state.pressed || state.hovered === true;

type CoverProps = { cover: unknown; sizes: CardSizes; hasGradient: boolean };

const Cover = memo(function Cover({ cover, sizes, hasGradient }: CoverProps) {
  const address = coverAddress(cover);
  const { imageSource, setImageSource } = useRemoteBookCoverSource({
    hasEffectiveCover: Boolean(address),
    normalizedCover: address,
    fallbackSource: DEFAULT_COVER,
  });
  return (
    <View style={[styles.cover, sizes.cover]}>
      {imageSource ? (
        <>
          <Image
            source={imageSource}
            fadeDuration={0}
            resizeMode="cover"
            onError={() => setImageSource(DEFAULT_COVER)}
            style={styles.picture}
          />
          {OVERLAY}
          {hasGradient ? (
            <LinearGradient
              colors={['rgba(0,0,0,0)', 'rgba(0,0,0,0.5)']}
              style={[styles.foot, { height: sizes.cover.width }]}
            />
          ) : null}
        </>
      ) : null}
    </View>
  );
});

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 12,
    overflow: 'hidden',
  },
  touched: { borderColor: '#A78BFA' },
  pressed: { opacity: 0.85 },
  texts: { flex: 1, alignSelf: 'stretch' },
  learners: { marginTop: 'auto' },
  title: { fontWeight: '600' },
  cover: { borderRadius: 4, overflow: 'hidden', pointerEvents: 'none' },
  picture: { ...StyleSheet.absoluteFill, width: '100%', height: '100%' },
  foot: { position: 'absolute', left: 0, right: 0, bottom: 0 },
});

const OVERLAY = <Image source={coverOverlay} fadeDuration={0} resizeMode="stretch" style={styles.picture} />;
