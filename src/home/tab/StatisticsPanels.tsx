import { memo, useMemo } from 'react';
import { View } from 'react-native';
import { useFavoriteBooksStore } from '@/data/books/useFavoriteBooksStore';
import { useMasteredElementsStore } from '@/data/books/useMasteredElementsStore';
import { useMistakeBooksStore } from '@/data/books/useMistakeBooksStore';
import { useReviewBooksStore } from '@/data/books/useReviewBooksStore';
import { useLearningStore } from '@/data/time/useLearningStore';
import { useHomeColors } from './homeColors';
import { CLOCK_ICON, FLAME_ICON, TRENDING_UP_ICON } from './homeIcons';
import { type HomeFrame, statisticsSizes } from './homeLayout';
import { homeStyles } from './homeStyles';
import { deriveLearningFigures, toMinutes } from './learningFigures';
import { FootprintPanel, GoalGauge, LearningStats, RecentPerformancePanel } from './widgets';
import { Panel } from './widgets/Panel';

/** Items to review each day. */
const DAILY_REVIEWS = 30;

/** The books are read after the page is drawn. Until then a 0 would tell the learner that their work is gone. */
const counted = ({ isLoaded }: { isLoaded: boolean }, count: number) => (isLoaded || count ? count : '–');

type StatisticsPanelsProps = {
  frame: HomeFrame;
  today: { studyDay: string; reviewDay: string };
  todaySeconds: number;
};

/** How the learner is doing; for windows that have room for it. */
export const StatisticsPanels = memo(function StatisticsPanels({ frame, today, todaySeconds }: StatisticsPanelsProps) {
  const uiColors = useHomeColors();
  const sizes = useMemo(() => statisticsSizes(frame), [frame]);
  const { panel, header, inlineHeader, widgetScale: scale } = sizes;

  const dayList = useLearningStore((state) => state.learningDailyTimeList);
  const { longestRun, totalMinutes, ...figures } = useMemo(
    () => deriveLearningFigures(dayList, todaySeconds, today.studyDay),
    [dayList, todaySeconds, today.studyDay],
  );
  const streakDays = useLearningStore((state) => state.streakDays);
  const studyDays = useLearningStore((state) => state.studyDays);
  const weeklyStudyDays = useLearningStore((state) => state.weeklyStudyDays);
  const masteredCount = useMasteredElementsStore((state) => counted(state, state.masteredElements.length));
  const favoriteWordsCount = useFavoriteBooksStore((state) => counted(state, state.totalFavoritesCount));
  const mistakeRecordsCount = useMistakeBooksStore((state) => counted(state, state.totalMistakesCount));
  const reviewCount = useReviewBooksStore((state) => state.getBookByDate(today.reviewDay)?.items.length ?? 0);
  const reviewed = useReviewBooksStore((state) => counted(state, reviewCount));

  const look = {
    uiColors,
    detailScale: sizes.detailScale,
    panelDynamicStyle: { ...panel, backgroundColor: uiColors.panelBg, borderColor: uiColors.border },
    panelHeaderDynamicStyle: { ...header, borderColor: uiColors.divider },
    panelTitleDynamicStyle: { ...sizes.title, color: uiColors.title },
  };

  return (
    <View style={{ minHeight: sizes.minHeight, gap: sizes.rowGap }}>
      <View style={[homeStyles.bottomRow, { height: sizes.firstRow, gap: sizes.panelGap }]}>
        <Panel title="学习目标" {...look}>
          <GoalGauge
            progress={reviewCount / DAILY_REVIEWS}
            label={`${reviewed}/${DAILY_REVIEWS}`}
            panelWidth={sizes.panelWidth}
            panelHeight={sizes.panelHeight}
            scale={scale}
          />
        </Panel>
        <Panel title="学习统计" {...look}>
          <LearningStats
            completed={masteredCount}
            mastered={totalMinutes}
            streakDays={longestRun}
            totalHours={studyDays}
            scale={scale}
          />
        </Panel>
      </View>
      <View style={[homeStyles.bottomRow, { height: sizes.secondRow, gap: sizes.panelGap }]}>
        <FootprintPanel
          {...look}
          {...figures}
          panelHeaderInlineDynamicStyle={{ ...inlineHeader, borderColor: uiColors.divider }}
          displayStreakDays={todaySeconds > 0 ? streakDays : 0}
          todayFootprintMinutes={toMinutes(todaySeconds)}
          totalActiveDays={studyDays}
          weeklyStudyDays={weeklyStudyDays}
          isNarrowScreen={frame.isNarrowScreen}
          FlameIcon={FLAME_ICON}
          ClockIcon={CLOCK_ICON}
          TrendingUpIcon={TRENDING_UP_ICON}
        />
        <RecentPerformancePanel
          {...look}
          {...figures}
          favoriteWordsCount={favoriteWordsCount}
          mistakeRecordsCount={mistakeRecordsCount}
        />
      </View>
    </View>
  );
});
