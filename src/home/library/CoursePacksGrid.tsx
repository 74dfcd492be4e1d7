/*
 * Draws a library's books as a scrolling grid and keeps it quick while the list of matches
 * changes. The newest books pass through `useInViewFirst`, which fills the places that fit in the
 * window at once and leaves earlier books in the places below until a scroll or a pause settles
 * them. Reaching the end of the list asks the parent for more books and turns the footer's spinner
 * until the parent hands over another array.
 */
import { memo, type ReactElement, startTransition, useCallback, useEffect, useMemo, useState } from 'react';
import { FlatList, RefreshControl, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Empty } from '@/app/components/Empty';
import { useWindow } from '@/app/screen/useWindow';
import { useAppTheme } from '@/app/theme/themes';
import { Label } from '@/app/components/Label';
import { Spinner } from '@/app/components/Spinner';
import type { LibraryBook } from './libraryRules';
import { useCoursePacksStyles } from './styles';

/** Rendering more cards at once would delay a frame while scrolling. */
const CARDS_AT_ONCE = 8;

/**
 * In points. A larger value would count fewer rows as visible, and cards in view could then lag
 * behind a search.
 */
const LEAST_HEIGHT_AROUND_BOOKS = 200;

/**
 * Each new array of books restarts this wait.
 */
const TYPING_PAUSE_MS = 400;

type CoursePacksGridProps = {
  /** The matching books that are loaded so far; `onLoadMore` adds others. */
  filteredBooks: readonly LibraryBook[];
  /**
   * Should stay the same function while the cards look the same, since `renderItem` changes with
   * it.
   */
  renderBookCard: (book: LibraryBook) => ReactElement;
  numColumns: number;
  /** A card's height with the gap below it. */
  rowHeight: number;
  contentPadding: number;
  /**
   * At 0, the list takes the full width instead.
   */
  gridContentWidth: number;
  refreshing: boolean;
  onRefresh: () => void;
  hasMoreBooks: boolean;
  onLoadMore: () => void;
  listHeader: ReactElement;
};

export const CoursePacksGrid = memo(function CoursePacksGrid({
  filteredBooks,
  renderBookCard,
  numColumns,
  rowHeight,
  contentPadding,
  gridContentWidth,
  refreshing,
  onRefresh,
  hasMoreBooks,
  onLoadMore,
  listHeader,
}: CoursePacksGridProps) {
  const { colors } = useAppTheme();
  const styles = useCoursePacksStyles();
  // The array whose end was reached. It's compared by identity, so the spinner stops without a
  // reset as soon as the parent passes another array.
  const [endedList, setEndedList] = useState<readonly LibraryBook[] | null>(null);
  const loadMore = () => {
    setEndedList(filteredBooks);
    onLoadMore();
  };
  // Rounded up, so that a row cut off by the window's edge counts too: (800 - 200) / 250 = 2.4
  // gives 3 rows, or 12 places with 4 columns.
  const rowsInView = Math.ceil((useWindow().height - LEAST_HEIGHT_AROUND_BOOKS) / rowHeight);
  const { books, settle } = useInViewFirst(filteredBooks, rowsInView * numColumns);
  const renderItem = useCallback(({ item }: { item: LibraryBook }) => renderBookCard(item), [renderBookCard]);
  // The padding lies within this width, so it's added on both sides: 1000 for the cards and a
  // padding of 24 make 1048.
  const width: StyleProp<ViewStyle> = { width: gridContentWidth ? gridContentWidth + 2 * contentPadding : '100%' };
  // React Native can't change `numColumns` on a mounted list, so the key makes a new one.
  // `getItemLayout` promises rows of exactly `rowHeight`; cards of another height would end up at
  // wrong scroll offsets.
  return (
    <FlatList
      key={numColumns}
      style={styles.booksGrid}
      contentContainerStyle={[own.content, width, { paddingHorizontal: contentPadding }]}
      data={books}
      strictMode
      onScroll={settle}
      keyExtractor={byPlace}
      getItemLayout={(_, row) => ({ index: row, length: rowHeight, offset: row * rowHeight })}
      windowSize={3}
      maxToRenderPerBatch={Math.ceil(CARDS_AT_ONCE / numColumns)}
      renderItem={renderItem}
      numColumns={numColumns}
      columnWrapperStyle={numColumns > 1 ? styles.booksGridRow : undefined}
      ListHeaderComponent={listHeader}
      ListEmptyComponent={<Empty isPart icon="book-open-page-variant-outline" title="没有找到匹配的教材" />}
      ListFooterComponent={hasMoreBooks ? <MoreBooks isBusy={endedList === filteredBooks} /> : undefined}
      onEndReachedThreshold={0.3}
      onEndReached={loadMore}
      refreshControl={<RefreshControl refreshing={refreshing} onRefresh={onRefresh} colors={[colors.primary]} />}
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      initialNumToRender={Math.ceil(CARDS_AT_ONCE / numColumns)}
    />
  );
});

/** Uses the position as React's key, so that cards are reused while the learner types a search. */
const byPlace = (_book: LibraryBook, place: number): string => String(place);

/** While a learner types, updates only the visible cards. The others follow after a pause. */
function useInViewFirst(newest: readonly LibraryBook[], inView: number) {
  const [settled, setSettled] = useState(newest);
  // Does nothing once the lists are the same, so it's cheap to call on every scroll event. As a
  // transition, the large update gives way to typing and scrolling.
  const settle = useCallback(() => {
    if (settled !== newest) startTransition(() => setSettled(newest));
  }, [settled, newest]);
  // A new search result makes a new `settle`, whose effect first clears the old timer. Results 200
  // ms apart therefore keep postponing the update.
  useEffect(() => {
    const timer = setTimeout(settle, TYPING_PAUSE_MS);
    return () => clearTimeout(timer);
  }, [settle]);
  // The length follows `newest`. With 6 places in view, 10 settled books and 12 new ones, places 0
  // to 5 and 10 to 11 show new books and 6 to 9 old ones. A book can thus appear twice for a
  // moment, which keys made from ids wouldn't allow.
  const books = useMemo(
    () => newest.map((book, place) => (place < inView ? book : (settled[place] ?? book))),
    [newest, settled, inView],
  );
  return { books, settle };
}

/** The spinner turns only while books load, since it costs computing time even out of sight. */
const MoreBooks = memo(function MoreBooks({ isBusy }: { isBusy: boolean }) {
  const { colors } = useAppTheme();
  return (
    <View style={own.more}>
      <Spinner size="small" color={colors.primary} animating={isBusy} hidesWhenStopped={false} />
      <Label style={{ color: colors.onSurfaceVariant }}>正在加载更多...</Label>
    </View>
  );
});

/**
 * `maxWidth` keeps the computed width within a narrow window, and `flexGrow` lets a short list
 * fill the height.
 */
const own = StyleSheet.create({
  content: { maxWidth: '100%', flexGrow: 1, alignSelf: 'center', paddingBottom: 24 },
  more: { flexDirection: 'row', justifyContent: 'center', gap: 8, paddingVertical: 16 },
});
