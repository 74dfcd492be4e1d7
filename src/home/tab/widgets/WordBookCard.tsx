/*
 * Draws a word book by laying glass panes, an optional picture and the title over one common
 * background image. wordBookSizes turns the wanted width and height into the places of all these
 * layers, and BookButton makes the whole pressable.
 */
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { BookButton, type BookCardProps, bookTitle } from '@/data/views/BookButton';
import { BookShadow } from '@/data/views/BookCard';
import { useCover } from '@/data/views/bookCovers';
import { Picture } from '@/platform/picture';
import wordBook from '../../../../assets/images/word-book.png';
import { wordBookSizes } from './wordBookSizes';

/** A word book as a standing book: they all look alike but for the picture in the middle. */
export function WordBookCard(props: BookCardProps) {
  const { bookId, cover, allowTitleFallback, width, height, onPress, style } = props;
  // The button and its shadow use the width and height from here, not the raw props, so that they
  // agree with the layers inside.
  const sizes = useMemo(() => wordBookSizes(width, height), [width, height]);
  const title = bookTitle(props.title, allowTitleFallback);
  // Without a picture the pane for it is left out, and the larger panel stays.
  const { picture } = useCover(cover);
  return (
    <BookButton
      bookId={bookId}
      title={title}
      onPress={onPress}
      style={[{ width: sizes.width, height: sizes.height }, style]}
    >
      <BookShadow width={sizes.width} height={sizes.height} />
      <View style={styles.frame}>
        <Picture source={wordBook} fit="cover" />
        <View style={[styles.glass, styles.panel, sizes.panel]} />
        {picture ? (
          <View style={[styles.glass, sizes.cover]}>
            <Picture {...picture} fit="cover" />
          </View>
        ) : null}
        <Label numberOfLines={1} style={[styles.name, sizes.name]}>
          {title}
        </Label>
      </View>
    </BookButton>
  );
}

/**
 * The frame lets touches through to the button and clips its layers to the rounded corners; the
 * shadow lies outside it and so isn't clipped. panel follows glass in the style list, which lets
 * its visible overflow win.
 */
const styles = StyleSheet.create({
  frame: { ...StyleSheet.absoluteFill, borderRadius: 4, overflow: 'hidden', pointerEvents: 'none' },
  glass: {
    position: 'absolute',
    borderRadius: 4,
    borderWidth: 0.5,
    borderColor: 'rgba(255, 255, 255, 0.28)',
    backgroundColor: 'rgba(255, 255, 255, 0.18)',
    overflow: 'hidden',
  },
  panel: { overflow: 'visible', boxShadow: '0 2px 6px rgba(0, 0, 0, 0.08)' },
  name: {
    position: 'absolute',
    left: '4%',
    right: '4%',
    fontWeight: '400',
    textAlign: 'center',
    color: 'rgba(255, 255, 255, 0.7)',
  },
});
