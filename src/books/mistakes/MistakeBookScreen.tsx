/*
 * Shows the mistakes of all books as one list of words, with a toolbar, an edit mode, batch
 * removal and practice. Books are flattened by listMistakes, reduced by onePerWord, then filtered
 * and sorted into rows. The toolbar gets the current filter while the rows use a deferred copy of
 * it. The selection holds row ids, and what is counted, removed or practised is the part of it
 * that's visible. Removal happens in the store first and is then synced to the server.
 */
import { useIsFocused } from '@react-navigation/native';
import { useCallback, useDeferredValue, useEffect, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { RouteProps } from '@/app/navigation';
import { useWindow } from '@/app/screen/useWindow';
import { useAppTheme } from '@/app/theme/themes';
import { firstNonEmpty } from '@/app/values/values';
import { hasAllItems } from '@/data/books/createLearnerBook';
import { useMistakeBooksStore } from '@/data/books/useMistakeBooksStore';
import { DeleteConfirmModal } from '@/dialogs/DeleteConfirmModal';
import { MISTAKE_LESSON, mistakeLessonItems, startBookLesson } from '../bookLesson';
import { MISTAKE_BADGES } from '../colors';
import { IncompleteDataPrompt } from '../IncompleteDataPrompt';
import { EditActionBar } from '../list/EditActionBar';
import { Chip } from '../list/listControls';
import { LoadingState } from '../list/LoadingState';
import { ShelfColumn } from '../list/ShelfColumn';
import { WordList } from '../list/WordList';
import type { ListedWord } from '../list/WordRow';
import { type Selection, toggle } from '../list/listRules';
import { EmptyMistakes } from './EmptyMistakes';
import { FilterToolbar } from './FilterToolbar';
import {
  FIRST_FILTER,
  buildVisibleMistakeList,
  formatDateText,
  getItemKey,
  getMistakeCount,
  getMistakeLevel,
  getSourceText,
  listMistakes,
  type MistakeListEntry,
  onePerWord,
} from './mistakeList';

/**
 * Shared so that resets reuse one reference; it must stay empty.
 */
const NOTHING: Selection = new Set();

/**
 * Keeps the full entry beside its list id, because practice and removal need more than the
 * displayed fields.
 */
type Row = { id: string; entry: MistakeListEntry };

/**
 * Turns an entry into display texts; the same count decides both the badge's number and its
 * colours, so they can't disagree.
 */
function wordOf({ entry }: Row): ListedWord {
  const count = getMistakeCount(entry);
  return {
    word: firstNonEmpty(entry.english),
    wid: entry.wid,
    meaning: firstNonEmpty(entry.chinese, entry.meaning) || '-',
    source: getSourceText(entry),
    date: formatDateText(entry.date),
    badge: `错误 ${count}次`,
    badgeLook: MISTAKE_BADGES[getMistakeLevel(count)],
  };
}

/** All words that the learner got wrong: to sort, search, hear, practise and remove. */
export function MistakeBookScreen({ navigation }: RouteProps<'MistakeBook'>) {
  const mistakeBooks = useMistakeBooksStore((store) => store.mistakeBooks);
  // Decides whether the list is drawn at all, while isWhole only chooses between the empty and the
  // loading state.
  const isLoaded = useMistakeBooksStore((store) => store.isLoaded);
  const isWhole = useMistakeBooksStore(hasAllItems);
  // The void makes the effect return undefined; React would take a returned promise for a cleanup
  // function.
  useEffect(() => void useMistakeBooksStore.getState().setup(), []);

  const isFocused = useIsFocused();
  const [filter, setFilter] = useState(FIRST_FILTER);
  const [searchKey, setSearchKey] = useState(0);
  const [isEditing, setIsEditing] = useState(false);
  const [selectedIds, setSelectedIds] = useState(NOTHING);
  const [isConfirming, setIsConfirming] = useState(false);
  // Leaving the page clears the search.
  if (!isFocused && filter.searchQuery) {
    // Set during rendering, so React renders again before showing the page; the emptied query then
    // ends the repetition. The other filter fields are kept.
    setFilter({ ...filter, searchQuery: '' });
    // The field holds its own text, so it's mounted anew to match the emptied query.
    setSearchKey(searchKey + 1);
  }

  // Keeps repeated words; the prompt about incomplete data needs this full list, not the reduced
  // one.
  const list = useMemo(() => listMistakes(mistakeBooks), [mistakeBooks]);
  // Separate from the filtering below, so a changed filter doesn't repeat this pass over all
  // entries.
  const words = useMemo(() => onePerWord(list), [list]);
  // Renders the toolbar first, so that typing stays fast.
  const shownFilter = useDeferredValue(filter);
  // The id is made after filtering and sorting, and the index serves only entries that have no id
  // of their own.
  const rows = useMemo(
    (): Row[] =>
      buildVisibleMistakeList(words, shownFilter).map((entry, index) => ({ id: getItemKey(entry, index), entry })),
    [words, shownFilter],
  );
  // Selected rows that the filter hides are left out, so they're neither counted, removed nor
  // practised until they show again.
  const chosen = rows.filter(({ id }) => selectedIds.has(id));
  // Also true for no rows at all, which doesn't matter because the bar that uses it is hidden
  // then.
  const allSelected = chosen.length === rows.length;
  const hasAnyMistakes = list.length > 0;
  // Leaves edit mode when no mistakes remain, since the toolbar's edit button is disabled from
  // then on.
  if (isEditing && !hasAnyMistakes) setIsEditing(false);
  const isBarShown = isEditing && rows.length > 0;

  // Serves both practice buttons: the toolbar passes all visible rows in their order, the edit bar
  // only the chosen ones.
  const handleStartReviewByItems = (entries: readonly Row[]) =>
    startBookLesson(navigation, MISTAKE_LESSON, mistakeLessonItems(entries.map(({ entry }) => entry)));

  // Closes the dialog before the work starts, so it can't be confirmed twice.
  async function handleBatchDelete(): Promise<void> {
    setIsConfirming(false);
    const { removeMistakes, syncToServer } = useMistakeBooksStore.getState();
    try {
      // Names each mistake by its first non-empty value, with the id preferred and the word as a
      // fallback.
      await removeMistakes(
        chosen.map(({ entry }) => firstNonEmpty(entry.id, entry.english, entry.word, entry.originalId)),
      );
      // Placed between removal and upload: a failed upload finds the selection already cleared,
      // while a failed removal skips this line and keeps it.
      setSelectedIds(NOTHING);
      await syncToServer();
    } catch (error) {
      console.warn('批量删除错题失败:', error); // deleted on this device; the upload is tried again
    }
  }

  async function removeIncompleteItems(): Promise<void> {
    // The selection could still name removed items, so it's dropped if the store reports a change.
    if (await useMistakeBooksStore.getState().removeIncompleteItems()) setSelectedIds(NOTHING);
  }

  // The updater form lets the callback stay the same across renders without reading an outdated
  // selection.
  const toggleSelect = useCallback((id: string) => setSelectedIds((before) => toggle(before, id)), []);
  const { colors } = useAppTheme();
  const { width } = useWindow();
  const isNarrow = width < 430;

  // The order text joins all values of the deferred filter, so it changes with any of them.
  // Without rows, the page shows the loading state only if there are no mistakes yet and the data
  // isn't whole.
  return (
    <View style={[styles.page, { backgroundColor: colors.background }]}>
      {isLoaded && (
        <WordList
          rows={rows}
          order={Object.values(shownFilter).join()}
          wordOf={wordOf}
          isEditing={isEditing}
          selectedIds={selectedIds}
          onToggleSelection={toggleSelect}
          toolbar={
            <ShelfColumn>
              <FilterToolbar
                filter={filter}
                onChange={(change) => setFilter((before) => ({ ...before, ...change }))}
                searchKey={searchKey}
                isEditing={isEditing}
                hasAnyMistakes={hasAnyMistakes}
                onOpenEditor={() => {
                  // Entering and leaving edit mode both start from an empty selection, so an old
                  // choice can't be removed by accident later.
                  setSelectedIds(NOTHING);
                  setIsEditing(!isEditing);
                }}
                onStartReview={() => handleStartReviewByItems(rows)}
              />
            </ShelfColumn>
          }
          emptyState={
            isWhole || hasAnyMistakes ? (
              <EmptyMistakes
                isFiltered={hasAnyMistakes}
                onNavigateToCoursePacks={() => navigation.navigate('CoursePacks')}
              />
            ) : (
              <LoadingState />
            )
          }
        />
      )}
      {isBarShown && (
        <EditActionBar
          allSelected={allSelected}
          selectedCount={chosen.length}
          onToggleSelectAll={() => setSelectedIds(allSelected ? NOTHING : new Set(rows.map(({ id }) => id)))}
        >
          <Chip
            icon="trash-can-outline"
            label="删除选中"
            tone="danger"
            isBare={isNarrow}
            disabled={!chosen.length}
            onPress={() => setIsConfirming(true)}
          />
          <Chip
            icon="play"
            label="练习选中"
            isFilled
            isBare={isNarrow}
            disabled={!chosen.length}
            onPress={() => handleStartReviewByItems(chosen)}
          />
        </EditActionBar>
      )}
      <DeleteConfirmModal
        visible={isConfirming}
        description={chosen.length === 1 ? '确定删除这 1 条错题吗？' : `确定删除选中的 ${chosen.length} 条错题吗？`}
        onCancel={() => setIsConfirming(false)}
        onConfirm={() => void handleBatchDelete()}
      />
      <IncompleteDataPrompt items={list} isLoaded={isLoaded} removeIncompleteItems={removeIncompleteItems} />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
