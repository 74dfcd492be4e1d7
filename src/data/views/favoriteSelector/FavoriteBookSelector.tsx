/*
 * Lets the learner file one item into a favourites book, or into a new book named on the spot. The
 * sheet has two faces, the list of books and the form for a new one, and a single piece of state
 * decides between them. Choosing a row or creating a book goes through useAddToBook, which reports
 * a success back here; the caller is then told the book's name and asked to close the sheet. The
 * rows read the books from the store, so a new book or a changed count appears without any
 * reloading.
 */
import { useState } from 'react';
import { FlatList, Pressable, StyleSheet, View } from 'react-native';
import { BottomSheet } from '@/app/components/BottomSheet';
import { DialogButton } from '@/app/components/DialogButton';
import { DialogHeader } from '@/app/components/DialogHeader';
import { useLast } from '@/app/components/DialogWindow';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { Spinner } from '@/app/components/Spinner';
import { whenPressed } from '@/app/components/whenPressed';
import { useWindow } from '@/app/screen/useWindow';
import { useAppTheme } from '@/app/theme/themes';
import { shape } from '@/app/theme/tokens';
import { writtenText } from '@/app/values/writtenText';
import { wordOf, wordsOf } from '@/data/books/bookRules';
import {
  DEFAULT_BOOK_ID,
  DEFAULT_BOOK_NAME,
  type FavoriteBook,
  type FavoriteCandidate,
} from '@/data/books/favoriteRules';
import { useFavoriteBooksStore } from '@/data/books/useFavoriteBooksStore';
import { BookNameField } from '../BookNameField';
import { useAddToBook } from './useAddToBook';

type FavoriteBookSelectorProps = {
  visible: boolean;
  item: FavoriteCandidate | null;
  onClose: () => void;
  onSuccess?: (bookName: string) => void;
};

/**
 * Takes over on windows lower than 600, where 40% of the height would be less: a height of 500
 * gives 240 instead of 200.
 */
const LEAST_SHEET_HEIGHT = 240;

/**
 * Opens only when there is an item as well, so a caller that sets visible before the item shows
 * nothing yet. Closing is left to the caller: the close button, the veil and a successful add all
 * call onClose.
 */
export function FavoriteBookSelector({ visible, item, onClose, onSuccess }: FavoriteBookSelectorProps) {
  const held = useLast(visible ? item : null); // the item may be reset while the sheet slides out
  const { selector } = useAppTheme().custom.favoriteLegacy;
  return (
    <BottomSheet
      isOpen={visible && item !== null}
      title="添加到收藏本"
      size={{ maxHeight: Math.max(LEAST_SHEET_HEIGHT, Math.round(useWindow().height * 0.4)) }}
      onClose={onClose}
      onVeilPress={onClose}
      veil={selector.overlay}
    >
      <SheetContent item={held} onClose={onClose} onSuccess={onSuccess} />
    </BottomSheet>
  );
}

/** Unmounted with the sheet, which clears the name typed for a new book. */
function SheetContent({ item, onClose, onSuccess }: Omit<FavoriteBookSelectorProps, 'visible'>) {
  // Null shows the list, and any text, even an empty one, shows the form. A test for truthiness
  // would throw the learner back to the list on clearing the field.
  const [newName, setNewName] = useState<string | null>(null);
  // Runs only after the item was really added. onSuccess comes before onClose, so the caller hears
  // the book's name while the sheet is still open.
  const { addingTo, isCreating, addTo, addToNew } = useAddToBook(item, (bookName) => {
    onSuccess?.(bookName);
    onClose();
  });
  const create = async () => {
    // Goes back to the list once the book exists, even if adding the item failed; staying on the
    // form would invite a second try with a name that is now taken. If no book was made, the typed
    // name stays for correction.
    if (await addToNew(newName ?? '')) setNewName(null);
  };
  if (newName === null) {
    return (
      <>
        <DialogHeader title="添加到收藏本" onClose={onClose}>
          <NewBookButton onPress={() => setNewName('')} />
        </DialogHeader>
        <BookList item={item} addingTo={addingTo} onChoose={addTo} />
      </>
    );
  }
  // The header's close button shuts the whole sheet, whereas the form's cancel button drops the
  // typed name and returns to the list.
  return (
    <>
      <DialogHeader title="创建收藏本" onClose={onClose} />
      <NewBook
        name={newName}
        isBusy={isCreating}
        onChange={setNewName}
        onCancel={() => setNewName(null)}
        onCreate={create}
      />
    </>
  );
}

/**
 * The button is 32 high, and hitSlop adds 6 on either side, which makes 44 to press.
 */
function NewBookButton({ onPress }: { onPress: () => void }) {
  const { colors } = useAppTheme();
  return (
    <Pressable
      role="button"
      onPress={onPress}
      hitSlop={6}
      style={whenPressed([styles.newBook, { backgroundColor: colors.primary }])}
    >
      <Icon name="plus" size={16} color={colors.onPrimary} />
      <Label style={[styles.newBookText, { color: colors.onPrimary }]}>新建收藏本</Label>
    </Pressable>
  );
}

/**
 * addingTo is the id of the book that is being added to, or null when nothing is under way.
 */
type BookListProps = { item: FavoriteCandidate | null; addingTo: string | null; onChoose: (bookId: string) => void };

/**
 * While one add is running every row is disabled, though only the chosen one shows a spinner. This
 * keeps a second tap from starting another add.
 */
