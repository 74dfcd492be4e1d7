import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { Image, Pressable, type PressableProps, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { trackEvent } from '@/app/analytics';
import { clamp, toText } from '@/app/values/values';
import shadow from '../../../assets/images/book-shadow.png';
import coverOverlay from '../../../assets/images/cover-overlay.png';
import { coverAddress, DEFAULT_COVER, isStockCover, useRemoteBookCoverSource } from './bookCovers';
import { Label } from '@/app/components/Label';

const DEFAULT_TITLE = '英语教材';

type BookCardProps = Pick<PressableProps, 'onHoverIn' | 'onHoverOut'> & {
  bookId?: string | number;
  cover?: unknown;
  title?: unknown;
  /** Whether a book without a title is called "英语教材". */
  allowTitleFallback?: boolean;
  width?: number;
  height?: number;
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
  showBottomOverlayGradient?: boolean;
  /** How far the title stands above the lower edge. */
  titleBottomInset?: number;
};

/** A pack as a standing book: its cover, or a packaged one with the title on it. */
export function BookCard({
  bookId,
  cover,
  title: givenTitle,
  allowTitleFallback = true,
  width = 200,
  height = 274,
  onPress,
  style,
  showBottomOverlayGradient = true,
  titleBottomInset = height * 0.12,
  onHoverIn,
  onHoverOut,
}: BookCardProps) {
  const address = coverAddress(cover);
  const { imageSource, setImageSource } = useRemoteBookCoverSource({
    hasEffectiveCover: Boolean(address),
    normalizedCover: address,
    fallbackSource: DEFAULT_COVER,
  });
  const title = (typeof givenTitle === 'string' && givenTitle.trim()) || (allowTitleFallback ? DEFAULT_TITLE : '');
  const isUntitled = imageSource === DEFAULT_COVER || isStockCover(address);

  const open = () => {
    trackEvent('书本点击', toText(bookId) || 'unknown', title || 'unknown');
    onPress?.();
  };

  return (
    <Pressable
      role={onPress ? 'button' : 'img'}
      aria-label={title || DEFAULT_TITLE}
      focusable={Boolean(onPress)}
      onPress={onPress && open}
      onHoverIn={onHoverIn}
      onHoverOut={onHoverOut}
      style={({ pressed }) => [{ width, height }, onPress ? pressed && styles.pressed : styles.still, style]}
    >
      <BookShadow width={width} height={height} />
      {imageSource ? (
        <View style={styles.cover}>
          <Image
            source={imageSource}
            fadeDuration={0}
            resizeMode="cover"
            onError={() => setImageSource(DEFAULT_COVER)}
            style={styles.picture}
          />
          <Image source={coverOverlay} fadeDuration={0} resizeMode="stretch" style={styles.picture} />
          {showBottomOverlayGradient ? (
            <LinearGradient colors={['rgba(0,0,0,0)', 'rgba(0,0,0,0.5)']} style={[styles.foot, { height: width }]} />
          ) : null}
          {title && isUntitled ? (
            <View style={[styles.title, { bottom: titleBottomInset, maxHeight: height * 0.44 }]}>
              <FittedTitle key={`${width} ${title}`} title={title} width={width} />
            </View>
          ) : null}
        </View>
      ) : null}
    </Pressable>
  );
}

/** What a standing book throws on the floor; it reaches below the book. */
export function BookShadow({ width, height }: { width: number; height: number }) {
  const depth = Math.max(40, Math.round(0.4 * Math.min(width, height)));
  const top = Math.max(0, Math.round(height - 0.56 * depth));
  return (
    <Image
      source={shadow}
      fadeDuration={0}
      resizeMode="stretch"
      style={[styles.shadow, { top, width, height: depth }]}
    />
  );
}

const MOST_LINES = 3;

/** The title in the largest letters that leave it within three lines. */
function FittedTitle({ title, width }: { title: string; width: number }) {
  const [fontSize, setFontSize] = useState(() => clamp(Math.round(0.085 * width), 11, 17));
  const [isFitted, setIsFitted] = useState(false);
  const lineHeight = Math.round(1.25 * fontSize);
  const room = MOST_LINES * lineHeight;

  const fit = (height: number) => {
    if (height > room + 1 && fontSize > 1) setFontSize(fontSize - 1);
    else setIsFitted(true);
  };

  return (
    <View style={{ maxHeight: room, overflow: 'hidden' }}>
      <Label
        onLayout={({ nativeEvent }) => fit(nativeEvent.layout.height)}
        style={[styles.letters, { fontSize, lineHeight }, !isFitted && styles.invisible]}
      >
        {title}
      </Label>
    </View>
  );
}

const styles = StyleSheet.create({
  pressed: { opacity: 0.85 },
  still: { cursor: 'auto' },
  shadow: { position: 'absolute', left: 0 },
  cover: { ...StyleSheet.absoluteFill, borderRadius: 4, overflow: 'hidden', pointerEvents: 'none' },
  picture: { ...StyleSheet.absoluteFill, width: '100%', height: '100%' },
  foot: { position: 'absolute', left: 0, right: 0, bottom: 0 },
  title: { position: 'absolute', left: '12%', right: '12%', justifyContent: 'flex-end', overflow: 'hidden' },
  letters: {
    color: '#FFFFFF',
    fontWeight: '300',
    textAlign: 'center',
    textShadowColor: 'rgba(0, 0, 0, 0.35)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 3,
  },
  invisible: { opacity: 0 },
});
