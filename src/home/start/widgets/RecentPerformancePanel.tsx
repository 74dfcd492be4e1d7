/*
 * Lays out the learner's recent activity in a large Panel: two coloured summaries side by side,
 * then three rows of names and values. RecentPerformancePanel turns the raw figures into finished
 * text with their units, so Summary and ListRow take plain strings and do no formatting of their
 * own.
 */
import { View } from 'react-native';
import { Label } from '@/app/components/Label';
import { useHomeColors } from '../colors';
import { homeStyles } from '../homeStyles';
import { Panel } from './Panel';

type RecentPerformancePanelProps = {
  /**
   * Already on a scale of 100 and shown without rounding: 57 reads as 57%, while 0.57 would read
   * as 0.57%.
   */
  weeklyCompletionPercent: number;
  weeklyActiveDays: number;
  /**
   * Shown as given, so 12.5 appears with its decimal; round it before passing it in.
   */
  trailing7DayMetrics: { avgMinutes: number };
  /**
   * Text is allowed as well as a number; either way the counter word is added after it.
   */
  favoriteWordsCount: number | string;
  mistakeRecordsCount: number | string;
  /**
   * A finished phrase, shown without any unit.
   */
  recentActiveStatus: string;
};

export function RecentPerformancePanel(props: RecentPerformancePanelProps) {
  const { recentPurpleBg, recentBlueBg, title, accentBlue } = useHomeColors();
  return (
    <Panel title="近期表现" isLarge>
      <View style={homeStyles.recentTopRow}>
        <Summary
          label="本周学习"
          value={`${props.weeklyCompletionPercent}%`}
          note={`已完成 ${props.weeklyActiveDays} 天`}
          background={recentPurpleBg}
          color={title}
        />
        <Summary
          label="平均时长"
          value={`${props.trailing7DayMetrics.avgMinutes}分`}
          note="近7天数据"
          background={recentBlueBg}
          color={accentBlue}
        />
      </View>
      <View style={homeStyles.recentList}>
        <ListRow name="⭐ 收藏单词" value={`${props.favoriteWordsCount}个`} />
        <ListRow name="📝 错题记录" value={`${props.mistakeRecordsCount}道`} hasDivider />
        <ListRow name="🔥 最近活跃" value={props.recentActiveStatus} hasDivider />
      </View>
    </Panel>
  );
}

/**
 * `color` applies to the value alone; the label and the note take the muted colour of the theme.
 */
type SummaryProps = { label: string; value: string; note: string; background: string; color: string };

function Summary({ label, value, note, background, color }: SummaryProps) {
  const { muted } = useHomeColors();
  return (
    <View style={[homeStyles.tile, homeStyles.recentTopItem, { backgroundColor: background }]}>
      <Label style={[homeStyles.small, { color: muted }]}>{label}</Label>
      <Label style={[homeStyles.recentTopValue, { color }]}>{value}</Label>
      <Label style={[homeStyles.tiny, { color: muted }]}>{note}</Label>
    </View>
  );
}

type ListRowProps = { name: string; value: string; hasDivider?: boolean };

function ListRow({ name, value, hasDivider = false }: ListRowProps) {
  const { divider, text, title } = useHomeColors();
  // The divider is asked for by each row but the first, so three rows have two dividers. Its
  // colour comes from the theme and is added only along with the divider style.
  return (
    <View style={[homeStyles.recentListRow, hasDivider && [homeStyles.recentListRowDivider, { borderColor: divider }]]}>
      <Label style={[homeStyles.recentListName, { color: text }]}>{name}</Label>
      <Label style={[homeStyles.recentListValue, { color: title }]}>{value}</Label>
    </View>
  );
}
