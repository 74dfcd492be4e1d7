/*
 * Puts together the page of one pack: header, lesson controls, lesson grid, study panel and
 * practice dialog. Settings derived from the route go to `useCourseDetailData`, whose result
 * supplies nearly everything shown and the handlers that the children call back. Layout runs in a
 * loop of its own: the page reports its measured width, `packLayout` turns it into paddings,
 * widths and the place of the study panel, and the page renders again. Loading and failure each
 * replace the whole page. Opening a pack is also tracked, independently of whether its data loads.
 */
import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { type LayoutChangeEvent, RefreshControl, ScrollView, type ScrollViewInstance, View } from 'react-native';
import { Loading } from '@/app/components/Loading';
import { LoadFailure } from '@/app/components/LoadFailure';
import { getUserFriendlyErrorMessage, isGone } from '@/app/requests/errorWording';
import { useIsLate } from '@/app/screen/useIsLate';
import { useIsMobile } from '@/app/screen/useWindow';
import { useAppTheme } from '@/app/theme/themes';
import { useUserStore } from '@/data/user/useUserStore';
import { PracticeCardDialog } from '@/practice/modePicker/PracticeCardDialog';
import { RefreshButton } from '../shared/RefreshButton';
import { useResponsive } from '../shared/useResponsive';
import { CourseDetailCard } from './CourseDetailCard';
import { CourseDetailGrid } from './CourseDetailGrid';
import { CourseDetailHeader } from './CourseDetailHeader';
import { CourseDetailStudyPanel } from './CourseDetailStudyPanel';
import { CourseDetailFilters, CourseDetailTabs } from './LessonControls';
import { packLayout } from './packLayout';
import { type PackDetailProps, packSettings, type PackSettings } from './packSettings';
import { useCourseDetailStyles } from './styles';
import { learnerKey, trackAndRefreshLearnerCounts } from './trackPackOpening';
import { useCourseDetailData } from './useCourseDetailData';

/** The page of a textbook or word book: its lessons and the learner's progress. */
export function CourseDetailScreen(props: PackDetailProps) {
  // Derived here, outside the keyed content, because both the tracking and the content need it.
  const settings = packSettings(props.route);
  useTracking(settings);
  // With the pack's id as `key`, opening another pack resets the page's state.
  return <CourseDetailContent key={settings.packId} settings={settings} {...props} />;
}

/**
 * Does nothing until both a pack id and a learner key are present. If the learner becomes known
 * after the page opens, the changed key runs the effect again, so that opening is still tracked.
 * The effect depends on the key and not on the user object, and `void` marks that nobody waits for
 * the result.
 */
function useTracking({ packId, library: { libraryType } }: PackSettings): void {
  const learner = useUserStore(({ user }) => learnerKey(user));
  useEffect(() => {
    if (packId && learner) void trackAndRefreshLearnerCounts(learner, libraryType, packId);
  }, [packId, learner, libraryType]);
}

