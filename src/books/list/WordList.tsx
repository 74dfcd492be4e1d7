import { type ReactElement, useEffect, useMemo, useState } from 'react';
import { FlatList, StyleSheet } from 'react-native';
import { EDIT_BAR_HEIGHT } from './EditBar';
import { ShelfColumn } from './ShelfColumn';
import { useWordPlayer } from './useWordPlayer';
import { type ListedWord, WordRow } from './WordRow';

type Props<Row extends { id: string }> = {
  rows: readonly Row[];
  /** How they are sorted and searched. */
  order: string;
  wordOf: (row: Row) => ListedWord;
  toolbar: ReactElement;
  /** Stands there while there are no rows. */
  nothing: ReactElement;
  isEditing: boolean;
  selection: ReadonlySet<string>;
  /** Always the same function: a tick draws one row. */
  onToggle: (id: string) => void;
};

const FIRST_ROWS = 12;

/** From the list's top to the foot of the toolbar's longest menu. */
const MENU_REACH = 360;

/** A new order shows its first words at once; the others follow in the next frame. */
function useFirstRows<Row>(rows: readonly Row[], order: string): readonly Row[] {
  const [shownOrder, setShownOrder] = useState(order);
  useEffect(() => {
    const frame = requestAnimationFrame(() => setShownOrder(order));
    return () => cancelAnimationFrame(frame);
  }, [order]);
  return useMemo(() => (shownOrder === order ? rows : rows.slice(0, FIRST_ROWS)), [rows, order, shownOrder]);
}

/** Thousands of a learner's words, below the toolbar that sorts and finds them. */
export function WordList<Row extends { id: string }>(props: Props<Row>) {
  const { rows, order, wordOf, toolbar, nothing, isEditing, selection, onToggle } = props;
  const play = useWordPlayer();
  const data = useFirstRows(rows, order);
  return (
    <FlatList
      data={data}
      keyExtractor={({ id }) => id}
      keyboardShouldPersistTaps="handled"
      initialNumToRender={FIRST_ROWS}
      windowSize={7}
      contentContainerStyle={[styles.content, { paddingBottom: isEditing && rows.length ? EDIT_BAR_HEIGHT + 24 : 40 }]}
      ListHeaderComponentStyle={styles.toolbar}
      ListHeaderComponent={toolbar}
      ListEmptyComponent={nothing}
      renderItem={({ item }) => (
        <ShelfColumn>
          <WordRow
            {...wordOf(item)}
            id={item.id}
            isEditing={isEditing}
            isSelected={isEditing && selection.has(item.id)}
            onToggle={onToggle}
            onPlay={play}
          />
        </ShelfColumn>
      )}
    />
  );
}

const styles = StyleSheet.create({
  /**
   * What catches taps beside an open menu reaches far beyond the list, and would make it that long. A menu over few words
   * still has its room, and on a low window the list is scrolled to its end.
   */
  content: { flexGrow: 1, minHeight: MENU_REACH, overflow: 'hidden' },
  /** Its menus open over the rows. */
  toolbar: { zIndex: 10 },
});
