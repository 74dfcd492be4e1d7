/*
 * Builds the start page in two stages. openHome reads the stored page, starts fetching covers in
 * the background and hands back HomeScreen as the component to show. HomeScreen then collects the
 * books, the reading target and today's seconds through hooks, and passes them down as plain props
 * to the shelf, the goal, the recommendations or the statistics. The window's size, turned into a
 * frame, decides whether goal and recommendations appear or the statistics panels instead.
 * Navigation stays here: the child components only call open or openLibrary.
 */
import { useFocusEffect } from '@react-navigation/native';
import { startTransition, useCallback, useEffect, useMemo, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { Spinner } from '@/app/components/Spinner';
import type { RouteProps } from '@/app/navigation';
import { useWindow } from '@/app/screen/useWindow';
import { useAppTheme } from '@/app/theme/themes';
import { useLearningStore } from '@/data/time/useLearningStore';
import { DEFAULT_COVER, preloadRemoteBookCoverSources } from '@/data/views/bookCovers';
import { resolvePackTarget } from '../shared/libraries';
import { Bookshelf } from './Bookshelf';
import { useHomeColors } from './colors';
import { homeFrame } from './homeLayout';
import { homeStyles } from './homeStyles';
import { knownLastPage, readLastPage } from './lastPage';
import { ReadingGoal } from './ReadingGoal';
import { ReadingTargetDialog } from './ReadingTargetDialog';
import { RecommendationPanel } from './RecommendationPanel';
import { StatisticsPanels } from './StatisticsPanels';
import { useHomeBooks } from './useHomeBooks';
import { useLearnerStores } from './useLearnerStores';
import { useReadingTarget } from './useReadingTarget';
import { useRecommendationPanel } from './useRecommendationPanel';
import { useToday } from './useToday';

/**
 * Collects the covers of the remembered shelf and of the `books` list of recommendations. Covers
 * of recommendations under other keys are not fetched ahead.
 */
async function preloadCovers(): Promise<void> {
  // With no remembered page the defaults give an empty shelf and no recommendations, so an empty
  // list goes to the preloader.
  const { shelf = [], recommendations } = knownLastPage() ?? {};
  const shown = [...shelf.map(([, card]) => card), ...(recommendations?.books ?? [])];
  await preloadRemoteBookCoverSources(
    shown.map(({ cover }) => cover),
    DEFAULT_COVER,
  );
}

/** Loads the cards shown last time, so that the page opens without waiting for downloads. */
export async function openHome() {
  // This has to finish first, because preloadCovers asks knownLastPage for the page without
  // awaiting anything.
  await readLastPage();
  // Deliberately not awaited: a slow cover download must not hold back the return of the
  // component.
  void preloadCovers();
  return HomeScreen;
}

/** The start page: the learner's books, today's study time and recommended books. */
function HomeScreen({ navigation }: RouteProps<'Home'>) {
  const { pageBg } = useHomeColors();
  const window = useWindow();
  // The frame is recalculated only when useWindow hands over another window object, so its
  // identity stays stable for Bookshelf between other renders.
  const frame = useMemo(() => homeFrame(window), [window]);
  const today = useToday();
  // The stored seconds count only if they belong to today. If the store still holds 1800 seconds
  // under yesterday's date, the page shows 0 until the store moves to the new day. Because the
  // selector returns a number, store changes that leave this number alone cause no render here.
  const todaySeconds = useLearningStore(({ learningDay, todayLearningTime }) =>
    learningDay === today ? todayLearningTime : 0,
  );
  const { isReady, shelf, identity, recommendations, retry, loadError } = useHomeBooks();
  // The panel's state depends on the identity that useHomeBooks reports, hence this order of the
  // two hooks.
  const panel = useRecommendationPanel(identity);
  const target = useReadingTarget();
  // Renders the recommendations after the first frame. Not with `useDeferredValue`, since opening another page could
  // then re-render Home endlessly.
  const [isWhole, setIsWhole] = useState(false);
  // The effect runs once, after the first commit. As a transition, the extra render has low
  // priority and can be interrupted by a tap or scroll.
  useEffect(() => startTransition(() => setIsWhole(true)), []);
  useLearnerStores();
  // The function lives at module level, so it keeps one identity. An inline function would be new
  // on each render and make the focus effect run again each time.
  useFocusEffect(askForIdentity);

  const openLibrary = useCallback(() => navigation.navigate('CoursePacks'), [navigation]);
  // Shared by the shelf and the recommendations. A book for which resolvePackTarget finds no
  // target is ignored, so tapping it leaves the learner on this page.
  const open = useCallback(
    (book: object) => {
      const packTarget = resolvePackTarget(book);
      if (packTarget) navigation.navigate(packTarget.name, packTarget.params);
    },
    [navigation],
  );

  // This return must stay below the hooks, since React needs the same hooks in the same order on
  // each render.
  if (!isReady) return <HomeLoading />;
  return (
    <ScrollView showsVerticalScrollIndicator={false} style={[homeStyles.page, { backgroundColor: pageBg }]}>
      <Bookshelf frame={frame} books={shelf} onOpen={open} onAdd={openLibrary} />
      <View style={[homeStyles.column, homeStyles.bottomSection, { paddingHorizontal: frame.padding }]}>
        {frame.showsGoal ? (
          <View style={[homeStyles.goalAndBooks, frame.isWide && homeStyles.besideEachOther]}>
            <View style={frame.isWide && homeStyles.goalColumn}>
              <ReadingGoal
                todaySeconds={todaySeconds}
                targetMinutes={target.minutes}
                onChangeTarget={target.open}
                onExplore={openLibrary}
              />
            </View>
            <View style={frame.isWide && homeStyles.restColumn}>
              {isWhole ? (
                <RecommendationPanel
                  identity={identity}
                  panel={panel}
                  recommendations={recommendations}
                  onOpen={open}
                  onRetry={retry}
                  loadError={loadError}
                />
              ) : null}
            </View>
          </View>
        ) : (
          <StatisticsPanels today={today} todaySeconds={todaySeconds} />
        )}
      </View>
      <ReadingTargetDialog {...target} />
    </ScrollView>
  );
}

/** Asks learners once who they are (学习身份), such as pupils. The app's shell defines the global function. */
const askForIdentity = () => void globalThis.__triggerUserInfoDialogAutoCheck?.();

/** Shown only at the first start. Later the page opens with the stored cards. */
function HomeLoading() {
  // The spinner takes the app theme's primary colour, while background and text come from the home
  // palette.
  const { colors } = useAppTheme();
  const { pageBg, muted } = useHomeColors();
  return (
    <View role="status" aria-label="首页加载中..." style={[homeStyles.homeLoadingPage, { backgroundColor: pageBg }]}>
      <Spinner size="large" color={colors.primary} />
      <Label style={[homeStyles.homeLoadingText, { color: muted }]}>首页加载中...</Label>
    </View>
  );
}
