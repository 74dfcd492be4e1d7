import type { ReactElement } from 'react';
import { FlatList, StyleSheet } from 'react-native';
import { EDIT_BAR_HEIGHT } from './EditBar';
import { ShelfColumn } from './ShelfColumn';
import { useWordPlayer } from './useWordPlayer';
import { type ListedWord, WordRow } from './WordRow';

type Props<Row extends { id: string }> = {
  rows: readonly Row[];
  wordOf: (row: Row) => ListedWord;
  toolbar: ReactElement;
  /** Stands there while there are no rows. */
  nothing: ReactElement;
  isEditing: boolean;
  selection: ReadonlySet<string>;
  /** Always the same function: a tick draws one row. */
  onToggle: (id: string) => void;
};

/** Thousands of a learner's words, below the toolbar that sorts and finds them. */
export function WordList<Row extends { id: string }>(props: Props<Row>) {
  const { rows, wordOf, toolbar, nothing, isEditing, selection, onToggle } = props;
  const play = useWordPlayer();
  return (
    <FlatList
      data={rows}
      keyExtractor={({ id }) => id}
      keyboardShouldPersistTaps="handled"
      initialNumToRender={12}
      windowSize={7}
      contentContainerStyle={{ paddingBottom: isEditing && rows.length ? EDIT_BAR_HEIGHT + 24 : 40 }}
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

// Its menus open over the rows.
const styles = StyleSheet.create({ toolbar: { zIndex: 10 } });
