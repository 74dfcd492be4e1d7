/*
 * Draws the insight section of the books page from the learner's counts. `SHELF` supplies each
 * book's title, colour and count, and the same entries feed the total, the ring and the bars, so
 * these agree with each other. `InsightRing` turns the counts into coloured arcs, while
 * `AdviceCard` presents advice that was chosen elsewhere. Nothing is stored here: presses are
 * passed to the parent, which decides where they lead.
 */
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { ON_MAIN } from '@/app/theme/roles';
import { useAppTheme } from '@/app/theme/themes';
import { type Advice, type BookRoute, type Counts, getArcPath, ringSegments } from './hubRules';
import { Panel } from './Panel';
import { SHELF } from './shelf';

/**
 * `onOpen` gets the route of the pressed bar, whereas `onAdvice` gets nothing, because the parent
 * already holds the advice and knows what it should start.
 */
type Props = {
  counts: Counts;
  advice: Advice;
  isStacked: boolean;
  onOpen: (route: BookRoute) => void;
  onAdvice: () => void;
};

/** A ring that compares the books' sizes, and advice on what to do next. */
export function InsightPanel({ counts, advice, isStacked, onOpen, onAdvice }: Props) {
  const { colors } = useAppTheme();
  // The bars are shares of this sum and not of the largest count: 30 out of 120 fills a quarter of
  // its track. When all books are empty the sum is 0, and the bars check for that before dividing,
  // as 0 / 0 would give a width of `NaN%`.
  const total = SHELF.reduce((sum, { countOf }) => sum + countOf(counts), 0);
  // Side by side, both halves get `flex: 1` and so equal widths. When stacked they go without it,
  // so that each takes the height of its content in the column.
  return (
    <Panel icon="chart-donut" title="藏书洞察">
      <Label style={[styles.small, { color: colors.onSurfaceVariant }]}>根据藏书结构判断下一步学习重点</Label>
      <View style={[styles.halves, isStacked && styles.stacked]}>
        <View style={[styles.sourcesHalf, !isStacked && styles.half]}>
          <View style={styles.overview}>
            <InsightRing counts={counts} total={total} />
            <Label style={[styles.small, { color: colors.onSurfaceVariant }]}>学习内容总览</Label>
          </View>
          <View style={styles.sources}>
            {SHELF.map(({ route, title, color, countOf }) => (
              <Pressable
                key={route}
                role="button"
                aria-label={`${title} ${countOf(counts)}`}
                onPress={() => onOpen(route)}
                style={whenPressed(styles.source)}
              >
                <View style={styles.line}>
                  <Label style={[styles.text, styles.room, { color: colors.onSurface }]}>{title}</Label>
                  <Label style={[styles.text, { color: colors.onSurfaceVariant }]}>{countOf(counts)}</Label>
                </View>
                <View style={[styles.track, { backgroundColor: colors.surfaceVariant }]}>
                  <View
                    style={[
                      styles.fill,
                      { backgroundColor: color, width: `${total ? (countOf(counts) / total) * 100 : 0}%` },
                    ]}
                  />
                </View>
              </Pressable>
            ))}
          </View>
        </View>
        <AdviceCard counts={counts} advice={advice} style={!isStacked && styles.half} onPress={onAdvice} />
      </View>
    </Panel>
  );
}

/**
 * The ring's measures are in viewBox units, not in pixels. The 204 units are drawn 150 wide, so
 * the stroke of 18 appears about 13 wide.
 */
const SIZE = 204;
const CENTRE = SIZE / 2;
/**
 * The radius runs to the middle of the stroke. The ring's outer edge is therefore at 66 + 9 = 75
 * units, well inside the 102 between the centre and the border.
 */
const RADIUS = 66;
const STROKE = 18;

/**
 * Draws a full circle in a neutral colour first and the segments over it, so a ring without
 * segments still shows its track. The total is laid over the drawing as ordinary text, and the
 * label on the outer view gives the same number to screen readers.
 */
function InsightRing({ counts, total }: { counts: Counts; total: number }) {
  const { colors } = useAppTheme();
  // The colours also serve as React keys for the segments, so two books on the shelf must not
  // share one.
  const segments = ringSegments(SHELF.map(({ color, countOf }) => ({ color, count: countOf(counts) })));
  return (
    <View style={styles.ring} aria-label={`总内容 ${total}`}>
      <Svg width={150} height={150} viewBox={`0 0 ${SIZE} ${SIZE}`}>
        <Circle cx={CENTRE} cy={CENTRE} r={RADIUS} stroke={colors.surfaceVariant} strokeWidth={STROKE} fill="none" />
        {segments.map(({ color, from, to }) =>
          // An SVG arc can't be a full circle: a single book needs a `Circle`.
          segments.length === 1 ? (
            <Circle key={color} cx={CENTRE} cy={CENTRE} r={RADIUS} stroke={color} strokeWidth={STROKE} fill="none" />
          ) : (
            <Path
              key={color}
              d={getArcPath(CENTRE, CENTRE, RADIUS, from, to)}
              stroke={color}
              strokeWidth={STROKE}
              fill="none"
            />
          ),
        )}
      </Svg>
      <View style={styles.centre}>
        <Label style={[styles.small, { color: colors.onSurfaceVariant }]}>总内容</Label>
        <Label numberOfLines={1} style={[styles.total, { color: colors.onSurface }]}>
          {total}
        </Label>
      </View>
    </View>
  );
}