function CourseDetailContent({ settings, ...props }: PackDetailProps & { settings: PackSettings }) {
  const { navigation } = props;
  const { colors } = useAppTheme();
  const styles = useCourseDetailStyles();
  // The single source of the page's data and actions; the children below hold no copy of the
  // lessons or filters but call the setters returned here.
  const pack = useCourseDetailData(settings, props);
  const { layout, measure } = useCourseDetailLayout();
  const { contentPadding, hasSidebar, isStacked } = layout;
  const scroll = useRef<ScrollViewInstance>(null);
  // The top of the lessons section within the page, written by `onLayout` and read when the grid
  // changes page. As a ref it can be updated without another render; as state it would cause one
  // after each layout change.
  const lessonsTop = useRef(0);
  // Shared by the two places where the study panel can stand, so that it shows the same data in
  // the sidebar and in the bottom row.
  const practice = { stats: pack.studyStats, recentItems: pack.recentPracticeItems };

  // The early returns must stay below all the hooks above, since React needs the same hooks in the
  // same order on each render. Loading is checked before failure, so a retry that sets `isLoading`
  // shows the loading state even if a failure is still held.
  if (pack.isLoading) return <PackLoading />;
  if (pack.failure) {
    // Leads to the library this pack belongs to, which is a screen nested in `Main`, hence the
    // nested `screen` parameter.
    const goToLibrary = () => navigation.navigate('Main', { screen: settings.library.route });
    return (
      <LoadFailure
        title={isGone(pack.failure) ? '没有找到这本书' : '课程加载失败'}
        description={getUserFriendlyErrorMessage(pack.failure)}
        error={pack.failure}
        onRetry={pack.retry}
        back={{ label: `去${settings.library.name}看看`, onPress: goToLibrary }}
      />
    );
  }
  // With a sidebar, the control row gets a right margin as wide as sidebar plus gap, to end where
  // the lesson list ends: a sidebar of 300 and a gap of 24 give 324. The study panel is rendered
  // either in the sidebar or below the lessons, never both. The tabs are left out when the
  // settings allow only one kind of lesson.
  return (
    <ScrollView
      ref={scroll}
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      refreshControl={
        <RefreshControl refreshing={pack.refreshing} onRefresh={pack.onRefresh} colors={[colors.primary]} />
      }
    >
      <View onLayout={measure} style={[styles.courseDetailPage, { maxWidth: layout.contentMaxWidth }]}>
        <CourseDetailHeader
          displayPack={pack.displayPack}
          completedCount={pack.completedCount}
          totalCount={pack.totalCount}
          contentPadding={contentPadding}
          continueButtonLabel={pack.continueButtonLabel}
          onContinueLearning={pack.handleContinueLearning}
          isCompactLayout={layout.isCompactLayout}
        />
        <View
          onLayout={({ nativeEvent }) => void (lessonsTop.current = nativeEvent.layout.y)}
          style={{ paddingHorizontal: contentPadding }}
        >
          <View style={[styles.courseDetailControlRow, hasSidebar && { marginRight: layout.studyWidth + layout.gap }]}>
            {settings.onlyKind ? null : <CourseDetailTabs courseType={pack.courseType} onChange={pack.setCourseType} />}
            <RefreshButton refreshing={pack.refreshing} onRefresh={pack.onRefresh} />
            <CourseDetailFilters filterStatus={pack.filterStatus} onChange={pack.setFilterStatus} />
          </View>
          <View style={hasSidebar && [styles.courseDetailMainLayoutWithSidebar, { gap: layout.gap }]}>
            <View style={hasSidebar && styles.courseDetailMainListColumn}>
              <LessonList
                pack={pack}
                isLast={hasSidebar}
                onPageChange={() => scroll.current?.scrollTo({ y: lessonsTop.current, animated: false })}
              />
            </View>
            {hasSidebar ? (
              <View style={[styles.courseDetailStudySidebar, { width: layout.studyWidth }]}>
                <CourseDetailStudyPanel {...practice} variant="sidebar" />
              </View>
            ) : null}
          </View>
        </View>
        {hasSidebar ? null : (
          <CourseDetailStudyPanel
            {...practice}
            variant="bottom-row"
            stacked={isStacked}
            isMobile={isStacked}
            contentPadding={contentPadding}
          />
        )}
      </View>
      <PracticeCardDialog {...pack.practiceChoice} />
    </ScrollView>
  );
}

/**
 * `isLast` is true when no study panel follows the list. Only then does the grid keep its own
 * bottom padding; otherwise the panel comes next.
 */
type LessonListProps = { pack: ReturnType<typeof useCourseDetailData>; isLast: boolean; onPageChange: () => void };

/**
 * `continueTargetCourse` may be absent, in which case the grid gets no initial course. The active
 * card is found by comparing ids, so it stays marked when the list is filtered or sorted anew.
 */
const LessonList = ({ pack, isLast, onPageChange }: LessonListProps) => (
  <CourseDetailGrid
    courses={pack.courses}
    initialCourseId={pack.continueTargetCourse?.courseId}
    noBottomPadding={!isLast}
    onPageChange={onPageChange}
    renderCourse={({ item, index }) => (
      <CourseDetailCard
        key={item.courseId}
        item={item}
        index={index}
        courseType={pack.courseType}
        isActiveCourse={item.courseId === pack.activeCourseId}
        onPress={pack.handleStartCourse}
      />
    )}
  />
);

/**
 * A component of its own, so that `useIsLate` starts afresh when loading begins and goes away with
 * it. The hook, not this component, decides when the indicator becomes visible.
 */
function PackLoading() {
  const styles = useCourseDetailStyles();
  return <Loading visible={useIsLate()} text="加载课程中..." style={styles.loadingContainer} />;
}

/**
 * Returns `layout` together with the `measure` that feeds it. Attach `measure` to the view that
 * `contentMaxWidth` limits, as the width it reports is the one `packLayout` works with.
 */
function useCourseDetailLayout() {
  const window = useResponsive();
  const isMobile = useIsMobile();
  // 0 until the first layout, so `packLayout` has to give a usable result for a width of 0.
  const [width, setWidth] = useState(0);
  const layout = useMemo(() => packLayout(window, isMobile, width), [window, isMobile, width]);
  // Needs no dependencies, because the updater receives the latest width from React; the callback
  // therefore keeps its identity between renders.
  const measure = useCallback(({ nativeEvent }: LayoutChangeEvent) => {
    // With 800 known, a measured 800.6 differs by 0.6 and the old value is returned, so the state
    // doesn't change; 798 differs by 2 and is taken. From the initial 0, any width above 1 is
    // accepted.
    const measured = nativeEvent.layout.width;
    // Ignores rounding differences: each would cause another layout, endlessly.
    setWidth((known) => (Math.abs(measured - known) > 1 ? measured : known));
  }, []);
  return { layout, measure };
}
