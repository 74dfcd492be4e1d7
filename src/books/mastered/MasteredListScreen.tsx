import { useIsFocused } from '@react-navigation/native';
import { useCallback, useDeferredValue, useEffect, useMemo, useState } from 'react';
import { FlatList, Image, StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { images } from '@/app/images/images';
import { useWindow } from '@/app/screen/useWindow';
import { useAppTheme } from '@/app/theme/themes';
import { useMasteredElementsStore } from '@/data/books/useMasteredElementsStore';
import { DeleteConfirmModal } from '@/dialogs/DeleteConfirmModal';
import { IncompleteDataPrompt } from '../IncompleteDataPrompt';
import { Chip, SearchField } from '../list/controls';
import { EDIT_BAR_HEIGHT, EditBar } from '../list/EditBar';
import { ShelfColumn } from '../list/ShelfColumn';
import { useWordPlayer } from '../list/useWordPlayer';
import { Badge, WordRow } from '../list/WordRow';
import { getOrderText } from '../mistakes/mistakeList';
import {
  BADGE_TEXT,
  EMPTY_STATE,
  filterMastered,
  formatMasteredDate,
  isAllSelected,
  masteredRows,
  type Selection,
  toggle,
} from './masteredList';

const NOTHING: Selection = new Set();

/** The words that the learner has marked as mastered. */
export function MasteredListScreen() {
  const elements = useMasteredElementsStore((store) => store.masteredElements);
  const isStoreLoaded = useMasteredElementsStore((store) => store.isLoaded && !store.isLoading);
  const [isRead, setIsRead] = useState(false);
  useEffect(() => {
    void useMasteredElementsStore
      .getState()
      .loadFromStorage()
      .finally(() => setIsRead(true));
  }, []);

  const isFocused = useIsFocused();
  const [searchQuery, setSearchQuery] = useState('');
  const [searchKey, setSearchKey] = useState(0);
  const [sortOrder, setSortOrder] = useState<'asc' | 'desc'>('desc');
  const [isEditing, setIsEditing] = useState(false);
  const [selection, setSelection] = useState(NOTHING);
  const [isConfirming, setIsConfirming] = useState(false);
  if (!isFocused && searchQuery) {
    setSearchQuery('');
    setSearchKey(searchKey + 1);
  }

  const rows = useMemo(() => masteredRows(elements), [elements]);
  const shownQuery = useDeferredValue(searchQuery);
  const listed = useMemo(() => filterMastered(rows, shownQuery, sortOrder), [rows, shownQuery, sortOrder]);
  const allSelected = isAllSelected(
    listed.map(({ id }) => id),
    selection,
  );
  const isBarShown = isEditing && listed.length > 0;

  async function removeChosen(): Promise<void> {
    setIsConfirming(false);
    for (const id of selection) await useMasteredElementsStore.getState().removeElement(id);
    setSelection(NOTHING);
  }

  async function removeIncompleteItems(): Promise<void> {
    if (await useMasteredElementsStore.getState().removeIncompleteItems()) setSelection(NOTHING);
  }

  const play = useWordPlayer();
  const onToggle = useCallback((id: string) => setSelection((before) => toggle(before, id)), []);
  const onPlay = useCallback(
    (id: string) => {
      const row = rows.find((one) => one.id === id);
      if (row) play({ english: row.word, wid: row.wid });
    },
    [rows, play],
  );
  const { colors } = useAppTheme();
  const { width } = useWindow();
  const isNarrow = width < 768;

  return (
    <View style={[styles.page, { backgroundColor: colors.background }]}>
      {isRead && (
        <FlatList
          data={listed}
          keyExtractor={({ id }) => id}
          keyboardShouldPersistTaps="handled"
          initialNumToRender={12}
          windowSize={7}
          contentContainerStyle={{ paddingBottom: isBarShown ? EDIT_BAR_HEIGHT + 24 : 40 }}
          ListHeaderComponent={
            <ShelfColumn style={[styles.toolbar, { marginTop: isNarrow ? 12 : 24 }]}>
              <Chip
                icon="check-decagram-outline"
                label={`掌握日期${getOrderText(sortOrder)}`}
                endIcon={sortOrder === 'asc' ? 'arrow-up' : 'arrow-down'}
                isFilled
                onPress={() => setSortOrder(sortOrder === 'asc' ? 'desc' : 'asc')}
              />
              <View style={styles.rest}>
                <SearchField width={isNarrow ? 168 : 220} resetKey={searchKey} onChangeText={setSearchQuery} />
                <Chip
                  icon={isEditing ? 'close' : 'pencil'}
                  label={isEditing ? '取消' : '编辑'}
                  disabled={!listed.length}
                  onPress={() => setIsEditing(!isEditing)}
                />
              </View>
            </ShelfColumn>
          }
          ListEmptyComponent={<NothingMastered />}
          renderItem={({ item }) => (
            <ShelfColumn>
              <WordRow
                id={item.id}
                word={item.word}
                meaning={item.meaning}
                date={formatMasteredDate(item.masteredAt)}
                badge={<MasteredBadge />}
                isEditing={isEditing}
                isSelected={isEditing && selection.has(item.id)}
                onToggle={onToggle}
                onPlay={onPlay}
              />
            </ShelfColumn>
          )}
        />
      )}
      {isBarShown && (
        <EditBar
          allSelected={allSelected}
          selectedCount={selection.size}
          onToggleSelectAll={() => setSelection(allSelected ? NOTHING : new Set(listed.map(({ id }) => id)))}
        >
          <Chip
            icon="trash-can-outline"
            label="移除选中"
            tone="danger"
            disabled={!selection.size}
            onPress={() => setIsConfirming(true)}
          />
        </EditBar>
      )}
      <DeleteConfirmModal
        visible={isConfirming}
        title="确认移除"
        description={
          selection.size === 1 ? '确定移除这 1 条掌握记录吗？' : `确定移除选中的 ${selection.size} 条掌握记录吗？`
        }
        confirmText="移除"
        onCancel={() => setIsConfirming(false)}
        onConfirm={() => void removeChosen()}
      />
      <IncompleteDataPrompt items={elements} isLoaded={isStoreLoaded} removeIncompleteItems={removeIncompleteItems} />
    </View>
  );
}

function MasteredBadge() {
  const { dark } = useAppTheme();
  return <Badge text={BADGE_TEXT.MASTERED} background="rgba(16, 185, 129, 0.14)" ink={dark ? '#34D399' : '#04684A'} />;
}

function NothingMastered() {
  const { colors } = useAppTheme();
  return (
    <View style={styles.empty}>
      <Image source={images.nodata} style={styles.picture} resizeMode="contain" alt="" />
      <Label role="heading" style={[styles.title, { color: colors.onSurface }]}>
        {EMPTY_STATE.title}
      </Label>
      <Label style={[styles.text, { color: colors.onSurfaceVariant }]}>{EMPTY_STATE.description}</Label>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  toolbar: { flexDirection: 'row', flexWrap: 'wrap', gap: 10, marginBottom: 14 },
  rest: { flexGrow: 1, flexDirection: 'row', justifyContent: 'flex-end', gap: 10 },
  empty: { alignItems: 'center', gap: 8, paddingVertical: 60, paddingHorizontal: 24 },
  picture: { width: 120, height: 120 },
  title: { fontSize: 18, lineHeight: 26, fontWeight: '600' },
  text: { fontSize: 14, lineHeight: 22, textAlign: 'center' },
});