/**
 * `style` comes from the panel, which sets the card's share of the width; it is applied last and
 * so wins over the card's own styles.
 */
type AdviceProps = { counts: Counts; advice: Advice; style: StyleProp<ViewStyle>; onPress: () => void };

/**
 * Shows the advice with three figures that put it in context. The figures stay the same whatever
 * the advice is; the title, colour, icon and tags come from it, and the closing sentence depends
 * on whether its key is `review`.
 */
function AdviceCard({ counts, advice, style, onPress }: AdviceProps) {
  const { colors } = useAppTheme();
  // The labels are used as React keys and must differ. `as const` keeps each entry a pair, so that
  // the label is known to be a string. The first value is text such as `3/10`, the others are
  // plain numbers.
  const figures = [
    ['今日进度', `${counts.completedReviewCount}/${counts.reviewCount}`],
    ['错题待处理', counts.mistakeCount],
    ['收藏本', counts.favoriteCount],
  ] as const;
  // Adding `1A` to the tone makes it about 10% opaque (26 of 255). This works only if the tone is
  // a six-digit hex colour; a colour name or a short hex form would become invalid.
  return (
    <View style={[styles.advice, { backgroundColor: `${advice.tone}1A` }, style]}>
      <View style={styles.line}>
        <View style={[styles.tile, { backgroundColor: advice.tone }]}>
          <Icon name={advice.icon} size={24} color={ON_MAIN} />
        </View>
        <Label role="heading" style={[styles.adviceTitle, styles.room, { color: colors.onSurface }]}>
          {advice.title}
        </Label>
      </View>
      <Label style={[styles.text, { color: colors.onSurface }]}>{advice.description}</Label>
      <View style={styles.figures}>
        {figures.map(([label, value]) => (
          <View key={label} style={[styles.figure, { backgroundColor: colors.surface }]}>
            <Label numberOfLines={1} style={[styles.small, { color: colors.onSurfaceVariant }]}>
              {label}
            </Label>
            <Label numberOfLines={1} style={[styles.value, { color: colors.onSurface }]}>
              {value}
            </Label>
          </View>
        ))}
      </View>
      <Label style={[styles.small, { color: colors.onSurfaceVariant }]}>
        {advice.key === 'review'
          ? '完成复习后，再回头处理错题和收藏内容。'
          : '按当前重点处理后，页面会重新计算下一步建议。'}
      </Label>
      <View style={styles.tags}>
        <Pressable
          role="button"
          aria-label={advice.primaryTag}
          onPress={onPress}
          style={whenPressed([styles.tag, { backgroundColor: colors.primary }])}
        >
          <Label style={[styles.tagText, { color: colors.onPrimary }]}>{advice.primaryTag}</Label>
          <Icon name="chevron-right" size={18} color={colors.onPrimary} />
        </Pressable>
        <Label style={[styles.small, { color: colors.onSurfaceVariant }]}>{advice.secondaryTag}</Label>
      </View>
    </View>
  );
}

/**
 * `centre` fills the ring's box, so its text sits in the middle of the drawing. `sources` asks for
 * 200 of width and grows from there, so it wraps below the ring where both don't fit. `track`
 * hides its overflow to keep the bar inside the rounded ends.
 */
const styles = StyleSheet.create({
  halves: { flexDirection: 'row', gap: 20 },
  stacked: { flexDirection: 'column' },
  half: { flex: 1 },
  sourcesHalf: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'center', gap: 20 },
  overview: { alignItems: 'center', gap: 6 },
  ring: { width: 150, height: 150 },
  centre: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  total: { fontSize: 24, lineHeight: 30, fontWeight: '800' },
  sources: { flexGrow: 1, flexBasis: 200, gap: 10 },
  source: { gap: 6 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  room: { flex: 1 },
  text: { fontSize: 14, lineHeight: 22 },
  small: { fontSize: 12, lineHeight: 18 },
  track: { height: 6, borderRadius: 3, overflow: 'hidden' },
  fill: { height: '100%', borderRadius: 3 },
  advice: { gap: 12, padding: 18, borderRadius: 16 },
  figures: { flexDirection: 'row', gap: 8 },
  figure: { flex: 1, paddingVertical: 8, paddingHorizontal: 10, borderRadius: 12 },
  value: { fontSize: 16, lineHeight: 22, fontWeight: '700' },
  tile: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 12 },
  adviceTitle: { fontSize: 18, lineHeight: 26, fontWeight: '700' },
  tags: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
  tag: {
    minHeight: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingLeft: 16,
    paddingRight: 10,
    borderRadius: 20,
  },
  tagText: { fontSize: 14, lineHeight: 20, fontWeight: '600' },
});
