/*
 * Draws the panel with today's review progress and the panel with the newest words. `TodayPanel`
 * derives its bar, button and colours from the counts alone, while `RecentPanel` hands each item
 * it is given to a `RecentRow`, which looks up the title and colours of the item's book in
 * `SHELF`. Neither panel loads data or navigates; taps go back to the parent through `onStart` and
 * `onOpenAll`. When the panels aren't stacked, their flex values of 1 and 1.58 divide the width
 * between them.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { touchRoom } from '@/app/components/touchRoom';
import { whenPressed } from '@/app/components/whenPressed';
import { useMinuteTick } from '@/app/screen/useMinuteTick';
import { useAppTheme } from '@/app/theme/themes';
import { typeName } from '@/data/books/bookRules';
import { formatRelativeTime } from '../bookDates';
import type { Counts, RecentItem } from './hubRules';
import { Panel } from './Panel';
import { SHELF } from './shelf';

type TodayProps = { counts: Counts; isStacked: boolean; onStart: () => void };

/** How much of today's review is done, and a button that starts it. */
export function TodayPanel({ counts, isStacked, onStart }: TodayProps) {
  const { colors } = useAppTheme();
  const { reviewCount: due, completedReviewCount: practised } = counts;
  // With nothing due the share is 0 instead of NaN, which would make an invalid width. The cap
  // keeps the bar within its track: 3 of 4 gives 75%, 6 of 4 gives 100%.
  const share = due ? Math.min(1, practised / due) : 0;
  // An empty day doesn't count as done, so the button is disabled only after reviews that were
  // really due.
  const isDone = due > 0 && practised >= due;
  // Together with `isDone` this makes three looks: highlighted while reviews are open, muted and
  // disabled when they are done, and muted but still pressable when none are due.
  const isWanted = due > 0 && !isDone;
  // The visible figure shows the real numbers, such as 6/4, while `aria-valuenow` is capped
  // because it must not exceed `aria-valuemax`.
  return (
    <Panel icon="lightbulb-outline" title="今日建议" style={!isStacked && styles.today}>
      <Label style={[styles.text, { color: colors.onSurfaceVariant }]}>
        进行复习可巩固记忆，建议完成今日复习内容。
      </Label>
      <View style={styles.line}>
        <Label style={[styles.text, styles.room, { color: colors.onSurface }]}>今日复习进度</Label>
        <Label style={[styles.figure, { color: colors.onSurface }]}>
          {practised}/{due}
        </Label>
      </View>
      <View
        role="progressbar"
        aria-label="今日复习进度"
        aria-valuemin={0}
        aria-valuemax={due}
        aria-valuenow={Math.min(practised, due)}
        style={[styles.track, { backgroundColor: colors.surfaceVariant }]}
      >
        <View style={[styles.fill, { backgroundColor: colors.primary, width: `${share * 100}%` }]} />
      </View>
      <Pressable
        role="button"
        aria-label={isDone ? '今日已完成' : '开始复习'}
        disabled={isDone}
        onPress={onStart}
        style={whenPressed([styles.start, { backgroundColor: isWanted ? colors.primary : colors.surfaceVariant }])}
      >
        <Icon
          name={isDone ? 'check-circle' : 'play'}
          size={20}
          color={isWanted ? colors.onPrimary : colors.onSurfaceVariant}
        />
        <Label style={[styles.startText, { color: isWanted ? colors.onPrimary : colors.onSurfaceVariant }]}>
          {isDone ? '今日已完成' : '开始复习'}
        </Label>
      </Pressable>
      <View style={styles.closing}>
        <Icon name="calendar-check-outline" size={16} color={colors.onSurfaceVariant} />
        <Label style={[styles.small, { color: colors.onSurfaceVariant }]}>坚持每日复习，记忆更牢固！</Label>
      </View>
    </Panel>
  );
}

/**
 * `isPhone` only shortens the text that names an item's book; `isStacked` only affects how the
 * panel shares the width.
 */
type RecentProps = { items: readonly RecentItem[]; isPhone: boolean; isStacked: boolean; onOpenAll: () => void };

