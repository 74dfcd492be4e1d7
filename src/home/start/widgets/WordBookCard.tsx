/*
 * Wraps BookCard and lays a small badge over its lower right corner. The overlay gradient is
 * switched off after the props are spread, so a caller can't turn it back on.
 */
import { StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import type { BookCardProps } from '@/data/views/BookButton';
import { BookCard } from '@/data/views/BookCard';
import { WORD_BOOK_MARK } from '../colors';

/** A word book's cover, with a small icon that tells it from a textbook. */
export const WordBookCard = (props: BookCardProps & { titleBottomInset?: number }) => (
  <View>
    <BookCard {...props} showBottomOverlayGradient={false} />
    <View style={styles.sign}>
      <Icon name="format-letter-case" size={16} color={WORD_BOOK_MARK.sign} />
    </View>
  </View>
);

/**
 * The badge is placed against the surrounding View and ignores touches, so a press on it reaches
 * the card below.
 */
const styles = StyleSheet.create({
  sign: {
    position: 'absolute',
    right: 6,
    bottom: 6,
    width: 24,
    height: 24,
    borderRadius: 8,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: WORD_BOOK_MARK.ground,
    pointerEvents: 'none',
  },
});
