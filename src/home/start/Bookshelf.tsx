/*
 * Shows the learner's shelf: a title with edit buttons, a row of books that scrolls sideways, and
 * a dialog that confirms removal. One editing state, made in `Bookshelf` from the books, is passed
 * to the title and the row and also drives the dialog. The row reports its sizes and its offset to
 * `useTurning`, which works out from them which arrows to show and where a tap on one scrolls to.
 * Opening and adding books are left to the caller's callbacks.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { memo, useRef, useState } from 'react';
import { Image, Pressable, ScrollView, type ScrollViewInstance, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { useAppTheme } from '@/app/theme/themes';
import { BOOKSHELF_MAX_VISIBLE_COUNT } from '@/data/courses/activeCourses';
import { DeleteConfirmModal } from '@/dialogs/DeleteConfirmModal';
import { SHELF_ARROWS, SHELF_BUTTONS, useHomeColors } from './colors';
import { NO_BOOK_IMAGE } from './homeConstants';
import {
  BOOKSHELF_ARROW_LEFT_DARK_ICON,
  BOOKSHELF_ARROW_LEFT_LIGHT_ICON,
  BOOKSHELF_ARROW_RIGHT_DARK_ICON,
  BOOKSHELF_ARROW_RIGHT_LIGHT_ICON,
} from './homeIcons';
import type { HomeFrame } from './homeLayout';
import { ARROW_SIZE, homeStyles, SHELF_GAP, SHELF_TOP } from './homeStyles';
import { isOnlyLastPlaceHidden, type RowPosition, shelfArrows, type ShelfBook, turnedOffset } from './shelfRules';
import { type ShelfEditing, useShelfEditing } from './useShelfEditing';
import { BookShelfCard } from './widgets';

type BookshelfProps = {
  frame: HomeFrame;
  /** Sorted by last use, the latest first. */
  books: readonly ShelfBook[];
  onOpen: (book: ShelfBook) => void;
  /** Opens the library, to add a book. */
  onAdd: () => void;
};

/**
 * `memo` skips a render only while all props stay the same, so the caller should pass stable
 * callbacks and an unchanged `books` array.
 */
export const Bookshelf = memo(function Bookshelf({ frame, books, onOpen, onAdd }: BookshelfProps) {
  const colors = useHomeColors();
  // Held here and not in the row, because the title's buttons, the selectable cards and the dialog
  // must agree on one selection.
  const editing = useShelfEditing(books);
  return (
    <View style={homeStyles.topSection}>
      <View style={homeStyles.topSectionBackground}>
        <LinearGradient colors={colors.bookshelfGradient} style={homeStyles.topSectionGradient} />
      </View>
      <View style={[homeStyles.column, { paddingHorizontal: frame.padding }]}>
        <TitleRow editing={editing} />
        <BookRow {...{ frame, books, editing, onOpen, onAdd }} />
      </View>
      <DeleteConfirmModal
        visible={editing.isConfirming}
        title="确认移除"
        description={
          editing.leavingCount === 1 ? '确定移除这 1 本书吗？' : `确定移除选中的 ${editing.leavingCount} 本书吗？`
        }
        confirmText={editing.isRemoving ? '移除中' : '移除'}
        onCancel={editing.cancel}
        onConfirm={editing.remove}
        isBusy={editing.isRemoving}
      />
    </View>
  );
});

// ---- The title with its buttons

function TitleRow({ editing }: { editing: ShelfEditing }) {
  // The button for removal exists only while editing. With nothing selected it is disabled and
  // loses its special look; otherwise it shows the number of selected books and opens the dialog,
  // without removing anything yet.
  const { isEditing, selection } = editing;
  const { title } = useHomeColors();
  return (
    <View style={homeStyles.bookshelfTitleRow}>
      <Label role="heading" style={[homeStyles.sectionTitle, { color: title }]}>
        我的书架
      </Label>
      <View style={homeStyles.bookshelfHeaderRight}>
        {isEditing ? (
          <HeaderButton
            label="移除选中书籍"
            text={selection.length ? `移除选中(${selection.length})` : '移除选中'}
            look={selection.length ? SHELF_BUTTONS.remove : undefined}
            disabled={!selection.length}
            onPress={editing.askToRemove}
          />
        ) : null}
        <HeaderButton
          label={isEditing ? '取消编辑书架' : '编辑书架'}
          text={isEditing ? '取消' : '编辑'}
          look={isEditing ? SHELF_BUTTONS.editing : undefined}
          onPress={editing.toggleEditing}
        />
      </View>
    </View>
  );
}