/**
 * Shows the items in the order in which they come, without sorting or cutting them;
 * `selectRecentBookItems` has already done both.
 */
export function RecentPanel({ items, isPhone, isStacked, onOpenAll }: RecentProps) {
  const { colors, custom } = useAppTheme();
  const all = (
    <Pressable role="button" aria-label="查看全部" onPress={onOpenAll} style={whenPressed(styles.all)}>
      <Label style={[styles.small, { color: custom.roles.mainText }]}>查看全部</Label>
      <Icon name="chevron-right" size={16} color={custom.roles.mainText} />
    </Pressable>
  );
  // The key includes the place because the same word can come from two books, and the word alone
  // would then give duplicate keys.
  return (
    <Panel icon="book-open-page-variant-outline" title="最近内容" action={all} style={!isStacked && styles.recent}>
      {items.length === 0 && (
        <Label style={[styles.text, styles.nothing, { color: colors.onSurfaceVariant }]}>暂无藏书内容</Label>
      )}
      {items.map((item, place) => (
        <RecentRow key={`${item.word}-${place}`} item={item} isPhone={isPhone} />
      ))}
    </Panel>
  );
}

/**
 * A component of its own, so that the hook for the passing time runs once per row and not at all
 * for an empty list.
 */
function RecentRow({ item, isPhone }: { item: RecentItem; isPhone: boolean }) {
  const { colors, dark } = useAppTheme();
  // Called only for the re-renders it causes, as its result is unused. The relative time below is
  // computed while rendering and would otherwise stay as it was.
  useMinuteTick();
  // The `!` relies on `SHELF` having an entry for each `BookRoute`. A new route without an entry
  // there would make this line throw.
  const { title, color, ink } = SHELF.find(({ route }) => route === item.book)!;
  // Appending `22` to the colour adds an opacity of 34/255, about 13%. This works only while the
  // book colours are written as six hex digits.
  return (
    <View style={[styles.line, styles.item, { borderColor: colors.outlineVariant }]}>
      <View style={styles.room}>
        <Label numberOfLines={1} style={[styles.word, { color: colors.onSurface }]}>
          {item.word} <Label style={[styles.small, { color: colors.onSurfaceVariant }]}>{typeName(item.type)}</Label>
        </Label>
        <Label numberOfLines={1} style={[styles.small, { color: colors.onSurfaceVariant }]}>
          {item.meaning}
        </Label>
      </View>
      <View style={[styles.pill, { backgroundColor: `${color}22` }]}>
        <Label style={[styles.small, { color: dark ? ink.dark : ink.light }]}>
          {isPhone ? title : `来源: ${title}`}
        </Label>
      </View>
      <Label style={[styles.small, styles.time, { color: colors.onSurfaceVariant }]}>
        {formatRelativeTime(item.time)}
      </Label>
    </View>
  );
}

/**
 * `room` takes the width that is left, which keeps the figure, the pill and the time at the right
 * edge. The track clips its fill, so the bar keeps round ends even when it is nearly empty.
 */
const styles = StyleSheet.create({
  today: { flex: 1 },
  recent: { flex: 1.58 },
  text: { fontSize: 14, lineHeight: 22 },
  small: { fontSize: 12, lineHeight: 18 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  room: { flex: 1 },
  figure: { fontSize: 16, lineHeight: 22, fontWeight: '700' },
  track: { height: 8, borderRadius: 4, overflow: 'hidden' },
  fill: { height: '100%', borderRadius: 4 },
  start: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderRadius: 24,
  },
  startText: { fontSize: 16, lineHeight: 22, fontWeight: '700' },
  closing: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  all: { ...touchRoom(10), flexDirection: 'row', alignItems: 'center' },
  nothing: { textAlign: 'center', paddingVertical: 32 },
  item: { borderTopWidth: 1, paddingTop: 12 },
  word: { fontSize: 16, lineHeight: 22, fontWeight: '600' },
  pill: { paddingHorizontal: 8, paddingVertical: 2, borderRadius: 8 },
  time: { minWidth: 62, textAlign: 'right' },
});
