/*
 * Sums up recent learning in a panel: two coloured boxes for the week and the average time, and
 * below them a list of three lines. The panel turns the given numbers into finished texts with
 * their units, so that Summary and ListRow deal with strings alone. Colours and scale travel down
 * to both as props.
 */
import { View } from 'react-native';
import { Label } from '@/app/components/Label';
import type { HomeColors } from '../homeColors';
import { scaled } from '../homeLayout';
import { homeStyles } from '../homeStyles';
import { Panel, type PanelLook } from './Panel';

type RecentPerformancePanelProps = PanelLook & {
  uiColors: HomeColors;
  weeklyCompletionPercent: number;
  weeklyActiveDays: number;
  /**
   * Asks for the one number it shows, so an object with more metrics fits as well.
   */
  trailing7DayMetrics: { avgMinutes: number };
  /**
   * Goes straight into a text, which is why a ready string will do as well as a number.
   */
  favoriteWordsCount: number | string;
  mistakeRecordsCount: number | string;
  recentActiveStatus: string;
  detailScale: number;
};

export function RecentPerformancePanel(props: RecentPerformancePanelProps) {
  const { uiColors, detailScale: scale } = props;
  // Panel picks its three styles out of the spread props. The title can stand before the spread
  // because these props have none that would replace it.
  return (
    <Panel title="近期表现" {...props}>
      <View style={[homeStyles.recentTopRow, { gap: scaled(10, scale, 6) }]}>
        <Summary
          label="本周学习"
          value={`${props.weeklyCompletionPercent}%`}
          note={`已完成 ${props.weeklyActiveDays} 天`}
          background={uiColors.recentPurpleBg}
          color={uiColors.title}
          {...{ scale, uiColors }}
        />
        <Summary
          label="平均时长"
          value={`${props.trailing7DayMetrics.avgMinutes}分`}
          note="近7天数据"
          background={uiColors.recentBlueBg}
          color={uiColors.accentBlue}
          {...{ scale, uiColors }}
        />
      </View>
      <View
        style={[
          homeStyles.recentList,
          { marginTop: scaled(10, scale, 6), paddingTop: scaled(8, scale, 6), borderColor: uiColors.divider },
        ]}
      >
        <ListRow name="⭐ 收藏单词" value={`${props.favoriteWordsCount}个`} {...{ scale, uiColors }} />
        <ListRow name="📝 错题记录" value={`${props.mistakeRecordsCount}道`} {...{ scale, uiColors }} />
        <ListRow name="🔥 最近活跃" value={props.recentActiveStatus} isBold {...{ scale, uiColors }} />
      </View>
    </Panel>
  );
}

type Look = { scale: number; uiColors: HomeColors };
/**
 * The colour is for the value alone; label and note are always muted.
 */
type SummaryProps = Look & { label: string; value: string; note: string; background: string; color: string };

/**
 * The box has a minimum height and no fixed one, so larger texts can stretch it. The value's font
 * is limited to 24: a scale of 0.75 gives 18, and 1.2 still gives 24.
 */
function Summary({ label, value, note, background, color, scale, uiColors: { muted } }: SummaryProps) {
  return (
    <View
      style={[
        homeStyles.recentTopItem,
        {
          minHeight: scaled(96, scale, 76),
          paddingHorizontal: scaled(12, scale, 8),
          paddingVertical: scaled(12, scale, 9),
          borderRadius: scaled(10, scale, 8),
          backgroundColor: background,
        },
      ]}
    >
      <Label style={{ fontSize: scaled(13, scale, 11), color: muted }}>{label}</Label>
      <Label
        style={[
          homeStyles.recentTopValue,
          { fontSize: Math.min(24, 24 * scale), lineHeight: Math.min(30, 30 * scale), color },
        ]}
      >
        {value}
      </Label>
      <Label style={{ fontSize: scaled(12, scale, 10), color: muted }}>{note}</Label>
    </View>
  );
}

/**
 * Without isBold a row uses the ordinary value style.
 */
type ListRowProps = Look & { name: string; value: string; isBold?: boolean };

function ListRow({ name, value, isBold = false, scale, uiColors: { muted } }: ListRowProps) {
  // Comes last in the value's style list, so its size and colour win over those of either named
  // style. Name and value therefore match in both.
  const text = { fontSize: scaled(14, scale, 12), color: muted };
  return (
    <View style={[homeStyles.recentListRow, { minHeight: scaled(20, scale, 16) }]}>
      <Label style={text}>{name}</Label>
      <Label style={[isBold ? homeStyles.recentActiveValue : homeStyles.recentListValue, text]}>{value}</Label>
    </View>
  );
}
