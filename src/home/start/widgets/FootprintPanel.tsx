/*
 * Draws the learner's footprint panel: three figures in the header, then a heatmap beside the
 * week's completion, and the week's trend beside four badges. The numbers arrive through the props
 * already worked out; the panel just scales the bars and adds up the week's minutes. Rows, days
 * and badges are matched with their names by position, so the lists in the constants must have the
 * same order as the data.
 */
import { Image, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { toCount } from '@/app/values/values';
import { formatMinutesLabel } from '../../shared/durations';
import { Ring } from '../Arcs';
import { useHomeColors } from '../colors';
import { FOOTPRINT_BADGE_TITLES, FOOTPRINT_BADGES, FOOTPRINT_TREND_DAYS } from '../homeConstants';
import { CLOCK_ICON, FLAME_ICON, type HomeIcon, TRENDING_UP_ICON } from '../homeIcons';
import { homeStyles } from '../homeStyles';
import { FOOTPRINT_WEEK_ROWS } from '../learningFigures';
import { Panel } from './Panel';

type FootprintPanelProps = {
  displayStreakDays: number;
  /**
   * Shown in the header only; the trend has its own value for today in `trendValues`.
   */
  todayFootprintMinutes: number;
  totalActiveDays: number;
  /** Shades of the heatmap: a row for each week, with its seven days. */
  footprintHeatmap: readonly (readonly number[])[];
  /**
   * Belongs to the heatmap, which can't work it out: its cells hold shades, not minutes.
   */
  fourWeekTotalMinutes: number;
  /**
   * On a scale to 100, not a fraction.
   */
  weeklyCompletionPercent: number;
  /** Minutes studied on each day of this week. */
  trendValues: readonly number[];
  /**
   * Counted by the caller, not derived here from `trendValues`.
   */
  weeklyStudyDays: number;
};

/**
 * The two rows use the same column styles, so the left and right tiles line up below each other.
 */
export const FootprintPanel = (props: FootprintPanelProps) => (
  <Panel
    title="学习足迹"
    isLarge
    aside={
      <View style={homeStyles.footprintMeta}>
        <Figure DrawnIcon={FLAME_ICON} text={`连续 ${props.displayStreakDays} 天`} />
        <Figure DrawnIcon={CLOCK_ICON} text={`${props.todayFootprintMinutes} 分钟`} />
        <Figure DrawnIcon={TRENDING_UP_ICON} text={`累计 ${props.totalActiveDays} 天`} />
      </View>
    }
  >
    <View style={homeStyles.footprintRow}>
      <View style={homeStyles.footprintColumnLeft}>
        <Heatmap weeks={props.footprintHeatmap} totalMinutes={props.fourWeekTotalMinutes} />
      </View>
      <View style={homeStyles.footprintColumnRight}>
        <Completion percent={props.weeklyCompletionPercent} />
      </View>
    </View>
    <View style={homeStyles.footprintRow}>
      <View style={homeStyles.footprintColumnLeft}>
        <Trend minutes={props.trendValues} studyDays={props.weeklyStudyDays} />
      </View>
      <View style={homeStyles.footprintColumnRight}>
        <Badges />
      </View>
    </View>
  </Panel>
);

/**
 * The icon has no label of its own, so the text has to say what the number means.
 */
function Figure({ DrawnIcon, text }: { DrawnIcon: HomeIcon; text: string }) {
  const { muted } = useHomeColors();
  return (
    <View style={homeStyles.footprintFigure}>
      <DrawnIcon size={16} />
      <Label style={[homeStyles.small, { color: muted }]}>{text}</Label>
    </View>
  );
}

// ---- The heatmap

type HeatmapProps = { weeks: readonly (readonly number[])[]; totalMinutes: number };

/**
 * A week's label is also its key, so `FOOTPRINT_WEEK_ROWS` needs a different name for each week
 * passed in.
 */
function Heatmap({ weeks, totalMinutes }: HeatmapProps) {
  const colors = useHomeColors();
  // A shade is an index into this list, so it has to be a whole number from 0 to 3; with any other
  // the cell has no colour. The legend draws the same list from 少 to 多 and uses the colours as
  // keys, so the four must differ from one another.
  const levelColors = [colors.heat0, colors.heat1, colors.heat2, colors.heat3];
  const legend = [homeStyles.tiny, { color: colors.text }];
  return (
    <View style={[homeStyles.tile, homeStyles.heatmapWrap, { backgroundColor: colors.footprintHeatmapBg }]}>
      {weeks.map((levels, index) => (
        <View key={FOOTPRINT_WEEK_ROWS[index]} style={homeStyles.heatmapRow}>
          <Label numberOfLines={1} style={[homeStyles.tiny, homeStyles.heatmapRowLabel, { color: colors.muted }]}>
            {FOOTPRINT_WEEK_ROWS[index]}
          </Label>
          <View style={homeStyles.heatmapRowCells}>
            {levels.map((level, day) => (
              <View key={day} style={[homeStyles.heatCell, { backgroundColor: levelColors[level] }]} />
            ))}
          </View>
        </View>
      ))}
      <View style={homeStyles.heatmapLegend}>
        <Label style={legend}>{`一共学习了 ${formatMinutesLabel(totalMinutes)}`}</Label>
        <View style={homeStyles.legendCellsWrap}>
          <Label style={legend}>少</Label>
          {levelColors.map((backgroundColor) => (
            <View key={backgroundColor} style={[homeStyles.legendCell, { backgroundColor }]} />
          ))}
          <Label style={legend}>多</Label>
        </View>
      </View>
    </View>
  );
}

/**
 * The ring takes a fraction and the text takes the percentage: 75 fills 0.75 of the ring and reads
 * 75%. The text isn't rounded here, so the caller has to pass a number fit to be shown.
 */
function Completion({ percent }: { percent: number }) {
  const colors = useHomeColors();
  return (
    <View style={[homeStyles.tile, homeStyles.footprintRateCard, { backgroundColor: colors.footprintCompletionBg }]}>
      <View style={homeStyles.footprintRateRing}>
        <Ring
          radius={42}
          stroke={8}
          track={colors.footprintRingTrack}
          color={colors.footprintRingProgress}
          progress={percent / 100}
        />
        <Label style={[homeStyles.footprintRateValue, { color: colors.title }]}>{percent}%</Label>
      </View>
      <Label style={[homeStyles.tiny, homeStyles.centred, { color: colors.muted }]}>学习完成率本周</Label>
    </View>
  );
}

// ---- This week's study time by day

function Trend({ minutes, studyDays }: { minutes: readonly number[]; studyDays: number }) {
  const colors = useHomeColors();
  // The bars are measured against the week's longest day. The 1 keeps the scale above zero when no
  // minutes were studied or the list is empty.
  const busiest = Math.max(1, ...minutes);
  // Added up from the values that the bars show, so the footer can't disagree with them.
  const total = minutes.reduce((sum, value) => sum + value, 0);
  // For 10, 40 and 0 minutes the bars are 25% high, 100% high and a faint stub of 3. The least
  // height of 8 keeps a very short day apart from a day without study: 1 minute beside 100 would
  // otherwise be just 1% high.
  const heightOf = (value: number) =>
    value ? ({ height: `${(100 * value) / busiest}%`, minHeight: 8 } as const) : { height: 3, opacity: 0.3 };
  const footer = [homeStyles.tiny, { color: colors.muted }];
  // The bars and the names of the days are separate rows that meet by position. `minutes`
  // therefore needs one value for each name, zeros included: a day left out would shift the later
  // bars under the wrong names.
  return (
    <View style={[homeStyles.tile, homeStyles.trendCard, { backgroundColor: colors.footprintTrendBg }]}>
      <Label style={[homeStyles.trendTitle, { color: colors.text }]}>本周学习趋势</Label>
      <View style={homeStyles.trendBars}>
        {minutes.map((value, day) => (
          <View key={FOOTPRINT_TREND_DAYS[day]} style={homeStyles.trendBarItem}>
            <View style={[homeStyles.trendBar, { backgroundColor: colors.heat3 }, heightOf(value)]} />
          </View>
        ))}
      </View>
      <View style={homeStyles.trendDaysRow}>
        {FOOTPRINT_TREND_DAYS.map((day) => (
          <Label key={day} numberOfLines={1} style={[homeStyles.trendDayText, { color: colors.muted }]}>
            {day}
          </Label>
        ))}
      </View>
      <View style={homeStyles.trendFooter}>
        <Label style={footer}>{`本周已学习${total}分钟`}</Label>
        <Label style={footer}>{`学习${toCount(studyDays)}天`}</Label>
      </View>
    </View>
  );
}

// ---- Badges

const Badges = () => (
  <View style={homeStyles.badgesGrid}>
    <View style={homeStyles.badgeRow}>
      <Badge index={0} />
      <Badge index={1} />
    </View>
    <View style={homeStyles.badgeRow}>
      <Badge index={2} />
      <Badge index={3} />
    </View>
  </View>
);

/**
 * The index picks the colour, the picture and the title from three lists, so a new badge has to
 * take the same place in each of them. The colour alone has a fallback, for a theme whose list is
 * shorter.
 */
function Badge({ index }: { index: number }) {
  const { footprintBadgeBgColors, badgeCardBg, text } = useHomeColors();
  return (
    <View style={[homeStyles.badgeCard, { backgroundColor: footprintBadgeBgColors[index] ?? badgeCardBg }]}>
      <Image source={FOOTPRINT_BADGES[index]} resizeMode="contain" style={homeStyles.badgeImage} />
      <Label numberOfLines={1} style={[homeStyles.tiny, { color: text }]}>
        {FOOTPRINT_BADGE_TITLES[index]}
      </Label>
    </View>
  );
}