type HeaderButtonProps = {
  label: string;
  text: string;
  /**
   * Without a look, the button takes the theme's border, panel and muted text colours.
   */
  look?: (typeof SHELF_BUTTONS)[keyof typeof SHELF_BUTTONS];
  disabled?: boolean;
  onPress: () => void;
};

function HeaderButton({ label, text, look, disabled = false, onPress }: HeaderButtonProps) {
  const colors = useHomeColors();
  // Matters just for the text: a look has one border and one background for both themes, but a
  // text colour for each.
  const { dark } = useAppTheme();
  return (
    <Pressable
      role="button"
      aria-label={label}
      disabled={disabled}
      hitSlop={5}
      onPress={onPress}
      style={({ pressed }) => [
        homeStyles.bookshelfHeaderButton,
        { borderColor: look?.borderColor ?? colors.border, backgroundColor: look?.backgroundColor ?? colors.panelBg },
        disabled && homeStyles.disabled,
        pressed && homeStyles.newHomePressed,
      ]}
    >
      <Label style={[homeStyles.bookshelfHeaderButtonText, { color: look?.[dark ? 'dark' : 'light'] ?? colors.muted }]}>
        {text}
      </Label>
    </Pressable>
  );
}

// ---- The row of books

type BookRowProps = BookshelfProps & { editing: ShelfEditing };

function BookRow({ frame, books, editing, onOpen, onAdd }: BookRowProps) {
  const { cardWidth, cardHeight } = frame;
  // The row's position is put together from three events: the wrapper's layout gives the visible
  // width, the scroll view the width of its content and, while moving, the offset.
  const { scroll, arrows, move, turn } = useTurning(cardWidth);
  const { isEditing, selection, toggle } = editing;
  // While editing, or once the shelf has reached its maximum, the place for adding a book
  // disappears. On an empty shelf, the empty places then take up its room too.
  const canAdd = !isEditing && books.length < BOOKSHELF_MAX_VISIBLE_COUNT;
  // Cancels the column's padding so that books scroll up to the window's edges. The content gets
  // the same padding back, which keeps the first book in line with the title.
  const toEdges = { marginHorizontal: -frame.padding };
  // Centres the arrow on the cards. With a top of 10, cards 120 high and an arrow of 30, this is
  // 10 + 60 - 15 = 55, and `lowest` is 100.
  const middle = SHELF_TOP + cardHeight / 2 - ARROW_SIZE / 2;
  /** At this height, the right arrow doesn't cover the icon of the button that adds a book. */
  const lowest = SHELF_TOP + cardHeight - ARROW_SIZE;
  return (
    <View
      style={[homeStyles.bookshelfScrollWrap, toEdges]}
      onLayout={({ nativeEvent }) => move({ viewport: nativeEvent.layout.width })}
    >
      <ScrollView
        ref={scroll}
        horizontal
        showsHorizontalScrollIndicator={false}
        bounces={false}
        overScrollMode="never"
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => move({ offset: nativeEvent.contentOffset.x })}
        onContentSizeChange={(content) => move({ content })}
        style={homeStyles.booksScroll}
        contentContainerStyle={[homeStyles.booksRow, { paddingHorizontal: frame.padding }]}
      >
        {books.map((book, index) => (
          <BookShelfCard
            key={book.coursePackId}
            bookId={book.coursePackId || `book-${index}`}
            title={book.title}
            subtitle={book.subtitle}
            cover={book.cover}
            allowTitleFallback={false}
            isWordBook={book.courseType === 'word'}
            cardWidth={cardWidth}
            cardHeight={cardHeight}
            onPress={() => onOpen(book)}
            isRecent={index === 0 && !isEditing}
            isEditing={isEditing}
            isSelected={selection.includes(book.coursePackId)}
            onToggleSelect={() => toggle(book.coursePackId)}
          />
        ))}
        {canAdd ? (
          <Pressable
            role="button"
            aria-label="去书库添加课本"
            onPress={onAdd}
            style={({ pressed }) => pressed && homeStyles.newHomePressed}
          >
            <Image source={NO_BOOK_IMAGE} resizeMode="contain" style={{ width: cardWidth, height: cardHeight }} />
          </Pressable>
        ) : null}
        {books.length ? null : <EmptyPlaces frame={frame} isBesideButton={canAdd} />}
      </ScrollView>
      {arrows.left ? <Arrow direction="left" top={middle} onPress={() => turn('left')} /> : null}
      {arrows.right ? (
        <Arrow direction="right" top={canAdd && arrows.isAtLastPlace ? lowest : middle} onPress={() => turn('right')} />
      ) : null}
    </View>
  );
}

