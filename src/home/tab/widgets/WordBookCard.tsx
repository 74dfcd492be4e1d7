import { useMemo } from 'react';
import { Image, Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { trackEvent } from '@/app/analytics';
import { toText } from '@/app/values/values';
import { BookShadow } from '@/data/views/BookCard';
import { coverAddress, DEFAULT_COVER, useRemoteBookCoverSource } from '@/data/views/bookCovers';
import { Label } from '@/data/views/parts/Label';
import wordBook from '../../../../assets/images/word-book.png';
import { wordBookSizes } from './wordBookSizes';

const DEFAULT_TITLE = '英语教材';

type WordBookCardProps = {
  bookId?: unknown;
  cover?: unknown;
  title?: unknown;
  /** Whether a book without a title is called "英语教材". */
  allowTitleFallback?: boolean;
  width?: number;
  height?: number;
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
};

/** A word book as a standing book: they all look alike but for the picture in the middle. */
export function WordBookCard(props: WordBookCardProps) {
  const { bookId, cover, title, allowTitleFallback = true, width, height, onPress, style } = props;
  const sizes = useMemo(() => wordBookSizes(width, height), [width, height]);
  const name = (typeof title === 'string' && title.trim()) || (allowTitleFallback ? DEFAULT_TITLE : '');
  const address = coverAddress(cover);
  const { imageSource, setImageSource } = useRemoteBookCoverSource({
    hasEffectiveCover: Boolean(address),
    normalizedCover: address,
    fallbackSource: DEFAULT_COVER,
  });

  const open = () => {
    trackEvent('书本点击', toText(bookId) || 'unknown', name || 'unknown');
    onPress?.();
  };

  return (
    <Pressable
      role={onPress ? 'button' : 'img'}
      aria-label={name || DEFAULT_TITLE}
      focusable={Boolean(onPress)}
      onPress={onPress && open}
      style={({ pressed }) => [
        { width: sizes.width, height: sizes.height },
        onPress ? pressed && styles.pressed : styles.still,
        style,
      ]}
    >
      <BookShadow width={sizes.width} height={sizes.height} />
      <View style={styles.frame}>
        <Image source={wordBook} fadeDuration={0} resizeMode="cover" style={styles.backdrop} />
        <View style={[styles.glass, styles.panel, sizes.panel]} />
        {imageSource ? (
          <View style={[styles.glass, sizes.cover]}>
            <Image
              source={imageSource}
              fadeDuration={0}
              resizeMode="cover"
              onError={() => setImageSource(DEFAULT_COVER)}
              style={styles.backdrop}
            />
          </View>
        ) : null}
        <Label
          numberOfLines={1}
          style={[styles.name, sizes.name, { lineHeight: Math.round(1.3 * sizes.name.fontSize) }]}
        >
          {name}
        </Label>
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  pressed: { opacity: 0.85 },
  still: { cursor: 'auto' },
  frame: { ...StyleSheet.absoluteFill, borderRadius: 4, overflow: 'hidden', pointerEvents: 'none' },
  backdrop: { ...StyleSheet.absoluteFill, width: '100%', height: '100%' },
  glass: {
    position: 'absolute',
    borderRadius: 4,
    borderWidth: 0.5,
    borderColor: 'rgba(255, 255, 255, 0.28)',
    backgroundColor: 'rgba(255, 255, 255, 0.18)',
    overflow: 'hidden',
  },
  panel: {
    overflow: 'visible',
    shadowColor: '#000000',
    shadowOffset: { width: 0, height: 2 },
    shadowOpacity: 0.08,
    shadowRadius: 6,
  },
  name: {
    position: 'absolute',
    left: '4%',
    right: '4%',
    fontWeight: '400',
    textAlign: 'center',
    color: 'rgba(255, 255, 255, 0.7)',
  },
});
