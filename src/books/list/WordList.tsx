import { createContext, memo, type ReactElement, useContext, useEffect, useMemo, useState } from 'react';
import { FlatList, StyleSheet } from 'react-native';
import { useWindow } from '@/app/screen/useWindow';
import { LightView } from '@/platform/lightViews';
import { EDIT_BAR_HEIGHT } from './EditBar';
import { useShelfColumn } from './ShelfColumn';
import { useWordPlayer } from './useWordPlayer';
import { type ListedWord, WordRow } from './WordRow';

type RowsProps<Row extends { id: string }> = {
  rows: readonly Row[];
  /** How they are sorted and searched. */
  order: string;
  wordOf: (row: Row) => ListedWord;
  isEditing: boolean;
  selection: ReadonlySet<string>;
  /** Always the same function, or each tick would redraw all rows. */
  onToggle: (id: string) => void;
};

type Props<Row extends { id: string }> = RowsProps<Row> & {
  toolbar: ReactElement;
  /** Stands there while there are no rows. */
  nothing: ReactElement;
};

/** Both as on a phone, to guess how many rows are in sight. Those that the guess leaves out follow a frame later. */
const ABOVE_ROWS = 200;
const ROW_HEIGHT = 106;

/** From the list's top to the foot of the toolbar's longest menu. */
const MENU_REACH = 360;

/** A new order shows its first words at once; the others follow in the next frame. */
function useFirstRows<Row>(rows: readonly Row[], order: string, count: number): readonly Row[] {
  const [shownOrder, setShownOrder] = useState(order);
  useEffect(() => {
    const frame = requestAnimationFrame(() => setShownOrder(order));
    return () => cancelAnimationFrame(frame);
  }, [order]);
  return useMemo(() => (shownOrder === order ? rows : rows.slice(0, count)), [rows, order, shownOrder, count]);
}

const Toolbar = createContext<ReactElement | null>(null);
const Nothing = createContext<ReactElement | null>(null);
const ToolbarPlace = () => useContext(Toolbar);
const NothingPlace = () => useContext(Nothing);

/** Thousands of a learner's words, below the toolbar that sorts and finds them. A touched toolbar draws no row anew. */
export function WordList<Row extends { id: string }>({ toolbar, nothing, ...props }: Props<Row>) {
  return (
    <Toolbar value={toolbar}>
      <Nothing value={nothing}>
        <Rows {...props} />
      </Nothing>
    </Toolbar>
  );
}

const Rows = memo(function Rows<Row extends { id: string }>(props: RowsProps<Row>) {
  const { rows, order, wordOf, isEditing, selection, onToggle } = props;
  const play = useWordPlayer();
  const { height } = useWindow();
  const inSight = Math.max(1, Math.floor((height - ABOVE_ROWS) / ROW_HEIGHT));
  const data = useFirstRows(rows, order, inSight);
  // Once for all rows: each would follow the window's size by itself.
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
      ListEmptyComponent={NothingPlace}
      renderItem={({ item }) => (
        <LightView style={column}>
          <WordRow
            {...wordOf(item)}
            id={item.id}
            isEditing={isEditing}
            isSelected={isEditing && selection.has(item.id)}
            onToggle={onToggle}
            onPlay={play}
          />
        </LightView>
      )}
    />
  );
}) as <Row extends { id: string }>(props: RowsProps<Row>) => ReactElement;

const styles = StyleSheet.create({
  /**
   * An open menu lies on a backdrop that reaches far beyond the list: without `hidden`, the list would scroll that far.
   * The least height leaves room for a menu over few words.
   */
  content: { flexGrow: 1, minHeight: MENU_REACH, overflow: 'hidden' },
  /** Its menus open over the rows. */
  toolbar: { zIndex: 10 },
});
