/*
 * Shows two cards side by side or stacked: a grid of study figures, and the latest practice
 * sessions with buttons to unfold more. The variant picks an entry of one table, and that entry
 * travels down to the smaller components, which read from it how many rows, icons and details to
 * show. Whether the sessions are unfolded is kept at the top, since the outer wrapper's style
 * depends on it too; how many are unfolded is kept in the list itself. Statistics and sessions
 * come in ready-made, and nothing here loads or sorts them.
 */
import { memo, useState } from 'react';
import { Pressable, Text, View } from 'react-native';
import { Collapsible } from '@/app/components/Collapsible';
import { Icon, type IconName } from '@/app/components/Icon';
import { whenPressed } from '@/app/components/whenPressed';
import { useMinuteTick } from '@/app/screen/useMinuteTick';
import { useAppTheme } from '@/app/theme/themes';
import { formatRelativeTime } from '@/app/values/formats';
import { practiceTypeOf } from '@/data/courses/practiceTypes';
import { formatStudyDuration } from '../shared/durations';
import { STUDY_TONES } from './colors';
import type { PracticeItem, StudyStats } from './practiceHistory';
import { useCourseDetailStyles } from './styles';

/** `shownRows`: the number of practice sessions before a tap on 展开. */
const FORMS = {
  default: { shownRows: 4, isCompact: false, hasFigureIcons: true, hasProgress: true },
  sidebar: { shownRows: 3, isCompact: true, hasFigureIcons: true, hasProgress: true },
  'bottom-row': { shownRows: 2, isCompact: true, hasFigureIcons: false, hasProgress: false },
} as const;

/**
 * Taken from the keys of the table, so a new entry there is a new variant without further change
 * here.
 */
type StudyPanelVariant = keyof typeof FORMS;
/**
 * The union of the table's entries. `as const` keeps their exact values, so a misspelt or missing
 * setting shows up as a type error where it is read.
 */
type Form = (typeof FORMS)[StudyPanelVariant];

type CourseDetailStudyPanelProps = {
  stats: StudyStats;
  /** Practice sessions, the newest first. */
  recentItems: readonly PracticeItem[];
  /**
   * Without it the roomy form is used: four rows, icons, progress and mistake counts.
   */
  variant?: StudyPanelVariant;
  /** With the variant `bottom-row`, puts the statistics above the practice sessions, not beside them. */
  stacked?: boolean;
  /**
   * Matters only for the variant `default`, where it makes the figures wrap. The other two are
   * compact, and compact forms wrap anyway.
   */
  isMobile?: boolean;
  contentPadding?: number;
};

/** The learner's statistics and practice sessions in a pack. */
export const CourseDetailStudyPanel = memo(function CourseDetailStudyPanel({
  stats,
  recentItems,
  variant = 'default',
  stacked = false,
  isMobile = false,
  contentPadding = 0,
}: CourseDetailStudyPanelProps) {
  const styles = useCourseDetailStyles();
  const form = FORMS[variant];
  const isBottomRow = variant === 'bottom-row';
  // Held here and not in `RecentPractice`, because the wrapper drops its "matched" style while the
  // bottom row is unfolded. The list reports changes through `onFold`.
  const [isOpen, setIsOpen] = useState(false);
  // Both cards use this one list of styles, so they keep the same look. Later entries override
  // earlier ones, and `stacked` has no effect outside the bottom row.
  const card = [
    styles.courseDetailStudyPanel,
    form.isCompact && styles.courseDetailStudyPanelSidebar,
    isBottomRow && styles.courseDetailStudyPanelBottomRow,
    isBottomRow && stacked && styles.courseDetailStudyPanelBottomRowStacked,
  ];
  // The note beside 最近练习 counts all sessions received, not the rows now visible: with 30 sessions
  // and 3 rows it says 30 条记录. With none it says 0 条记录 above the hint of `NoPractice`.
  return (
    <View
      style={[
        styles.courseDetailStudyPanelWrap,
        isBottomRow && styles.courseDetailStudyPanelWrapBottomRow,
        isBottomRow && !isOpen && styles.courseDetailStudyPanelWrapBottomRowMatched,
        isBottomRow && stacked && styles.courseDetailStudyPanelWrapBottomRowStacked,
        { paddingHorizontal: contentPadding },
      ]}
    >
      <View role="region" aria-label="学习统计" style={card}>
        <CardTitle icon="chart-bar" title="学习统计" isCompact={form.isCompact} />
        <Figures stats={stats} form={form} wraps={form.isCompact || isMobile} />
      </View>
      <View role="region" aria-label="最近练习" style={card}>
        <CardTitle icon="history" title="最近练习" isCompact={form.isCompact} note={`${recentItems.length} 条记录`} />
        {recentItems.length ? (
          <RecentPractice items={recentItems} form={form} isOpen={isOpen} onFold={setIsOpen} />
        ) : (
          <NoPractice />
        )}
      </View>
    </View>
  );
});

