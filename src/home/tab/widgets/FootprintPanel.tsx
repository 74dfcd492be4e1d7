/*
 * Shows the learner's study record in one panel: three figures beside the title, then two rows of
 * two cards. FootprintPanel computes no statistics; it gets them as props and hands each card its
 * part, together with a common look of colours, scale and narrowness. The cards turn those numbers
 * into colours, bar heights and a ring. Names of weeks, days and badges come from constants that
 * are matched by index, so the order of the given lists matters.
 */
import { Image, type StyleProp, View, type ViewStyle } from 'react-native';
import { Label } from '@/app/components/Label';
import { toCount } from '@/app/values/values';
import { formatMinutesLabel } from '../../shared/durations';
import { Ring } from '../Arcs';
import type { HomeColors } from '../homeColors';
import { FOOTPRINT_BADGE_TITLES, FOOTPRINT_BADGES, FOOTPRINT_TREND_DAYS, FOOTPRINT_WEEK_ROWS } from '../homeConstants';
import type { HomeIcon } from '../homeIcons';
import { scaled } from '../homeLayout';
import { homeStyles } from '../homeStyles';
import { Panel, type PanelLook } from './Panel';

/**
 * The header's style comes in under another name here. Omit takes Panel's own name out, so that a
 * caller can't pass a style that would then be overwritten.
 */
type FootprintPanelProps = Omit<PanelLook, 'panelHeaderDynamicStyle'> & {
  panelHeaderInlineDynamicStyle: StyleProp<ViewStyle>;
  uiColors: HomeColors;
  displayStreakDays: number;
  todayFootprintMinutes: number;
  totalActiveDays: number;
  /** Four weeks of seven levels, 0 to 3. */
  footprintHeatmap: readonly (readonly number[])[];
  fourWeekTotalMinutes: number;
  /**
   * A percentage and not a fraction: 62 is written as 62% and fills 0.62 of the ring.
   */
  weeklyCompletionPercent: number;
  /** The minutes of this week's days, Monday first. */
  trendValues: readonly number[];
  weeklyStudyDays: number;
  detailScale: number;
  isNarrowScreen: boolean;
  FlameIcon: HomeIcon;
  ClockIcon: HomeIcon;
  TrendingUpIcon: HomeIcon;
};

export function FootprintPanel(props: FootprintPanelProps) {
  const { uiColors, detailScale: scale, isNarrowScreen: isNarrow, FlameIcon, ClockIcon, TrendingUpIcon } = props;
  const look = { uiColors, scale, isNarrow };
  // The left column gets 7 of 10 parts in a narrow window and 6 of 10 otherwise: of 300 to share,
  // 210 or 180. Both rows use the same pair of styles and equal gaps, which keeps the cards' edges
  // in line.
  const [left, right] = [isNarrow ? 7 : 6, isNarrow ? 3 : 4].map((flex) => [homeStyles.footprintColumn, { flex }]);
  // Panel takes its styles from the spread props and ignores the rest of them. The header's style
  // has to be named separately, because the spread holds it under the other name.
  return (
    <Panel
      title="学习足迹"
      aside={
        <View style={[homeStyles.footprintMeta, { columnGap: scaled(12, scale, 8) }]}>
          <Figure DrawnIcon={FlameIcon} text={`连续 ${props.displayStreakDays} 天`} {...look} />
          <Figure DrawnIcon={ClockIcon} text={`${props.todayFootprintMinutes} 分钟`} {...look} />
          <Figure DrawnIcon={TrendingUpIcon} text={`累计 ${props.totalActiveDays} 天`} {...look} />
        </View>
      }
      {...props}
      panelHeaderDynamicStyle={props.panelHeaderInlineDynamicStyle}
    >
      <View style={[homeStyles.footprintTopGrid, { gap: scaled(8, scale, 5) }]}>
        <View style={left}>
          <Heatmap weeks={props.footprintHeatmap} totalMinutes={props.fourWeekTotalMinutes} {...look} />
        </View>
        <View style={right}>
          <Completion percent={props.weeklyCompletionPercent} {...look} />
        </View>
      </View>
      <View style={[homeStyles.footprintBottomRow, { marginTop: scaled(10, scale, 6), gap: scaled(10, scale, 6) }]}>
        <View style={left}>
          <Trend minutes={props.trendValues} studyDays={props.weeklyStudyDays} {...look} />
        </View>
        <View style={right}>
          <Badges {...look} />
        </View>
      </View>
    </Panel>
  );
}

/**
 * What every card needs besides its numbers; passed down by spreading.
 */
type Look = { uiColors: HomeColors; scale: number; isNarrow: boolean };

/**
 * The common frame of the heatmap, completion and trend cards. Trend puts a paddingHorizontal
 * after it, which wins over the general padding at the sides.
 */
const cardLook = (scale: number, backgroundColor: string) => ({
  padding: scaled(10, scale, 8),
  borderRadius: scaled(12, scale, 8),
  backgroundColor,
});

