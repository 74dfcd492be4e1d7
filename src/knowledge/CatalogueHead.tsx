/*
 * Draws the head of the catalogue: a banner that says what an article contains, and below it four
 * cards with totals. The banner's parts are built once and then arranged in one of two ways,
 * stacked on mobile and in a row elsewhere. The cards come from a fixed table whose count field
 * names the number to read from the statistics. They look at the window's width for themselves,
 * apart from the banner's mobile switch.
 */
import { StyleSheet, View } from 'react-native';
import { Label } from '@/app/components/Label';
import { useIsMobile, useWindow } from '@/app/screen/useWindow';
import { ON_MAIN } from '@/app/theme/roles';
import { AccentButton } from './AccentButton';
import { STATISTICS } from './colors';
import type { KnowledgeCatalog } from './knowledgeFiles';
import { useKnowledgeLook } from './knowledgeLook';

/**
 * Each count must be a key of the statistics; as const keeps these names as literal types, so the
 * compiler can check statistics[count] below. The order here is the order on the screen.
 */
const statCards = [
  { label: '知识文章', mark: '文', tone: STATISTICS.articles, count: 'articles' },
  { label: '原创例句', mark: '例', tone: STATISTICS.examples, count: 'examples' },
  { label: '练习题', mark: '练', tone: STATISTICS.exercises, count: 'exercises' },
  { label: '分类路径', mark: '类', tone: STATISTICS.paths, count: 'paths' },
] as const;

/** In narrower windows the four statistics take two rows. */
const ROW_WIDTH = 980;

/**
 * Without onStart the banner has no button. The mobile banner doesn't show one even if onStart is
 * given.
 */
type CatalogueHeadProps = { statistics: KnowledgeCatalog['statistics']; onStart?: () => void };

export function CatalogueHead({ statistics, onStart }: CatalogueHeadProps) {
  const isMobile = useIsMobile();
  const { tint, title, soft, accentInk } = useKnowledgeLook();
  const mark = (
    <View style={[styles.info, { borderColor: accentInk }]}>
      <Label style={[styles.infoText, { color: accentInk }]}>i</Label>
    </View>
  );
  const heading = (
    <Label role="heading" style={[styles.heading, title]}>
      从真实表达出发学习
    </Label>
  );
  // On a wide screen the sentence is cut after one line, while mobile allows it three.
  const line = (
    <Label numberOfLines={isMobile ? 3 : 1} style={[styles.line, soft]}>
      每篇知识点包含学习目标、核心解释、原创例句、常见错误和配套练习。
    </Label>
  );
  // The count is taken out of each entry before the rest is spread, so StatCard gets the finished
  // number and not the key.
  return (
    <>
      {isMobile ? (
        <View style={[styles.banner, { backgroundColor: tint }]}>
          <View style={styles.row}>
            {mark}
            {heading}
          </View>
          {line}
        </View>
      ) : (
        <View style={[styles.banner, styles.row, { backgroundColor: tint }]}>
          {mark}
          <View style={styles.texts}>
            {heading}
            {line}
          </View>
          {onStart ? <AccentButton text="开始学习" onPress={onStart} /> : null}
        </View>
      )}
      <View style={styles.stats}>
        {statCards.map(({ count, ...card }) => (
          <StatCard key={count} {...card} value={statistics[count]} />
        ))}
      </View>
    </>
  );
}

type StatCardProps = { label: string; mark: string; tone: string; value: number };

/**
 * Below the row width a card starts at 40% of the row: two fit, a third would need 120%, so the
 * four wrap into two rows and grow to fill them. From 980 on they start at 0 with at least 160
 * each, and 4 × 160 plus three gaps of 10 is 670, so all four fit in one row.
 */
function StatCard({ label, mark, tone, value }: StatCardProps) {
  const { width } = useWindow();
  const { card, dark, title, soft } = useKnowledgeLook();
  // The two digits added to the tone are its alpha in hex, 44 for about 27% and 14 for about 8%,
  // so the tone has to be a six-digit hex colour. In the card's style, inRow must follow stat to
  // replace its flexBasis and minWidth.
  return (
    <View style={[card, styles.stat, width >= ROW_WIDTH && styles.inRow]}>
      <View style={[styles.statMark, { backgroundColor: `${tone}${dark ? '44' : '14'}` }]}>
        <Label style={[styles.statSign, { color: dark ? ON_MAIN : tone }]}>{mark}</Label>
      </View>
      <View style={styles.texts}>
        <Label style={[styles.value, title]}>{value.toLocaleString('zh-CN')}</Label>
        <Label numberOfLines={1} style={[styles.statLabel, soft]}>
          {label}
        </Label>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  banner: { borderRadius: 16, padding: 16, gap: 8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, gap: 3 },
  info: { width: 26, height: 26, borderRadius: 13, borderWidth: 2, alignItems: 'center', justifyContent: 'center' },
  infoText: { fontSize: 14, lineHeight: 18, fontWeight: '800' },
  heading: { fontSize: 17, lineHeight: 24 },
  line: { fontSize: 13, lineHeight: 20 },
  stats: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  inRow: { flexBasis: 0, minWidth: 160 },
  stat: {
    flexGrow: 1,
    flexBasis: '40%',
    minWidth: 136,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 12,
  },
  statMark: { width: 36, height: 36, borderRadius: 18, alignItems: 'center', justifyContent: 'center' },
  statSign: { fontSize: 15, fontWeight: '700' },
  value: { fontSize: 20, lineHeight: 25 },
  statLabel: { fontSize: 12, lineHeight: 17 },
});