/**
 * An undefined or empty `note` leaves the text out.
 */
type CardTitleProps = { icon: IconName; title: string; isCompact: boolean; note?: string };

function CardTitle({ icon, title, isCompact, note }: CardTitleProps) {
  const { custom } = useAppTheme();
  const styles = useCourseDetailStyles();
  return (
    <View style={styles.courseDetailStudyPanelHeader}>
      <Icon name={icon} size={20} color={custom.roles.mainText} />
      <Text
        role="heading"
        aria-level={2}
        style={[styles.courseDetailStudyPanelTitle, isCompact && styles.courseDetailStudyPanelTitleSidebar]}
      >
        {title}
      </Text>
      {note ? <Text style={styles.courseDetailRecentCount}>{note}</Text> : null}
    </View>
  );
}

// ---- Statistics

type Tone = { bg: string; fg: string };

/**
 * One statistic as data: how it looks and how to read its text from the stats. `tone` holds a pair
 * of colours for each theme, and the choice between them is left to `Figures`, because this data
 * is built outside any component and can't ask for the theme.
 */
type Figure = {
  label: string;
  icon: IconName;
  tone: Record<'light' | 'dark', Tone>;
  value: (stats: StudyStats) => string;
};

/**
 * The order here is the order on screen. Labels also serve as React keys, so they have to be
 * different from each other.
 */
const FIGURES: readonly Figure[] = [
  {
    label: '练习次数',
    icon: 'play',
    tone: STUDY_TONES.practices,
    value: ({ practiceCount }) => String(practiceCount),
  },
  {
    label: '完成单元',
    icon: 'book-open-page-variant-outline',
    tone: STUDY_TONES.units,
    value: ({ completedUnitCount }) => String(completedUnitCount),
  },
  {
    label: '错题数',
    icon: 'close-circle-outline',
    tone: STUDY_TONES.mistakes,
    value: ({ mistakeCount }) => String(mistakeCount),
  },
  {
    label: '学习时长',
    icon: 'clock-outline',
    tone: STUDY_TONES.time,
    value: ({ durationSeconds }) => formatStudyDuration(durationSeconds),
  },
];

/**
 * Turns the table into cards, resolving the theme's tone and the text of each value, so that
 * `StatCard` needs to know neither the stats nor the variant.
 */
function Figures({ stats, form, wraps }: { stats: StudyStats; form: Form; wraps: boolean }) {
  const { dark } = useAppTheme();
  const styles = useCourseDetailStyles();
  return (
    <View style={[styles.courseDetailStudyStatsGrid, wraps && styles.courseDetailStudyStatsGridMobile]}>
      {FIGURES.map(({ label, icon, tone: tones, value }) => (
        <StatCard
          key={label}
          icon={icon}
          label={label}
          value={value(stats)}
          tone={tones[dark ? 'dark' : 'light']}
          compact={form.isCompact}
          hideIcon={!form.hasFigureIcons}
        />
      ))}
    </View>
  );
}

type StatCardProps = {
  icon: IconName;
  value: string;
  label: string;
  tone: Tone;
  compact?: boolean;
  hideIcon?: boolean;
};

