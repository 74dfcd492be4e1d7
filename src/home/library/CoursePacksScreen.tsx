/*
 * Puts a library's page together: one hook supplies the books, filter levels and loading state for
 * the route, another the sizes of the cards. The page shows either a loading text, a failure with
 * a retry, or the grid with the filters as its header. On a phone, tabs stand above it, and a
 * sheet offers the same filter levels through the same handler. Cards report whether their
 * description must go, and the answer for all of them flows back through `renderBookCard`.
 */
import { useCallback, useMemo, useState } from 'react';
import { View } from 'react-native';
import { LoadFailure } from '@/app/components/LoadFailure';
import { Loading } from '@/app/components/Loading';
import type { RouteProps } from '@/app/navigation';
import { getUserFriendlyErrorMessage } from '@/app/requests/errorWording';
import { useIsMobile } from '@/app/screen/useWindow';
import { openOverlay } from '@/dialogs/overlays';
import { libraryOfRoute } from '../shared/libraries';
import { COURSE_PACKS_CARD_GAP, useResponsive } from '../shared/useResponsive';
import { CoursePacksCard } from './CoursePacksCard';
import { CoursePacksFilters } from './CoursePacksFilters';
import { CoursePacksGrid } from './CoursePacksGrid';
import { useCoursePacksLayout } from './coursePacksLayout';
import { CoursePacksMobileSegment } from './CoursePacksMobileSegment';
import { FilterSheet } from './FilterSheet';
import type { LibraryBook } from './libraryRules';
import { useCoursePacksStyles } from './styles';
import { useCoursePacksData } from './useCoursePacksData';

type CoursePacksScreenProps = RouteProps<'CoursePacks'> | RouteProps<'WordLibrary'>;

/** The page of a library: textbooks or word books, depending on the route. */
export function CoursePacksScreen({ navigation, route }: CoursePacksScreenProps) {
  const library = useCoursePacksData({ sourceScreen: route.name });
  const styles = useCoursePacksStyles();
  const isMobile = useIsMobile();
  const { cardWidth, cardHeight, numColumns, contentPadding, gridContentWidth } = useCoursePacksLayout(useResponsive());
  const [forceHideDescription, onHideDescriptionNeededChange] = useAlikeDescriptions(library.pagedBooks);

  // The two libraries open their books on different detail pages.
  const { detailRoute } = libraryOfRoute(route.name);
  // Pressing a book without an id does nothing, since the detail page is opened by `packId`.
  const handleSelectBook = useCallback(
    ({ id }: LibraryBook) => id && navigation.navigate(detailRoute, { packId: id }),
    [navigation, detailRoute],
  );

  // Whatever changes the look of all cards is a dependency here, so the grid gets a new function
  // and draws them again. The rest must stay stable: a new handler on each render would redraw the
  // cards each time.
  const renderBookCard = useCallback(
    (book: LibraryBook) => (
      <CoursePacksCard
        item={book}
        cardWidth={cardWidth}
        cardHeight={cardHeight}
        forceHideDescription={forceHideDescription}
        onHideDescriptionNeededChange={onHideDescriptionNeededChange}
        onPress={handleSelectBook}
      />
    ),
    [cardWidth, cardHeight, forceHideDescription, onHideDescriptionNeededChange, handleSelectBook],
  );

  // State of the page and not of the list, because rotating a phone recreates the list.
  const [isSheetOpen, setIsSheetOpen] = useState(false);
  // Stable, so that opening the sheet doesn't rebuild `listHeader`.
  const openSheet = useCallback(() => setIsSheetOpen(true), []);
  const closeSheet = useCallback(() => setIsSheetOpen(false), []);

  const { navigationLevels, handleNavigationLevelChange, retry, refreshing, onRefresh } = library;
  // React skips an element that is the same object as before, so the filters aren't rendered again
  // when only the books change. `openAddBook` is no dependency, as it's a constant of the module.
  const listHeader = useMemo(
    () => (
      <CoursePacksFilters
        isMobile={isMobile}
        navigationLevels={navigationLevels}
        onLevelChange={handleNavigationLevelChange}
        onOpenSheet={openSheet}
        onOpenAddBook={openAddBook}
        gridContentWidth={gridContentWidth}
        refreshing={refreshing}
        onRefresh={onRefresh}
      />
    ),
    [isMobile, navigationLevels, handleNavigationLevelChange, openSheet, gridContentWidth, refreshing, onRefresh],
  );

  // Loading is checked before failure, so an error stays hidden while `isLoading` is true. The
  // tabs stand outside this choice: a learner can switch to the other library even while this one
  // loads or has failed.
  return (
    <View style={page}>
      {isMobile ? <CoursePacksMobileSegment navigation={navigation} sourceScreen={route.name} /> : null}
      {library.isLoading ? (
        <Loading text="加载课程中..." style={styles.loadingContainer} />
      ) : library.hasFailed ? (
        <LoadFailure
          title="课程加载失败"
          description={getUserFriendlyErrorMessage(library.failure, '请稍后重试')}
          onRetry={retry}
        />
      ) : (
        <CoursePacksGrid
          filteredBooks={library.pagedBooks}
          renderBookCard={renderBookCard}
          numColumns={numColumns}
          rowHeight={cardHeight + COURSE_PACKS_CARD_GAP}
          contentPadding={contentPadding}
          gridContentWidth={gridContentWidth}
          refreshing={refreshing}
          onRefresh={onRefresh}
          hasMoreBooks={library.hasMoreBooks}
          onLoadMore={library.loadMoreBooks}
          listHeader={listHeader}
        />
      )}
      {isMobile ? (
        <FilterSheet
          isOpen={isSheetOpen}
          onClose={closeSheet}
          navigationLevels={navigationLevels}
          onLevelChange={handleNavigationLevelChange}
        />
      ) : null}
    </View>
  );
}

const openAddBook = () => openOverlay('AddBook');

/** Hides all descriptions if one doesn't fit, so that the cards look alike. */
function useAlikeDescriptions(books: readonly LibraryBook[]) {
  // Ids of the books whose description doesn't fit. They stay here even when a filter removes the
  // book from the list.
  const [crowded, setCrowded] = useState<ReadonlySet<string>>(new Set());
  const report = useCallback(
    (id: string, isNeeded: boolean) => {
      if (crowded.has(id) === isNeeded) return; // saves a re-render for most cards
      // Builds on `now` and not on `crowded`, because several cards can report before the next
      // render: from {a}, reports by b and c give {a, b} and then {a, b, c}. With `crowded`, the
      // report of b would be lost.
      setCrowded((now) => (isNeeded ? new Set([...now, id]) : new Set([...now].filter((other) => other !== id))));
    },
    [crowded],
  );
  // Only listed books count. If a is crowded and a filter leaves just b and c, the descriptions
  // come back; they vanish again once a is listed.
  const isAnyCrowded = useMemo(() => books.some(({ id }) => crowded.has(id)), [books, crowded]);
  return [isAnyCrowded, report] as const;
}

const page = { flex: 1 } as const;