/** Breaks a line of Chinese after so many letters; it may reach beyond its frame by a little. */
function lineOf(letters: number, fontSize: number) {
  // A Chinese letter is about as wide as the font size. The extra 0.2 saves the last letter from
  // wrapping through rounding, yet leaves no room for another: 5 letters at 13 give 67.6. Setting
  // the minimum as well keeps the width when the frame is narrower.
  const width = (letters + 0.2) * fontSize;
  return { minWidth: width, maxWidth: width };
}

function Figure({ DrawnIcon, text, uiColors, scale }: Look & { DrawnIcon: HomeIcon; text: string }) {
  return (
    <View style={[homeStyles.footprintFigure, { gap: scaled(5, scale, 3) }]}>
      <DrawnIcon size={scaled(14, scale, 10)} />
      <Label style={{ fontSize: scaled(12, scale, 10), color: uiColors.muted }}>{text}</Label>
    </View>
  );
}

// ---- Four weeks

type HeatmapProps = Look & { weeks: readonly (readonly number[])[]; totalMinutes: number };

/**
 * One cell function draws both the days and the legend, so the legend can't differ from the
 * colours it explains.
 */
function Heatmap({ weeks, totalMinutes, uiColors, scale }: HeatmapProps) {
  // The position is the level, from 0 for the least to 3 for the most; the legend shows them in
  // this order.
  const levelColors = [uiColors.heat0, uiColors.heat1, uiColors.heat2, uiColors.heat3];
  const side = scaled(12, scale, 8);
  const gap = scaled(6, scale, 4);
  // The line height follows the side of a cell, to keep a week's name level with its squares.
  const week = { width: scaled(50, scale, 30), fontSize: scaled(12, scale, 9), lineHeight: side + 2 };
  const legend = { fontSize: scaled(12, scale, 10), color: uiColors.text };
  // A level without a colour, such as 4, falls back to that of level 0. The second parameter has
  // to stay the key: levels.map(cell) passes the day's index there, while the legend passes the
  // level.
  const cell = (level: number, key: string | number) => (
    <View
      key={key}
      style={[
        homeStyles.heatCell,
        { width: side, height: side, backgroundColor: levelColors[level] ?? uiColors.heat0 },
      ]}
    />
  );
  // Weeks are named by position, so the heatmap's rows must come in the order of
  // FOOTPRINT_WEEK_ROWS.
  return (
    <View style={[homeStyles.heatmapWrap, cardLook(scale, uiColors.footprintHeatmapBg)]}>
      <View style={homeStyles.heatmapRowsWrap}>
        {weeks.map((levels, index) => (
          <View key={FOOTPRINT_WEEK_ROWS[index]} style={[homeStyles.heatmapRow, { marginBottom: scaled(5, scale, 3) }]}>
            <Label numberOfLines={1} style={[week, { color: uiColors.muted }]}>
              {FOOTPRINT_WEEK_ROWS[index]}
            </Label>
            <View style={[homeStyles.heatmapRowCells, { gap }]}>{levels.map(cell)}</View>
          </View>
        ))}
      </View>
      <View style={[homeStyles.heatmapLegend, { marginTop: scaled(4, scale, 2), columnGap: gap }]}>
        <Label style={legend}>{`一共学习了 ${formatMinutesLabel(totalMinutes)}`}</Label>
        <View style={[homeStyles.legendScaleWrap, { gap }]}>
          <Label style={legend}>少</Label>
          <View style={homeStyles.legendCellsWrap}>{levelColors.map((_, level) => cell(level, level))}</View>
          <Label style={legend}>多</Label>
        </View>
      </View>
    </View>
  );
}

function Completion({ percent, uiColors, scale, isNarrow }: Look & { percent: number }) {
  const diameter = scaled(88, scale, 44);
  const stroke = scaled(5, scale, 4);
  // The diameter stands where the scale usually does, so the number in the middle follows the
  // ring's size and not the panel's scale directly.
  const value = { fontSize: scaled(0.33, diameter, 14), lineHeight: scaled(0.35, diameter, 16), color: uiColors.title };
  // Kept in a constant because lineOf has to reckon with the very size that is drawn. In a narrow
  // window the text then breaks after its first five letters, leaving 本周 for the second line.
  const fontSize = scaled(13, scale, 10);
  return (
    <View style={[homeStyles.footprintRateCard, cardLook(scale, uiColors.footprintCompletionBg)]}>
      <View style={homeStyles.footprintRateRing}>
        <Ring
          radius={Math.max(1, (diameter - stroke) / 2)}
          stroke={stroke}
          track={uiColors.footprintRingTrack}
          color={uiColors.footprintRingProgress}
          progress={percent / 100}
        />
        <Label style={[homeStyles.footprintRateValue, value]}>{`${percent}%`}</Label>
      </View>
      <Label
        style={[
          homeStyles.footprintRateDesc,
          { marginTop: scaled(6, scale, 4), fontSize, color: uiColors.muted },
          isNarrow && lineOf('学习完成率'.length, fontSize),
        ]}
      >
        学习完成率本周
      </Label>
    </View>
  );
}