/**
 * Lays out one figure from finished text and colours. Only the styles are looked up here.
 */
function StatCard({ icon, value, label, tone: { bg, fg }, compact = false, hideIcon = false }: StatCardProps) {
  const styles = useCourseDetailStyles();
  // Null when icons are hidden, which React renders as nothing, so both arrangements below can
  // place it without a check.
  const sign = hideIcon ? null : (
    <View
      style={[
        styles.courseDetailStudyStatIcon,
        compact && styles.courseDetailStudyStatIconSidebar,
        { backgroundColor: bg },
      ]}
    >
      <Icon name={icon} size={compact ? 18 : 23} color={fg} />
    </View>
  );
  const name = <Text style={styles.courseDetailStudyStatLabel}>{label}</Text>;
  // Splits off the leading digits, which are printed in the value style, while the rest gets the
  // unit style: '12分钟' becomes '12' and '分钟'. A plain '42' leaves the unit empty. The pattern also
  // matches zero digits, so text that starts otherwise goes to the unit part whole. The two
  // defaults are there for the types, as `exec` may return null.
  const [amount = ''] = /^\d*/.exec(value) ?? [];
  const figure = (
    <Text style={styles.courseDetailStudyStatValue}>
      {amount}
      <Text style={styles.courseDetailStudyStatUnit}>{value.slice(amount.length)}</Text>
    </Text>
  );
  // Compact cards put label and icon in a row above the figure; the others put the icon beside the
  // figure, with the label underneath.
  return compact ? (
    <View style={[styles.courseDetailStudyStatCard, styles.courseDetailStudyStatCardSidebar]}>
      <View style={styles.courseDetailStudyStatCardTopSidebar}>
        {name}
        {sign}
      </View>
      {figure}
    </View>
  ) : (
    <View style={styles.courseDetailStudyStatCard}>
      {sign}
      <View>
        {figure}
        {name}
      </View>
    </View>
  );
}

// ---- Practice sessions

/** The button 更多 adds this many sessions: rendering years of them at once is slow. */
const ROWS_AT_ONCE = 20;

/**
 * The parent owns `isOpen`. A caller has to store what `onFold` reports, or the buttons have no
 * effect.
 */
type RecentPracticeProps = {
  items: readonly PracticeItem[];
  form: Form;
  isOpen: boolean;
  onFold: (isOpen: boolean) => void;
};

function RecentPractice({ items, form, isOpen, onFold }: RecentPracticeProps) {
  const styles = useCourseDetailStyles();
  // Counts only the rows beyond `shownRows`, not the total.
  const [unfolded, setUnfolded] = useState(ROWS_AT_ONCE);
  // `slice` stops at the end of the list, so `to` may be larger than the number of sessions.
  const rows = (from: number, to: number) =>
    items.slice(from, to).map((item) => <PracticeRow key={item.id} item={item} form={form} />);
  // With exactly as many sessions as `shownRows` there is nothing left to unfold, and the buttons
  // are left out.
  const isFoldable = items.length > form.shownRows;
  // In the sidebar this starts at 3 + 20 = 23. With 50 sessions, 更多 moves it to 43 and then to 63;
  // as 63 is not below 50, that button disappears and 收起 remains.
  const end = form.shownRows + unfolded;

  // Resetting the count means that unfolding again starts with one batch, however many had been
  // added before.
  function fold(): void {
    onFold(!isOpen);
    setUnfolded(ROWS_AT_ONCE);
  }

  // The first rows stand outside `Collapsible` and stay visible in either state. Its `isOpen` also
  // requires `isFoldable`, so if the list shrinks while unfolded, the lower part closes together
  // with the buttons.
  return (
    <>
      <View>
        <View style={styles.courseDetailRecentRows}>{rows(0, form.shownRows)}</View>
        <Collapsible isOpen={isOpen && isFoldable}>
          <View style={[styles.courseDetailRecentRows, styles.courseDetailRecentRowsBelow]}>
            {rows(form.shownRows, end)}
          </View>
        </Collapsible>
      </View>
      {isFoldable ? (
        <View style={styles.courseDetailRecentMoreButtons}>
          {isOpen && end < items.length ? (
            <FoldButton icon="chevron-down" label="更多" onPress={() => setUnfolded(unfolded + ROWS_AT_ONCE)} />
          ) : null}
          <FoldButton icon={isOpen ? 'chevron-up' : 'chevron-down'} label={isOpen ? '收起' : '展开'} onPress={fold} />
        </View>
      ) : null}
    </>
  );
}

