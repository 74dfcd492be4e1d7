/*
 * Puts the home page together from hooks that supply its data and components that draw it.
 * useHomeBooks decides when the page is ready and gives the shelf, the identity and the
 * recommendations; until then only HomeLoading shows. useFrame turns the window, the insets and
 * the measured page height into one frame that the sections are laid out by. On a mobile frame the
 * shelf is followed by the reading goal and the recommendations, otherwise by the statistics.
 * Books from the shelf and from the recommendations open through the same function.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useMemo, useState } from 'react';
import { ActivityIndicator, type LayoutChangeEvent, ScrollView, View } from 'react-native';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import type { RouteProps } from '@/app/navigation';
import { useWindow } from '@/app/screen/useWindow';
import { useAppTheme } from '@/app/theme/themes';
import { useLearningStore } from '@/data/time/useLearningStore';
import { Label } from '@/data/views/parts/Label';
import { resolvePackTarget } from '../shared/libraries';
import { Bookshelf } from './Bookshelf';
import { useHomeColors } from './homeColors';
import { homeFrame } from './homeLayout';
import { homeStyles } from './homeStyles';
import { ReadingGoal } from './ReadingGoal';
import { ReadingTargetDialog } from './ReadingTargetDialog';
import { RecommendationPanel } from './RecommendationPanel';
import { StatisticsPanels } from './StatisticsPanels';
import { useHomeBooks } from './useHomeBooks';
import { useLearnerStores } from './useLearnerStores';
import { useReadingTarget } from './useReadingTarget';
import { useRecommendationPanel } from './useRecommendationPanel';
import { useToday } from './useToday';

/** Where a learner begins: the books they are in, how far they are today, and what comes next. */
export function HomeScreen({ navigation }: RouteProps<'Home'>) {
  const { pageBg } = useHomeColors();
  const { frame, measure } = useFrame();
  const today = useToday();
  // Stored seconds count only while they belong to the current study day: 1500 seconds kept under
  // an earlier `learningDay` give 0 here.
  const todaySeconds = useLearningStore(({ learningDay, todayLearningTime }) =>
    learningDay === today.studyDay ? todayLearningTime : 0,
  );
  const { state, identity, shelf, recommendations, retry } = useHomeBooks();
  const panel = useRecommendationPanel(identity);
  const target = useReadingTarget();
  useLearnerStores();
  // useFocusEffect runs its callback again when the function itself changes. askForIdentity stands
  // outside the component so that it stays the same one; written inline, it would ask after every
  // render.
  useFocusEffect(askForIdentity);

  const openLibrary = () => navigation.navigate('CoursePacks');
  // When resolvePackTarget finds no destination, the press does nothing.
  function open(book: object): void {
    const packTarget = resolvePackTarget(book);
    if (packTarget) navigation.navigate(packTarget);
  }

  // Has to stay below the hooks, which React needs in the same order on every render. A state
  // other than `ready` and `loading` gives the bare page without a spinner.
  if (state !== 'ready') return <HomeLoading isLate={state === 'loading'} />;
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      onLayout={measure}
      style={[homeStyles.page, { backgroundColor: pageBg }]}
    >
      <Bookshelf frame={frame} books={shelf} onOpen={open} onAdd={openLibrary} />
      <View style={[homeStyles.column, { paddingTop: frame.gap, paddingHorizontal: frame.padding, paddingBottom: 24 }]}>
        {frame.isMobileScreen ? (
          <>
            <ReadingGoal
              frame={frame}
              todaySeconds={todaySeconds}
              targetMinutes={target.minutes}
              onChangeTarget={target.open}
              onExplore={openLibrary}
            />
            <RecommendationPanel
              frame={frame}
              identity={identity}
              panel={panel}
              recommendations={recommendations}
              onOpen={open}
              onRetry={retry}
            />
          </>
        ) : (
          <StatisticsPanels frame={frame} today={today} todaySeconds={todaySeconds} />
        )}
      </View>
      <ReadingTargetDialog {...target} />
    </ScrollView>
  );
}

/** The window as the page is laid out in it. */
function useFrame() {
  const window = useWindow();
  const { top, bottom } = useResolvedSafeAreaInsets();
  // 0 until the scroll view has been laid out, so homeFrame must cope with a page height of 0.
  const [pageHeight, setPageHeight] = useState(0);
  const frame = useMemo(() => homeFrame(window, { top, bottom }, pageHeight), [window, top, bottom, pageHeight]);
  const measure = useCallback(({ nativeEvent }: LayoutChangeEvent) => {
    const { height } = nativeEvent.layout;
    // A change of less than one unit keeps the known height, and with it the same frame: after
    // 700, a height of 700.4 is dropped and 702 is taken. Without this, tiny differences in layout
    // could set off one new layout after another.
    setPageHeight((known) => (Math.abs(height - known) < 1 ? known : height));
  }, []);
  return { frame, measure };
}

/** Learners who haven't said who they are are asked once; the app's shell knows whether and how. */
const askForIdentity = () => void globalThis.__triggerUserInfoDialogAutoCheck?.();

function HomeLoading({ isLate }: { isLate: boolean }) {
  const { colors } = useAppTheme();
  const { pageBg, muted } = useHomeColors();
  return (
    <View role="status" aria-label="首页加载中..." style={[homeStyles.homeLoadingPage, { backgroundColor: pageBg }]}>
      {isLate ? (
        <>
          <ActivityIndicator size="large" color={colors.primary} />
          <Label style={[homeStyles.homeLoadingText, { color: muted }]}>首页加载中...</Label>
        </>
      ) : null}
    </View>
  );
}
