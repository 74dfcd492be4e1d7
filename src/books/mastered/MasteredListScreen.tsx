/*
 * Shows the mastered words in a list that can be searched, sorted by date and edited. Stored
 * elements pass through masteredRows and filterMastered before they reach the list, and the typed
 * search arrives there as a deferred value. Selected ids live in their own state, apart from the
 * rows, and are handed to the store when the learner confirms a removal. The list stays hidden
 * until the first read from storage has settled.
 */
import { useIsFocused } from '@react-navigation/native';
import { useCallback, useDeferredValue, useEffect, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Empty } from '@/app/components/Empty';
import { isMobileWidth } from '@/app/screen/screen';
import { useWindow } from '@/app/screen/useWindow';
import { useAppTheme } from '@/app/theme/themes';
import { hasAllItems } from '@/data/books/createLearnerBook';
import { useMasteredElementsStore } from '@/data/books/useMasteredElementsStore';
import { DeleteConfirmModal } from '@/dialogs/DeleteConfirmModal';
import { DONE_BADGE } from '../colors';
import { IncompleteDataPrompt } from '../IncompleteDataPrompt';
import { EditActionBar } from '../list/EditActionBar';
import { Chip, SearchField } from '../list/listControls';
import { LoadingState } from '../list/LoadingState';
import { ShelfColumn } from '../list/ShelfColumn';
import { WordList } from '../list/WordList';
import type { ListedWord } from '../list/WordRow';
import { getOrderText, isAllSelected, type Selection, toggle } from '../list/listRules';
import {
  BADGE_TEXT,
  EMPTY_STATE,
  filterMastered,
  formatMasteredDate,
  type MasteredRow,
  masteredRows,
} from './masteredList';

/**
 * One shared empty set: setting it again while it's already the state gives React the same
 * reference. It's never filled, since toggle works on a copy.
 */
const NOTHING: Selection = new Set();

/**
 * Defined outside the component, so the list gets the same function at each render.
 */
const wordOf = ({ word, wid, meaning, masteredAt }: MasteredRow): ListedWord => ({
  word,
  wid,
  meaning,
  date: formatMasteredDate(masteredAt),
  badge: BADGE_TEXT.MASTERED,
  badgeLook: DONE_BADGE,
});