/** Empty places beside a new learner's first book, up to the window's edge. */
function EmptyPlaces({ frame, isBesideButton }: { frame: HomeFrame; isBesideButton: boolean }) {
  const { contentWidth, padding, cardWidth, cardHeight } = frame;
  const { emptyPlace } = useHomeColors();
  // The places begin after the left padding and, if it is there, after the add button with its
  // gap. With a content width of 360, a padding of 16, cards 90 wide and a gap of 10, that leaves
  // 360 + 16 - 100 = 276. The negative right margin makes up for the row's own right padding.
  const width = contentWidth + padding - (isBesideButton ? cardWidth + SHELF_GAP : 0);
  const look = { width: cardWidth, height: cardHeight, backgroundColor: emptyPlace };
  return (
    <View style={[homeStyles.emptyPlaces, { width, marginRight: -padding }]}>
      {[0.7, 0.5, 0.3, 0.15].map((opacity) => (
        <View key={opacity} style={[homeStyles.emptyPlace, look, { opacity }]} />
      ))}
    </View>
  );
}

/** Scrolls the shelf with arrows. Scrolling re-renders only when an arrow appears, moves or disappears. */
function useTurning(cardWidth: number) {
  const scroll = useRef<ScrollViewInstance>(null);
  // A ref, since it changes with every scroll event and must not cause a render. The zeros stand
  // until the first layout and content size are reported.
  const position = useRef<RowPosition>({ viewport: 0, content: 0, offset: 0 });
  const [arrows, setArrows] = useState({ left: false, right: false, isAtLastPlace: false });

  // Takes whichever part an event knows and keeps the others, so the order in which the events
  // arrive doesn't matter.
  function move(change: Partial<RowPosition>): void {
    position.current = { ...position.current, ...change };
    const { left, right } = shelfArrows(position.current);
    const isAtLastPlace = isOnlyLastPlaceHidden(position.current, cardWidth);
    // React skips the update when it gets the same object back, so `shown` is returned while all
    // three values are equal. A new object each time would render the row on every scroll event.
    setArrows((shown) =>
      shown.left === left && shown.right === right && shown.isAtLastPlace === isAtLastPlace
        ? shown
        : { left, right, isAtLastPlace },
    );
  }

  // Reads the position at the moment of the tap, and does nothing if the scroll view isn't
  // mounted. The new offset isn't stored here: the scroll events of the animation bring it in
  // through `move`.
  function turn(direction: 'left' | 'right'): void {
    scroll.current?.scrollTo({ x: turnedOffset(position.current, direction), animated: true });
  }

  return { scroll, arrows, move, turn };
}

/**
 * Both themes need the same three keys, as `Arrow` picks the theme first and then uses the
 * direction as a key.
 */
const arrowLooks = {
  light: {
    left: BOOKSHELF_ARROW_LEFT_LIGHT_ICON,
    right: BOOKSHELF_ARROW_RIGHT_LIGHT_ICON,
    button: SHELF_ARROWS.light.button,
  },
  dark: {
    left: BOOKSHELF_ARROW_LEFT_DARK_ICON,
    right: BOOKSHELF_ARROW_RIGHT_DARK_ICON,
    button: SHELF_ARROWS.dark.button,
  },
};

type ArrowProps = { direction: 'left' | 'right'; top: number; onPress: () => void };

function Arrow({ direction, top, onPress }: ArrowProps) {
  const look = arrowLooks[useAppTheme().dark ? 'dark' : 'light'];
  // The capital letter is needed: JSX would take a lower-case name for a built-in element.
  const DrawnIcon = look[direction];
  const isLeft = direction === 'left';
  // `top` follows the shared styles, so the height chosen by the row wins over one set there.
  return (
    <Pressable
      role="button"
      aria-label={isLeft ? '上一页书架' : '下一页书架'}
      hitSlop={10}
      onPress={onPress}
      style={({ pressed }) => [
        isLeft ? homeStyles.bookshelfPrevButton : homeStyles.bookshelfNextButton,
        look.button,
        { top },
        pressed && homeStyles.newHomePressed,
      ]}
    >
      <DrawnIcon size={18} />
    </Pressable>
  );
}