// ---- This week

function Trend({ minutes, studyDays, uiColors, scale }: Look & { minutes: readonly number[]; studyDays: number }) {
  // The 1 matters in two cases: an empty list would otherwise give -Infinity, and a busiest day
  // below one minute would fill the whole height.
  const busiest = Math.max(1, ...minutes);
  const total = minutes.reduce((sum, value) => sum + value, 0);
  const bar = { width: scaled(8, scale, 6), borderRadius: scaled(3, scale, 2), backgroundColor: uiColors.heat3 };
  // Bars are relative to the busiest day: with 30 and 60 minutes they get 50% and 100%. The
  // minimum of 8 keeps a short day visible, for 1 minute beside 200 would be 0.5%. A day without
  // study gets a faint stub instead. The const assertion keeps the percentage's literal type,
  // which a style's height needs.
  const heightOf = (value: number) =>
    value ? ({ height: `${(100 * value) / busiest}%`, minHeight: 8 } as const) : { height: 2, opacity: 0.2 };
  const title = { marginBottom: scaled(6, scale, 4), fontSize: scaled(13, scale, 11), color: uiColors.text };
  const dayName = { fontSize: scaled(10, scale, 8), color: uiColors.muted };
  const footer = { fontSize: scaled(11, scale, 9), color: uiColors.muted };
  // Bars come from minutes but day names from the constant, in two separate rows. They stand under
  // each other only if minutes has one value for each name, in the same order.
  return (
    <View
      style={[
        homeStyles.trendCard,
        cardLook(scale, uiColors.footprintTrendBg),
        { paddingHorizontal: scaled(12, scale, 10) },
      ]}
    >
      <Label style={[homeStyles.trendTitle, title]}>本周学习趋势</Label>
      <View style={[homeStyles.trendBars, { paddingHorizontal: scaled(4, scale, 3) }]}>
        {minutes.map((value, day) => (
          <View key={FOOTPRINT_TREND_DAYS[day]} style={[homeStyles.trendBarItem, { width: scaled(14, scale, 10) }]}>
            <View style={[bar, heightOf(value)]} />
          </View>
        ))}
      </View>
      <View style={[homeStyles.trendDaysRow, { marginTop: scaled(4, scale, 3) }]}>
        {FOOTPRINT_TREND_DAYS.map((day) => (
          <Label key={day} numberOfLines={1} style={dayName}>
            {day}
          </Label>
        ))}
      </View>
      <View style={[homeStyles.trendFooter, { marginTop: scaled(3, scale, 2) }]}>
        <Label style={footer}>{`本周已学习${total}分钟`}</Label>
        <Label style={footer}>{`学习${toCount(studyDays)}天`}</Label>
      </View>
    </View>
  );
}

// ---- Badges

function Badges(look: Look) {
  const gap = scaled(6, look.scale, 4);
  // Each number picks one badge; the calls below lay them out as 0 and 1 over 2 and 3.
  const row = (...indexes: number[]) => (
    <View style={[homeStyles.badgeRow, { gap }]}>
      {indexes.map((index) => (
        <Badge key={index} index={index} {...look} />
      ))}
    </View>
  );
  return (
    <View style={[homeStyles.badgesGrid, { gap }]}>
      {row(0, 1)}
      {row(2, 3)}
    </View>
  );
}

/**
 * The index reads the title, the picture and the background from three parallel lists, so a badge
 * must have the same place in each. A missing background falls back to the general card colour.
 */
function Badge({ index, isNarrow, uiColors, scale }: Look & { index: number }) {
  // The empty text keeps title.length working when there is no title at this index.
  const title = FOOTPRINT_BADGE_TITLES[index] ?? '';
  const side = scaled(24, scale, 18);
  // Also the measure for lineOf in a narrow window. A title of four letters is broken into two and
  // two, at 11 within a width of 24.2; one of up to three letters gets 35.2 and stays on one line.
  const fontSize = scaled(11, scale, 9);
  return (
    <View
      style={[
        homeStyles.badgeCard,
        {
          paddingVertical: scaled(6, scale, 4),
          borderRadius: scaled(10, scale, 8),
          borderColor: uiColors.border,
          backgroundColor: uiColors.footprintBadgeBgColors[index] ?? uiColors.badgeCardBg,
        },
      ]}
    >
      <Image source={FOOTPRINT_BADGES[index]} resizeMode="contain" style={{ width: side, height: side }} />
      <Label
        numberOfLines={2}
        style={[
          homeStyles.badgeTitle,
          { marginTop: scaled(2, scale, 1), fontSize, lineHeight: scaled(12, scale, 10), color: uiColors.muted },
          isNarrow && lineOf(title.length > 3 ? 2 : 3, fontSize),
        ]}
      >
        {title}
      </Label>
    </View>
  );
}
