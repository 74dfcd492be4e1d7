/*
 * Fits a favourite book to BookTile, filling in what may be missing and handing the whole book
 * back on a tap; scale and style pass through untouched.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import { DEFAULT_BOOK_ID, DEFAULT_BOOK_NAME, type FavoriteBook } from '@/data/books/favoriteRules';
import { BookTile } from './BookTile';

type FavoriteBookCardProps = {
  book: FavoriteBook;
  onPress: (book: FavoriteBook) => void;
  style?: StyleProp<ViewStyle>;
  scale?: number;
};

export function FavoriteBookCard({ book, onPress, ...look }: FavoriteBookCardProps) {
  // One of the three marks is enough: the flag, the id or the name.
  const isDefault = book.isDefault === true || book.id === DEFAULT_BOOK_ID || book.name === DEFAULT_BOOK_NAME;
  return (
    <BookTile
      {...look}
      kind="favorite"
      title={book.name || DEFAULT_BOOK_NAME}
      count={`${book.items?.length ?? 0} 个单词`}
      label={isDefault ? DEFAULT_BOOK_NAME : '收藏本'}
      onPress={() => onPress(book)}
    />
  );
}
