/*
 * Shows the learner's statistics where HomeScreen has no goal section: a gauge, totals, the
 * footprint and recent performance. Daily study times come from the learning store and are turned
 * into figures by deriveLearningFigures, while word counts come separately from useBookCounts. The
 * component only joins these sources and spreads the results over four widgets. Its two props are
 * a string and a number, so memo skips renders in which neither changed.
 */
import { memo, useMemo } from 'react';
import { View } from 'react-native';
import { useLearningStore } from '@/data/time/useLearningStore';
import { homeStyles } from './homeStyles';
import { deriveLearningFigures, toMinutes } from './learningFigures';
import { useBookCounts } from './useBookCounts';
import { FootprintPanel, GoalGauge, LearningStats, RecentPerformancePanel } from './widgets';
import { Panel } from './widgets/Panel';

/** The daily goal: this many words and sentences in all. */
const DAILY_REVIEWS = 30;

/**
 * Stands in for a count that is null or undefined. A real 0 is still shown as 0, because `??` does
 * not replace it.
 */
const UNKNOWN = '–';

type StatisticsPanelsProps = {
  today: string;
  todaySeconds: number;
};

export const StatisticsPanels = memo(function StatisticsPanels({ today, todaySeconds }: StatisticsPanelsProps) {
  // Each list is selected on its own. A selector that joined them would return a new array each
  // time and look like a change.
  const dayList = useLearningStore((state) => state.learningDailyTimeList);
  const earlierDays = useLearningStore((state) => state.earlierDays);
  // The older days go before the current list. Four figures are taken out by name, and the
  // remainder in `figures` is spread into both lower panels, so a new figure from
  // deriveLearningFigures reaches them unasked.
  const { streakDays, longestRun, studyDays, totalMinutes, ...figures } = useMemo(
    () => deriveLearningFigures([...earlierDays, ...dayList], todaySeconds, today),
    [earlierDays, dayList, todaySeconds, today],
  );
  // Counts may be missing. With 12 reviews the gauge gets 12 / 30 = 0.4 and the label 12/30;
  // without a count it gets 0 and –/30.
  const { mastered, favorites, mistakes, reviews } = useBookCounts(today);

  return (
    <View style={homeStyles.panelRows}>
      <View style={homeStyles.panels}>
        <Panel title="学习目标">
          <GoalGauge progress={(reviews ?? 0) / DAILY_REVIEWS} label={`${reviews ?? UNKNOWN}/${DAILY_REVIEWS}`} />
        </Panel>
        <Panel title="学习统计">
          <LearningStats
            completed={mastered ?? UNKNOWN}
            mastered={totalMinutes}
            streakDays={longestRun}
            totalHours={studyDays}
          />
        </Panel>
      </View>
      <View style={homeStyles.panels}>
        <FootprintPanel
          {...figures}
          displayStreakDays={streakDays}
          todayFootprintMinutes={toMinutes(todaySeconds)}
          totalActiveDays={studyDays}
        />
        <RecentPerformancePanel
          {...figures}
          favoriteWordsCount={favorites ?? UNKNOWN}
          mistakeRecordsCount={mistakes ?? UNKNOWN}
        />
      </View>
    </View>
  );
});
