import { createContext, memo, type ReactElement, useContext, useEffect, useMemo, useState } from 'react';
import { FlatList, StyleSheet } from 'react-native';
import { useWindow } from '@/app/screen/useWindow';
import { LightView } from '@/platform/lightViews';
import { EDIT_BAR_HEIGHT } from './EditActionBar';
import { useShelfColumn } from './ShelfColumn';
import { useWordPlayer } from './useWordPlayer';
import { type ListedWord, WordRow } from './WordRow';

type RowsProps<Row extends { id: string }> = {
  rows: readonly Row[];
  /** Changes whenever the rows are sorted or filtered in another way. */
  order: string;
  wordOf: (row: Row) => ListedWord;
  isEditing: boolean;
  selectedIds: ReadonlySet<string>;
  /** Must be the same function at each render: otherwise selecting one word would re-render all rows. */
  onToggleSelection: (id: string) => void;
};

type Props<Row extends { id: string }> = RowsProps<Row> & {
  toolbar: ReactElement;
  emptyState: ReactElement;
};

const HEIGHT_ABOVE_ROWS = 200;
const ROW_HEIGHT = 106;

/** The height of the toolbar with its longest menu open. */
const MENU_REACH = 360;

/** When the list was sorted or filtered, renders the visible rows first, and the others in the next frame. */
function useFirstRows<Row>(rows: readonly Row[], order: string, count: number): readonly Row[] {
  const [shownOrder, setShownOrder] = useState(order);
  useEffect(() => {
    const frame = requestAnimationFrame(() => setShownOrder(order));
    return () => cancelAnimationFrame(frame);
  }, [order]);
  return useMemo(() => (shownOrder === order ? rows : rows.slice(0, count)), [rows, order, shownOrder, count]);
}

const Toolbar = createContext<ReactElement | null>(null);
const EmptyState = createContext<ReactElement | null>(null);
const ToolbarPlace = () => useContext(Toolbar);
const EmptyStatePlace = () => useContext(EmptyState);

/** A list of thousands of words below a toolbar. Using the toolbar doesn't re-render the rows. */
export function WordList<Row extends { id: string }>({ toolbar, emptyState, ...props }: Props<Row>) {
  return (
    <Toolbar value={toolbar}>
      <EmptyState value={emptyState}>
        <Rows {...props} />
      </EmptyState>
    </Toolbar>
  );
}

const Rows = memo(function Rows<Row extends { id: string }>(props: RowsProps<Row>) {
  const { rows, order, wordOf, isEditing, selectedIds, onToggleSelection } = props;
  const play = useWordPlayer();
  const { height } = useWindow();
  const inSight = Math.max(1, Math.floor((height - HEIGHT_ABOVE_ROWS) / ROW_HEIGHT));
  const data = useFirstRows(rows, order, inSight);
  // Computed once for all rows: otherwise each row would listen to the window's size.
  const column = useShelfColumn();
  return (
    <FlatList
      data={data}
      keyExtractor={({ id }) => id}
      keyboardShouldPersistTaps="handled"
      initialNumToRender={inSight}
      windowSize={5}
      contentContainerStyle={[styles.content, { paddingBottom: isEditing && rows.length ? EDIT_BAR_HEIGHT + 24 : 40 }]}
      ListHeaderComponentStyle={styles.toolbar}
      ListHeaderComponent={ToolbarPlace}
      ListEmptyComponent={EmptyStatePlace}
      renderItem={({ item }) => (
        <LightView style={column}>
          <WordRow
            {...wordOf(item)}
            id={item.id}
            isEditing={isEditing}
            isSelected={isEditing && selectedIds.has(item.id)}
            onToggleSelection={onToggleSelection}
            onPlayPronunciation={play}
          />
        </LightView>
      )}
    />
  );
}) as <Row extends { id: string }>(props: RowsProps<Row>) => ReactElement;

const styles = StyleSheet.create({
  /** `minHeight` leaves room for a menu. `overflow` prevents scrolling into the menu's large backdrop. */
  content: { flexGrow: 1, minHeight: MENU_REACH, overflow: 'hidden' },
  /** The toolbar's menus open over the rows. */
  toolbar: { zIndex: 10 },
});
