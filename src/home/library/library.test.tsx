/*
 * Runs the data hook of both libraries inside a real tab navigator and checks what it shows,
 * stores and restores. The two pages share one search text in the course store, while each library
 * has its own stored filters, so most checks switch tabs or look at both entries. Planned faults
 * delay or fail a route to make the order of loading visible.
 */
import { setTimeout as wait } from 'node:timers/promises';
import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { act, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { createPagesNavigator } from '@/app/screen/pagesNavigator';
import { storage } from '@/app/storage';
import { useCourseStore } from '@/data/courses/useCourseStore';
import { packLearnersApi } from '../shared/packLearnersApi';
import { planFaults, signIn } from '@/testing/learner';
import { draw } from '@/testing/render';
import { PAGE, useCoursePacksData } from './useCoursePacksData';

type Name = 'CoursePacks' | 'WordLibrary';
type Library = ReturnType<typeof useCoursePacksData>;

const Tabs = createPagesNavigator<Record<Name, undefined>>();

/** Renders both libraries as tabs, as in the app. */
async function openLibraries() {
  // Each render of a page overwrites its entry, so tests must read `shown.X` anew after every
  // step; a value taken out earlier would be stale.
  const shown = {} as Record<Name, Library>;
  const navigation = createNavigationContainerRef<Record<Name, undefined>>();
  function Page({ route }: { route: { name: Name } }) {
    shown[route.name] = useCoursePacksData({ sourceScreen: route.name });
    return null;
  }
  draw(
    <NavigationContainer ref={navigation}>
      <Tabs.Navigator>
        <Tabs.Screen name="CoursePacks" component={Page} />
        <Tabs.Screen name="WordLibrary" component={Page} />
      </Tabs.Navigator>
    </NavigationContainer>,
  );
  await waitFor(() => expect(shown.CoursePacks).toBeDefined());
  return {
    shown,
    goTo: (name: Name) => act(async () => navigation.navigate(name)),
    loaded: (name: Name) => waitFor(() => expect(shown[name].isLoading).toBe(false)),
  };
}

/**
 * Writes to the store directly, as no search field is rendered here. `act` lets the hooks' effects
 * settle before the next check.
 */
const type = (text: string) => act(async () => useCourseStore.getState().setCoursePacksSearchQuery(text));
const typed = () => useCourseStore.getState().coursePacksSearchQuery;
const filtersOf = (library: string) => storage.get(`coursePacksFilters:${library}`);
const names = ({ pagedBooks }: Library) => pagedBooks.map(({ bookName }) => bookName);

test('each library comes back to its own place, and the search text to the one that is looked at', async () => {
  // The last category isn't in the catalogue, so the restored path is expected to end after the
  // second.
  await storage.set('coursePacksFilters:coursepacks', {
    selectedPath: ['大学', '考试提升', '没了'],
    searchQuery: '句子',
  });
  await storage.set('coursePacksFilters:wordlibrary', { selectedPath: ['留学'], searchQuery: '词汇' });
  // The delay lets the test switch tabs while the books are still loading.
  await planFaults({ route: 'categoryBooks2', delayMs: 300 });

  const { shown, goTo, loaded } = await openLibraries();
  await goTo('WordLibrary');
  await loaded('WordLibrary');
  await waitFor(() => expect(typed()).toBe('词汇'));
  // The library in the background finishes too, and must not put its own text over the one being
  // looked at.
  await loaded('CoursePacks');
  expect(typed()).toBe('词汇');
  expect(shown.CoursePacks.selectedPath).toEqual(['大学', '考试提升']);

  await type('雅思');
  await waitFor(() => expect(names(shown.WordLibrary)).toEqual(['雅思核心词汇', expect.stringContaining('雅思')]));
  await waitFor(async () =>
    expect(await filtersOf('wordlibrary')).toEqual({ selectedPath: ['留学'], searchQuery: '雅思' }),
  );
  // Typing in one library leaves the other's entry without that text; its path is now stored in
  // the cut form.
  expect(await filtersOf('coursepacks')).toEqual({ selectedPath: ['大学', '考试提升'], searchQuery: '' });

  await goTo('CoursePacks');
  expect(typed()).toBe('');
});

test('a library that could not be loaded forgets nothing, and can be asked again', async () => {
  // Keeps warnings about the planned failure out of the test's output.
  vi.spyOn(console, 'warn').mockReturnValue();
  await storage.clear();
  await storage.set('coursePacksFilters:coursepacks', { selectedPath: ['职场'], searchQuery: '' });
  // `times: 1` fails only the first request, so the later retry can succeed.
  await planFaults({ route: 'categoryBooks2', outcome: 500, times: 1 });
  const { shown, loaded } = await openLibraries();
  await loaded('CoursePacks');
  expect(shown.CoursePacks).toMatchObject({ hasFailed: true, pagedBooks: [], navigationLevels: [] });

  await type('商务');
  await wait(500); // longer than the debounce with which choices are saved
  // Typing after a failed load must not overwrite the stored filters: with no catalogue, the path
  // couldn't be checked and would be lost.
  expect(await filtersOf('coursepacks')).toEqual({ selectedPath: ['职场'], searchQuery: '' });
  await act(async () => shown.CoursePacks.retry());
  await loaded('CoursePacks');
  expect(shown.CoursePacks).toMatchObject({ hasFailed: false, selectedPath: ['职场'] });
});

test('shows how many learn, first as it was known, and another page of books on demand', async () => {
  await storage.clear();
  await signIn();
  const first = { libraryType: 'wordlibrary', packId: 's_394' };
  // Two different counts for one book, 88 in the cloud and 7 stored on the device, show which
  // source is on screen.
  await packLearnersApi.setPackBaseCounts([{ ...first, learnerCount: 88 }]);
  await storage.set('coursePacksLearnerCounts:wordlibrary', { updatedAt: 1, map: { 'wordlibrary:s_394': 7 } });
  // Holds the cloud's answer back long enough for the stored 7 to be seen first.
  await planFaults({ route: 'getPackLearnerCounts', delayMs: 500 });

  const { shown, goTo, loaded } = await openLibraries();
  await goTo('WordLibrary');
  await loaded('WordLibrary');
  // A function, so that `waitFor` reads the latest render at each try.
  const learners = () => shown.WordLibrary.pagedBooks[0]?.learnedCount;
  await waitFor(() => expect(learners()).toBe(7));
  await act(async () => shown.WordLibrary.handleNavigationLevelChange(0, '小学'));
  expect([shown.WordLibrary.pagedBooks.length, shown.WordLibrary.hasMoreBooks]).toEqual([PAGE, true]);
  await act(async () => shown.WordLibrary.loadMoreBooks());
  // The second page may be the last one and not full, hence the smaller of two pages and the whole
  // list.
  expect(shown.WordLibrary.pagedBooks.length).toBe(Math.min(2 * PAGE, shown.WordLibrary.filteredBooks.length));

  await waitFor(() => expect(learners()).toBe(88));
  // When the cloud's counts arrive, the list is back at its first page, although a second had been
  // opened.
  expect(shown.WordLibrary.pagedBooks).toHaveLength(PAGE);
});