function FoldButton({ icon, label, onPress }: { icon: IconName; label: string; onPress: () => void }) {
  const { custom } = useAppTheme();
  const styles = useCourseDetailStyles();
  return (
    <Pressable role="button" hitSlop={6} onPress={onPress} style={whenPressed(styles.courseDetailRecentMoreButton)}>
      <Icon name={icon} size={16} color={custom.roles.mainText} />
      <Text style={styles.courseDetailRecentMoreText}>{label}</Text>
    </Pressable>
  );
}

/**
 * Compact forms leave out the mistake count, and the bottom row the progress as well; the duration
 * and the time of ending are shown in every form.
 */
function PracticeRow({ item, form: { isCompact, hasProgress } }: { item: PracticeItem; form: Form }) {
  const { dark } = useAppTheme();
  const styles = useCourseDetailStyles();
  // Nothing is taken from this hook. The text from `formatRelativeTime` depends on the current
  // time, so the row has to render again as minutes pass, even when its item is unchanged.
  useMinuteTick();
  const { label, icon, tint } = practiceTypeOf(item.type);
  const { bg, fg } = tint[dark ? 'dark' : 'light'];
  // The counts in brackets need a total other than 0: 6 of 10 at 60 percent reads 60%（6/10）, while
  // a total of 0 leaves just the percentage. A mistake count of 0 is left out, and the explicit
  // null keeps a bare 0 from being rendered outside a `Text`, which React Native rejects.
  return (
    <View style={[styles.courseDetailRecentRow, isCompact && styles.courseDetailRecentRowSidebar]}>
      <View
        style={[
          styles.courseDetailRecentIconBox,
          isCompact && styles.courseDetailRecentIconBoxSidebar,
          { backgroundColor: bg },
        ]}
      >
        <Icon name={icon} size={isCompact ? 20 : 22} color={fg} />
      </View>
      <View style={styles.courseDetailRecentBody}>
        <Text
          numberOfLines={1}
          style={[styles.courseDetailRecentTitle, isCompact && styles.courseDetailRecentTitleSidebar]}
        >
          {item.lessonTitle}
          <Text style={styles.courseDetailRecentTitleMode}> · {label}</Text>
        </Text>
        <View style={styles.courseDetailRecentMetaRow}>
          {hasProgress ? (
            <Text style={styles.courseDetailRecentProgressText}>
              {item.progressPercent}%{item.totalCount ? `（${item.completedCount}/${item.totalCount}）` : ''}
            </Text>
          ) : null}
          <Text style={styles.courseDetailRecentDuration}>{formatStudyDuration(item.durationSeconds)}</Text>
          {!isCompact && item.mistakeCount ? (
            <Text style={styles.courseDetailRecentMistake}>{item.mistakeCount} 错题</Text>
          ) : null}
        </View>
      </View>
      <Text numberOfLines={1} style={styles.courseDetailRecentTime}>
        {formatRelativeTime(item.endedAt)}
      </Text>
    </View>
  );
}

/**
 * Takes the place of the whole list, so `RecentPractice` is not mounted for an empty one and its
 * count of unfolded rows starts anew when sessions arrive.
 */
function NoPractice() {
  const styles = useCourseDetailStyles();
  return (
    <View style={styles.courseDetailRecentEmpty}>
      <Text style={styles.courseDetailRecentEmptyText}>完成一次学习后会显示练习记录</Text>
    </View>
  );
}
