/*
 * Keeps the state of a mastered word list in one hook and returns it with the actions that change
 * it. Store elements become rows, which are filtered by the deferred query and the sort order. The
 * select-all state and its toggle both work on the filtered ids, while removal sends the whole
 * selection to the store.
 */
import { useCallback, useDeferredValue, useEffect, useMemo, useState } from 'react';
import { hasAllItems } from '@/data/books/createLearnerBook';
import { useMasteredElementsStore } from '@/data/books/useMasteredElementsStore';
import { isAllSelected, type Selection, toggle } from '../list/listRules';
import { filterMastered, masteredRows } from './masteredList';

const NOTHING: Selection = new Set();

/** Loads the mastered words; holds the page's search, order and selection. */
export function useMasteredList() {
  const masteredElements = useMasteredElementsStore((store) => store.masteredElements);
  const isWhole = useMasteredElementsStore(hasAllItems);
  const [isRead, setIsRead] = useState(false);
  // Sets the flag after a failed read too, so that a page waiting for it isn't stuck.
  useEffect(() => {
    void useMasteredElementsStore
      .getState()
      .loadFromStorage()
      .finally(() => setIsRead(true));
  }, []);

  const [searchQuery, setSearchQuery] = useState('');
  const [sortOrder, setSortOrder] = useState<'asc' | 'desc'>('desc');
  const [selectedIds, setSelectedIds] = useState(NOTHING);

  const masteredWordsList = useMemo(() => masteredRows(masteredElements), [masteredElements]);
  // Returned beside searchQuery: this one belongs to the rows shown, the other to the text just
  // typed.
  const shownQuery = useDeferredValue(searchQuery);
  const filteredList = useMemo(
    () => filterMastered(masteredWordsList, shownQuery, sortOrder),
    [masteredWordsList, shownQuery, sortOrder],
  );
  const filteredIds = filteredList.map(({ id }) => id);
  const allSelected = isAllSelected(filteredIds, selectedIds);

  const toggleSelect = useCallback((id: string) => setSelectedIds((before) => toggle(before, id)), []);
  // Replaces the selection with the filtered ids and doesn't add to it.
  const toggleSelectAll = () => setSelectedIds(allSelected ? NOTHING : new Set(filteredIds));

  async function handleBatchDelete(): Promise<void> {
    // Must finish before the selection is cleared, so a failed removal keeps what was selected.
    await useMasteredElementsStore.getState().removeElements(selectedIds);
    setSelectedIds(NOTHING);
  }

  async function removeIncompleteItems(): Promise<void> {
    if (await useMasteredElementsStore.getState().removeIncompleteItems()) setSelectedIds(NOTHING);
  }

  return {
    masteredElements,
    masteredWordsList,
    filteredList,
    isWhole,
    isRead,
    searchQuery,
    shownQuery,
    setSearchQuery,
    sortOrder,
    setSortOrder,
    selectedIds,
    allSelected,
    toggleSelect,
    toggleSelectAll,
    handleBatchDelete,
    removeIncompleteItems,
  };
}
