/*
 * Loads a library's category tree, restores the filters of the last visit and saves them again
 * when they change. The first load brings both tree and stored filters; `isRestored` then turns
 * true, which stops further automatic loads and allows saving. Later loads come from a refresh or
 * a retry and keep the present filters. The chosen path lives in this hook's state, while the
 * search text comes in as an argument and goes back through the course store.
 */
import { useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import { messageOf } from '@/app/requests/errorWording';
import { isUnanswered, useAskUntilAnswered } from '@/app/screen/useAskUntilAnswered';
import { storage } from '@/app/storage';
import { asRecord, type JsonRecord } from '@/app/values/values';
import { courseApi, type LibraryType } from '@/data/content/courseApi';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { restoredPath } from './libraryRules';

type Filters = { selectedPath: readonly string[]; searchQuery: string };
type StoredFilters = Partial<Record<keyof Filters, unknown>>;

const filtersKey = (library: LibraryType): string => `coursePacksFilters:${library}`;

const readPersistedFilters = async (library: LibraryType): Promise<StoredFilters> =>
  asRecord(await storage.get(filtersKey(library)));

const writePersistedFilters = (library: LibraryType, filters: Filters): Promise<boolean> =>
  storage.set(filtersKey(library), filters);

const SAVE_DEBOUNCE_MS = 300;

const initial = {
  tree: null as JsonRecord | null,
  selectedPath: [] as readonly string[],
  isLoading: true,
  failure: null as unknown,
  refreshing: false,
  /** Changes with each refresh, so that the number of learners of each book is downloaded again. */
  refreshCount: 0,
  /** Saving before the last visit's filters are restored would overwrite them. */
  isRestored: false,
};

/** `stored`: the last visit's filters; null on a refresh, which keeps the present ones. */
type Loaded = { tree: JsonRecord; stored: StoredFilters | null };

async function fetchCatalogue(library: LibraryType, isRestored: boolean): Promise<Loaded> {
  // The tree comes first: if its download fails, the stored filters are not read and `isRestored`
  // stays false, so nothing overwrites them before a later attempt succeeds.
  const tree = asRecord(await courseApi.getCategoryBooks(library));
  return { tree, stored: isRestored ? null : await readPersistedFilters(library) };
}

function afterLoading(now: typeof initial, loaded: Loaded): typeof initial {
  const settled = { ...now, isLoading: false, refreshing: false, failure: null };
  // The path is fitted to the new tree, on a refresh too, since its categories may have changed.
  // If nothing of it is left, the present path stays.
  const path = restoredPath(loaded.tree, loaded.stored ? loaded.stored.selectedPath : now.selectedPath);
  return { ...settled, tree: loaded.tree, selectedPath: path.length ? path : now.selectedPath, isRestored: true };
}

/** A library's catalogue and the chosen categories, which are saved for the next visit. */
export function useCatalogue(library: LibraryType, searchQuery: string) {
  const navigation = useNavigation();
  const [state, setState] = useState(initial);
  const { selectedPath, isRestored } = state;

  const load = useCallback(
    () =>
      fetchCatalogue(library, isRestored).then(
        (loaded) => {
          setState((now) => afterLoading(now, loaded));
          const typedLastTime = loaded.stored?.searchQuery;
          // The store holds one search text for all libraries, so a load that ends after the
          // learner has left must not put its text there.
          if (typeof typedLastTime === 'string' && navigation.isFocused()) {
            useCourseStore.getState().setCoursePacksSearchQuery(typedLastTime);
          }
        },
        (failure) => {
          console.warn('加载分类数据失败:', messageOf(failure));
          setState((now) => ({ ...now, isLoading: false, refreshing: false, failure }));
        },
      ),
    [library, isRestored, navigation],
  );

  useEffect(() => {
    if (!isRestored) void load();
  }, [isRestored, load]);

  useEffect(() => {
    // With neither a category nor a search text, nothing is written and the stored filters stay as
    // they are.
    if (!isRestored || !(selectedPath.length || searchQuery)) return;
    const write = () => void writePersistedFilters(library, { selectedPath, searchQuery });
    const timer = setTimeout(write, SAVE_DEBOUNCE_MS);
    // Each change cancels the waiting write, so letters typed 100 ms apart lead to one write, 300
    // ms after the last.
    return () => clearTimeout(timer);
  }, [library, isRestored, selectedPath, searchQuery]);

  const retry = useCallback(() => {
    setState((now) => ({ ...now, isLoading: true }));
    void load();
  }, [load]);

  // A failed refresh keeps the old tree, so this waiting is only for a library that has nothing to
  // show.
  const isWaiting = !state.tree && !state.isLoading && isUnanswered(state.failure);
  useAskUntilAnswered(isWaiting, () => courseApi.getCategoryBooks(library), retry);

  const onRefresh = useCallback(() => {
    setState((now) => ({ ...now, refreshing: true, refreshCount: now.refreshCount + 1 }));
    void load();
  }, [load]);

  // Choosing a category drops those below it: level 1 with 'x' turns ['a', 'b', 'c'] into ['a',
  // 'x'].
  const handleNavigationLevelChange = useCallback(
    (level: number, value: string) =>
      setState((now) => ({ ...now, selectedPath: [...now.selectedPath.slice(0, level), value] })),
    [],
  );

  return { ...state, retry, onRefresh, handleNavigationLevelChange };
}
