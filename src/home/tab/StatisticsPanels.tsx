/*
 * Draws the statistics as two rows of two panels: the review goal and learning totals above, the
 * footprint and recent performance below. The frame gives every size through `statisticsSizes`.
 * The time figures come from the stored daily list joined with the seconds of today, which the
 * parent passes in, while the book counts come from `useBookCounts`. Nothing is written back from
 * here.
 */
import { memo, useMemo } from 'react';
import { View } from 'react-native';
import { useLearningStore } from '@/data/time/useLearningStore';
import { useHomeColors } from './homeColors';
import { CLOCK_ICON, FLAME_ICON, TRENDING_UP_ICON } from './homeIcons';
import { type HomeFrame, statisticsSizes } from './homeLayout';
import { homeStyles } from './homeStyles';
import { deriveLearningFigures, toMinutes } from './learningFigures';
import { useBookCounts } from './useBookCounts';
import { FootprintPanel, GoalGauge, LearningStats, RecentPerformancePanel } from './widgets';
import { Panel } from './widgets/Panel';

/** Items to review each day. */
const DAILY_REVIEWS = 30;

/**
 * Shown for a count that is null or undefined. It is applied with `??`, so a real 0 still appears
 * as 0.
 */
const UNKNOWN = '–';

type StatisticsPanelsProps = {
  frame: HomeFrame;
  /**
   * Both are plain strings, so the compiler won't notice a swap: `studyDay` goes with the learning
   * time, `reviewDay` with the book counts.
   */
  today: { studyDay: string; reviewDay: string };
  todaySeconds: number;
};

/** How the learner is doing; for windows that have room for it. */
export const StatisticsPanels = memo(function StatisticsPanels({ frame, today, todaySeconds }: StatisticsPanelsProps) {
  const uiColors = useHomeColors();
  // Recalculated for each new `frame` object, even one with equal numbers.
  const sizes = useMemo(() => statisticsSizes(frame), [frame]);
  const { panel, header, inlineHeader, widgetScale: scale } = sizes;

  const dayList = useLearningStore((state) => state.learningDailyTimeList);
  // `longestRun` and `totalMinutes` are taken out here because `figures` is spread into both lower
  // panels, which get only the rest.
  const { longestRun, totalMinutes, ...figures } = useMemo(
    () => deriveLearningFigures(dayList, todaySeconds, today.studyDay),
    [dayList, todaySeconds, today.studyDay],
  );
  const streakDays = useLearningStore((state) => state.streakDays);
  const studyDays = useLearningStore((state) => state.studyDays);
  const weeklyStudyDays = useLearningStore((state) => state.weeklyStudyDays);
  const { mastered, favorites, mistakes, reviews } = useBookCounts(today.reviewDay);

  // Spread into all four panels, so that their colours, padding and headers stay alike.
  const look = {
    uiColors,
    detailScale: sizes.detailScale,
    panelDynamicStyle: { ...panel, backgroundColor: uiColors.panelBg, borderColor: uiColors.border },
    panelHeaderDynamicStyle: { ...header, borderColor: uiColors.divider },
    panelTitleDynamicStyle: { ...sizes.title, color: uiColors.title },
  };

  // With 15 reviews the gauge gets 15 / 30 = 0.5 and the label "15/30"; with an unknown count it
  // gets 0 and "–/30". The streak is passed as 0 until today has some learning time, whatever the
  // store holds.
  return (
    <View style={{ minHeight: sizes.minHeight, gap: sizes.rowGap }}>
      <View style={[homeStyles.bottomRow, { height: sizes.firstRow, gap: sizes.panelGap }]}>
        <Panel title="学习目标" {...look}>
          <GoalGauge
            progress={(reviews ?? 0) / DAILY_REVIEWS}
            label={`${reviews ?? UNKNOWN}/${DAILY_REVIEWS}`}
            panelWidth={sizes.panelWidth}
            panelHeight={sizes.panelHeight}
            scale={scale}
          />
        </Panel>
        <Panel title="学习统计" {...look}>
          <LearningStats
            completed={mastered ?? UNKNOWN}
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
          favoriteWordsCount={favorites ?? UNKNOWN}
          mistakeRecordsCount={mistakes ?? UNKNOWN}
        />
      </View>
    </View>
  );
});