/** The words that the learner has marked as mastered. */
export function MasteredListScreen() {
  const elements = useMasteredElementsStore((store) => store.masteredElements);
  // Tells an empty list apart from one whose items haven't all arrived; see the empty state below.
  const isWhole = useMasteredElementsStore(hasAllItems);
  const [isRead, setIsRead] = useState(false);
  // Runs once after mounting. The flag is set in finally, so the list also appears when reading
  // fails, instead of staying hidden for good.
  useEffect(() => {
    void useMasteredElementsStore
      .getState()
      .loadFromStorage()
      .finally(() => setIsRead(true));
  }, []);

  const isFocused = useIsFocused();
  const [searchQuery, setSearchQuery] = useState('');
  // SearchField is given no value to show, so emptying the query alone wouldn't empty its text. A
  // new key makes React mount a fresh field.
  const [searchKey, setSearchKey] = useState(0);
  const [sortOrder, setSortOrder] = useState<'asc' | 'desc'>('desc');
  const [isEditing, setIsEditing] = useState(false);
  const [selectedIds, setSelectedIds] = useState(NOTHING);
  const [isConfirming, setIsConfirming] = useState(false);
  // Clears the search when the page loses focus. Setting state during rendering is allowed here
  // because the condition is false on the next pass; without the check for a query it would loop.
  if (!isFocused && searchQuery) {
    setSearchQuery('');
    setSearchKey(searchKey + 1);
  }

  // Built again only when the stored elements change, not at each key press.
  const masteredWordsList = useMemo(() => masteredRows(elements), [elements]);
  // Ends edit mode once the last word is gone, as the edit button is disabled then and couldn't
  // end it.
  if (isEditing && !masteredWordsList.length) setIsEditing(false);
  // Lags behind the typed text while React is busy, so that typing doesn't wait for a long list.
  const shownQuery = useDeferredValue(searchQuery);
  const filteredList = useMemo(
    () => filterMastered(masteredWordsList, shownQuery, sortOrder),
    [masteredWordsList, shownQuery, sortOrder],
  );
  // Looks at the rows that match the search; selected ids outside them make no difference here.
  const allSelected = isAllSelected(
    filteredList.map(({ id }) => id),
    selectedIds,
  );
  // A search without matches hides the bar but leaves edit mode on, so the bar returns with the
  // next match.
  const isBarShown = isEditing && filteredList.length > 0;

  async function handleBatchDelete(): Promise<void> {
    setIsConfirming(false);
    // The selection is cleared only after the store has finished; if the removal throws, it's
    // kept.
    await useMasteredElementsStore.getState().removeElements(selectedIds);
    setSelectedIds(NOTHING);
  }

  async function removeIncompleteItems(): Promise<void> {
    // Drops the selection when the store reports a removal, because selected ids may be among the
    // removed items.
    if (await useMasteredElementsStore.getState().removeIncompleteItems()) setSelectedIds(NOTHING);
  }

  // Works from the previous state, so it needs no dependencies, keeps its identity and handles two
  // quick presses in turn.
  const toggleSelect = useCallback((id: string) => setSelectedIds((before) => toggle(before, id)), []);
  const { colors } = useAppTheme();
  const { width } = useWindow();
  const isNarrow = isMobileWidth(width);

  // The list's order text is made from the deferred query, so it changes together with the rows
  // and not ahead of them. With no rows, the empty state shows if the data is whole or the search
  // merely hides existing words; otherwise the loading state shows.
  return (
    <View style={[styles.page, { backgroundColor: colors.background }]}>
      {isRead && (
        <WordList
          rows={filteredList}
          order={`${shownQuery} ${sortOrder}`}
          wordOf={wordOf}
          isEditing={isEditing}
          selectedIds={selectedIds}
          onToggleSelection={toggleSelect}
          emptyState={isWhole || masteredWordsList.length ? <Empty isPart {...EMPTY_STATE} /> : <LoadingState />}
          toolbar={
            <ShelfColumn style={[styles.toolbar, { marginTop: isNarrow ? 12 : 24 }]}>
              <Chip
                icon="check-decagram-outline"
                label={`掌握日期${getOrderText(sortOrder)}`}
                endIcon={sortOrder === 'asc' ? 'arrow-up' : 'arrow-down'}
                isFilled
                onPress={() => setSortOrder(sortOrder === 'asc' ? 'desc' : 'asc')}
              />
              <View style={styles.rest}>
                <SearchField key={searchKey} width={isNarrow ? 168 : 220} onChangeText={setSearchQuery} />
                <Chip
                  icon={isEditing ? 'close' : 'pencil'}
                  label={isEditing ? '取消' : '编辑'}
                  disabled={!masteredWordsList.length}
                  onPress={() => setIsEditing(!isEditing)}
                />
              </View>
            </ShelfColumn>
          }
        />
      )}
      {isBarShown && (
        <EditActionBar
          allSelected={allSelected}
          selectedCount={selectedIds.size}
          onToggleSelectAll={() => setSelectedIds(allSelected ? NOTHING : new Set(filteredList.map(({ id }) => id)))}
        >
          <Chip
            icon="trash-can-outline"
            label="移除选中"
            tone="danger"
            disabled={!selectedIds.size}
            onPress={() => setIsConfirming(true)}
          />
        </EditActionBar>
      )}
      <DeleteConfirmModal
        visible={isConfirming}
        title="确认移除"
        description={
          selectedIds.size === 1 ? '确定移除这 1 条掌握记录吗？' : `确定移除选中的 ${selectedIds.size} 条掌握记录吗？`
        }
        confirmText="移除"
        onCancel={() => setIsConfirming(false)}
        onConfirm={() => void handleBatchDelete()}
      />
      <IncompleteDataPrompt items={elements} isLoaded={isWhole} removeIncompleteItems={removeIncompleteItems} />
    </View>
  );
}

/**
 * The rest group grows to fill its line and aligns to the end, which keeps search and edit at the
 * right beside the sort chip.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  toolbar: { flexDirection: 'row', flexWrap: 'wrap', gap: 10, marginBottom: 14 },
  rest: { flexGrow: 1, flexDirection: 'row', justifyContent: 'flex-end', gap: 10 },
});