function BookList({ item, addingTo, onChoose }: BookListProps) {
  const books = useFavoriteBooksStore(({ favoriteBooks }) => favoriteBooks);
  const { secondaryText } = useAppTheme().custom.favoriteLegacy.selector;
  // An item without a word gives '', which must not match anything; the check before the lookup
  // keeps its rows from being marked as taken.
  const word = wordOf(item);
  return (
    <FlatList
      keyboardShouldPersistTaps="handled"
      data={books}
      keyExtractor={({ id }) => id}
      renderItem={({ item: book }) => (
        <BookRow
          book={book}
          isAdding={addingTo === book.id}
          hasItem={word !== '' && wordsOf(book.items).has(word)}
          disabled={addingTo !== null}
          onPress={() => onChoose(book.id)}
        />
      )}
      ListEmptyComponent={
        <Label style={[styles.empty, { color: secondaryText }]}>还没有收藏本，点「新建收藏本」创建一个</Label>
      }
      showsVerticalScrollIndicator={false}
      style={styles.list}
      contentContainerStyle={styles.rows}
    />
  );
}

/**
 * isAdding concerns this row alone, while disabled is set on all rows during an add.
 */
type BookRowProps = {
  book: FavoriteBook;
  isAdding: boolean;
  hasItem: boolean;
  disabled: boolean;
  onPress: () => void;
};

/**
 * The mark at the end is chosen in order: a spinner while adding, then the badge for a book that
 * has the word, then the plus. The spinner comes first, so a row whose book already gained the
 * word keeps spinning until the add has ended.
 */
function BookRow({ book, isAdding, hasItem, disabled, onPress }: BookRowProps) {
  const { colors, custom } = useAppTheme();
  const { selector } = custom.favoriteLegacy;
  // Either the id or the name is enough, and decides only the icon and its colours.
  const isDefault = book.id === DEFAULT_BOOK_ID || book.name === DEFAULT_BOOK_NAME;
  return (
    <Pressable
      role="button"
      disabled={disabled || hasItem}
      onPress={onPress}
      style={whenPressed([styles.row, { backgroundColor: selector.itemBg }, hasItem && styles.taken])}
    >
      <View style={[styles.sign, { backgroundColor: isDefault ? colors.primaryContainer : selector.panelBg }]}>
        <Icon
          name={isDefault ? 'heart' : 'bookmark'}
          size={20}
          color={isDefault ? selector.defaultIcon : selector.normalIcon}
        />
      </View>
      <View style={styles.texts}>
        <Label numberOfLines={1} style={[styles.name, { color: selector.title }]}>
          {book.name}
        </Label>
        <Label style={[styles.count, { color: selector.secondaryText }]}>{book.items?.length ?? 0} 个收藏</Label>
      </View>
      {isAdding ? (
        <Spinner size={22} color={colors.primary} />
      ) : hasItem ? (
        <View style={[styles.badge, { backgroundColor: selector.successBadgeBg }]}>
          <Icon name="check" size={14} color={selector.successText} />
          <Label style={[styles.count, { color: selector.successText }]}>已添加</Label>
        </View>
      ) : (
        <Icon name="plus-circle-outline" size={24} color={selector.normalIcon} />
      )}
    </Pressable>
  );
}

type NewBookProps = {
  name: string;
  isBusy: boolean;
  onChange: (name: string) => void;
  onCancel: () => void;
  onCreate: () => void;
};

/**
 * The button needs a name with something written in it, but the keyboard's submit key calls
 * onCreate regardless; the empty name is then answered with a message by addToNew. Submitting
 * doesn't blur the field, so the keyboard stays up for a correction. While the book is being made,
 * the field and the cancel button are locked.
 */
function NewBook({ name, isBusy, onChange, onCancel, onCreate }: NewBookProps) {
  const { colors } = useAppTheme();
  return (
    <View style={styles.form}>
      <BookNameField
        value={name}
        onChangeText={onChange}
        onSubmitEditing={onCreate}
        blurOnSubmit={false}
        editable={!isBusy}
      />
      <View style={styles.buttons}>
        <DialogButton label="取消" onPress={onCancel} disabled={isBusy} style={styles.half} />
        <DialogButton
          label="创建并添加"
          onPress={onCreate}
          color={colors.primary}
          textColor={colors.onPrimary}
          isBusy={isBusy}
          disabled={!writtenText(name)}
          style={styles.half}
        />
      </View>
    </View>
  );
}

/**
 * The list doesn't grow beyond its rows and may shrink, so a few books make a low sheet and many
 * scroll below the header, which keeps its place.
 */
const styles = StyleSheet.create({
  newBook: { flexDirection: 'row', alignItems: 'center', gap: 4, height: 32, paddingHorizontal: 12, borderRadius: 16 },
  newBookText: { fontSize: 13, lineHeight: 18, fontWeight: '600' },
  list: { flexGrow: 0, flexShrink: 1, maxHeight: 300 },
  empty: { paddingVertical: 24, fontSize: 14, lineHeight: 20, textAlign: 'center' },
  rows: { padding: 16, gap: 10 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12, borderRadius: shape.card },
  taken: { opacity: 0.6 },
  sign: { width: 40, height: 40, borderRadius: 20, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1, gap: 2 },
  name: { fontSize: 16, lineHeight: 22, fontWeight: '600' },
  count: { fontSize: 12, lineHeight: 18 },
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: 13,
  },
  form: { padding: 20, gap: 16 },
  buttons: { flexDirection: 'row', gap: 12 },
  half: { flex: 1 },
});
