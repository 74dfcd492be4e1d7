/*
 * Draws the release history page: an introduction, a pill with the current version and a list of
 * cards that open to show their changes. The releases come from the constant in changelogData, and
 * their order matters, because the pill and the highlighted card both take the first entry as the
 * latest one. The screen measures the window and hands isNarrow down, while the list owns the
 * state of which versions are open. Cards keep no state: a press travels up through onToggle, and
 * the new state comes back as expanded. Each section then looks up its label, icon and colours by
 * change type.
 */
import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { Icon, type IconName } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { useResolvedSafeAreaInsets } from '@/app/components/safeArea';
import { whenPressed } from '@/app/components/whenPressed';
import { useAppTheme } from '@/app/theme/themes';
import { CHANGE_TYPES, CURRENT_RELEASE, RELEASE_SHADOWS, useSettingsColors } from '../colors';
import { changelogData, type ChangeType, type Release } from './changelogData';

/**
 * The comparison is strict, so a window of 559 gets side padding of 16 and the smaller headline,
 * while one of exactly 560 gets 32 and the wide layout.
 */
const NARROW_BELOW_WIDTH = 560;

/**
 * The Record type makes the compiler demand an entry for each ChangeType, so a new kind of change
 * can't reach Section without a label and an icon. The spread adds light, dark and ink from the
 * shared colours.
 */
const TYPES: Record<ChangeType, { label: string; icon: IconName; light: string; dark: string; ink: string }> = {
  feature: { label: '新增功能', icon: 'plus', ...CHANGE_TYPES.feature },
  improvement: { label: '体验优化', icon: 'arrow-up', ...CHANGE_TYPES.improvement },
  fix: { label: '问题修复', icon: 'check', ...CHANGE_TYPES.fix },
};

/**
 * Adds up the items over all sections. The defaults turn a missing sections or items into an empty
 * list, so both count as 0 instead of throwing. Release 2.3.0 has 2 fixes and 4 improvements,
 * which gives 6. Asking for just the sections field lets a caller pass an object without version
 * or date.
 */
export const countItems = ({ sections = [] }: Pick<Release, 'sections'>): number =>
  sections.reduce((count, { items = [] }) => count + items.length, 0);

export function ChangelogScreen() {
  const { colors } = useAppTheme();
  const look = useSettingsColors().releases;
  // The insets are added to the page's own padding, so the content can scroll to the screen's
  // edges yet starts and ends clear of them. With a top inset of 47, a narrow window starts at 47
  // + 28 = 75.
  const { top, bottom } = useResolvedSafeAreaInsets({ minimumBottomInset: 12 });
  // The hook renders again when the window changes, so turning a device or resizing a browser
  // window switches the layout at once.
  const isNarrow = useWindowDimensions().width < NARROW_BELOW_WIDTH;
  // Taken by position, without comparing versions. With no releases this is undefined, and the
  // check before the pill leaves the pill out.
  const latest = changelogData.updates[0];
  const muted = { color: colors.onSurfaceVariant };
  const violet = { color: look.heading };
  // Later entries in a style array win and false is skipped. On a narrow window headlineNarrow
  // therefore replaces the width and font size of headline (38 becomes 29) but keeps its top
  // margin and weight.
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      style={{ backgroundColor: colors.background }}
      contentContainerStyle={{
        alignItems: 'center',
        paddingHorizontal: isNarrow ? 16 : 32,
        paddingTop: top + (isNarrow ? 28 : 54),
        paddingBottom: bottom + 44,
      }}
    >
      <View style={styles.column}>
        <View style={styles.line}>
          <View style={[styles.historyTile, { backgroundColor: look.sign }]}>
            <Icon name="history" size={17} color={colors.onSurface} />
          </View>
          <Label style={[styles.eyebrow, muted]}>产品更新</Label>
        </View>
        <Label
          role="heading"
          style={[styles.headline, isNarrow && styles.headlineNarrow, { color: colors.onBackground }]}
        >
          让每一次进步，都清晰可见。
        </Label>
        <Label style={[styles.intro, isNarrow && styles.introNarrow, muted]}>
          在这里了解Lexivo的新功能、体验改进与问题修复。我们会持续打磨每一个学习细节。
        </Label>
        {latest && (
          <View style={[styles.current, { backgroundColor: colors.surface, borderColor: colors.outlineVariant }]}>
            <View style={styles.violetDot} />
            <Label style={[styles.currentText, { color: colors.onSurface }]}>当前版本</Label>
            <View style={[styles.divider, { backgroundColor: colors.outlineVariant }]} />
            <Label style={[styles.currentText, violet]}>v{latest.version}</Label>
          </View>
        )}
        <View style={styles.listHeading}>
          <Label role="heading" style={[styles.listTitle, { color: colors.onBackground }]}>
            版本历史
          </Label>
          <Label style={[styles.listHint, muted]}>点击版本可展开或收起详情</Label>
        </View>
        <ChangelogList isNarrow={isNarrow} />
      </View>
    </ScrollView>
  );
}

/**
 * Keeps the open versions for all cards, so several can be open at the same time. A release is
 * known by its version, both here and as the React key: two releases with the same version would
 * open and close together.
 */
function ChangelogList({ isNarrow }: { isNarrow: boolean }) {
  const { colors } = useAppTheme();
  const { updates } = changelogData;
  // The initializer runs on the first render and opens the newest release, which gives ['2.3.0']
  // with the current data. Using slice instead of updates[0] yields an empty list when there are
  // no releases.
  const [open, setOpen] = useState<readonly string[]>(() => updates.slice(0, 1).map(({ version }) => version));
  // Works from the state passed to the updater, so two quick presses build on each other instead
  // of both starting from the same old list. It returns a new array, because React skips the
  // update if it gets the same one back. From ['2.3.0'], pressing 2.2.0 gives ['2.3.0', '2.2.0'],
  // and pressing 2.3.0 then leaves ['2.2.0'].
  const toggle = (version: string) =>
    setOpen((versions) =>
      versions.includes(version) ? versions.filter((other) => other !== version) : [...versions, version],
    );
  // This return has to stay below the hooks, since React needs them to run in the same order on
  // each render.
  if (!updates.length) {
    return (
      <View style={styles.empty}>
        <Icon name="text-box-outline" size={28} color={colors.onSurfaceVariant} />
        <Label style={[styles.emptyTitle, { color: colors.onSurface }]}>还没有版本记录</Label>
        <Label style={[styles.detail, { color: colors.onSurfaceVariant }]}>新的变化会第一时间出现在这里。</Label>
      </View>
    );
  }
  // The cards are returned without a wrapper and become direct children of the screen's column.
  // Being the latest depends on the index alone.
  return updates.map((release, at) => (
    <ReleaseCard
      key={release.version}
      release={release}
      isLatest={at === 0}
      expanded={open.includes(release.version)}
      onToggle={() => toggle(release.version)}
      isNarrow={isNarrow}
    />
  ));
}

type ReleaseCardProps = {
  release: Release;
  /**
   * Changes the looks alone: border, dot, shadow and badge. Whether the card starts open is
   * decided by the list.
   */
  isLatest: boolean;
  expanded: boolean;
  /**
   * Takes no argument, because the list has already bound the version to it.
   */
  onToggle: () => void;
  isNarrow: boolean;
};

/**
 * The header is the pressable part and the body lies outside it, so a tap on the details doesn't
 * close the card. A closed card cuts the description to two lines and doesn't mount its sections;
 * passing undefined as numberOfLines lifts that limit.
 */
function ReleaseCard({ release, isLatest, expanded, onToggle, isNarrow }: ReleaseCardProps) {
  const { colors } = useAppTheme();
  const look = useSettingsColors().releases;
  const muted = { color: colors.onSurfaceVariant };
  const border = isLatest ? look.latestLine : look.line;
  // The same colour for fill and border makes a solid dot for the latest release, while older ones
  // get a ring filled with the surface colour.
  const dot = isLatest
    ? { backgroundColor: colors.primary, borderColor: colors.primary }
    : { backgroundColor: colors.surface, borderColor: colors.outlineVariant };
  // The row stretches the rail to the card's height plus its bottom margin of 18, so the line runs
  // on through the gap towards the next dot.
  return (
    <View style={[styles.row, { gap: isNarrow ? 8 : 12 }]}>
      <View style={styles.rail}>
        <View style={[styles.dot, dot]} />
        <View style={[styles.railLine, { backgroundColor: colors.outlineVariant }]} />
      </View>
      <View
        style={[
          styles.card,
          isNarrow && styles.cardNarrow,
          { backgroundColor: colors.surface, borderColor: border },
          isLatest ? styles.latestShadow : styles.shadow,
        ]}
      >
        <Pressable
          role="button"
          aria-label={`v${release.version} ${release.title}`}
          aria-expanded={expanded}
          onPress={onToggle}
          style={whenPressed(styles.cardHeader)}
        >
          <View style={styles.line}>
            <Label style={[styles.version, { color: colors.onSurface }]}>v{release.version}</Label>
            {isLatest && (
              <View style={[styles.latest, { backgroundColor: look.badge }]}>
                <View style={styles.latestDot} />
                <Label style={[styles.latestText, { color: look.onBadge }]}>最新版本</Label>
              </View>
            )}
            <View style={styles.fill} />
            <Icon name={expanded ? 'minus' : 'plus'} size={20} color={colors.onSurfaceVariant} />
          </View>
          <Label style={[styles.title, { color: colors.onSurface }]}>{release.title}</Label>
          <Label numberOfLines={expanded ? undefined : 2} style={[styles.description, muted]}>
            {release.description}
          </Label>
          <View style={styles.line}>
            <Label style={[styles.meta, muted]}>{release.date}</Label>
            <View style={[styles.smallDot, { backgroundColor: colors.outline }]} />
            <Label style={[styles.meta, muted]}>{countItems(release)} 项更新</Label>
          </View>
        </Pressable>
        {expanded && (
          <View style={[styles.body, { borderColor: colors.outlineVariant }]}>
            {release.sections?.map((section) => (
              <Section key={section.type} section={section} />
            ))}
          </View>
        )}
      </View>
    </View>
  );
}

/**
 * The prop type is derived from Release, so it follows changes there. A section without items
 * still shows its heading, with the count 0. Titles serve as keys and must differ within a
 * section.
 */
function Section({ section: { type, items = [] } }: { section: NonNullable<Release['sections']>[number] }) {
  // The tile's ground has a variant for each theme and is picked here, while the icon's ink is the
  // same in both.
  const { dark, colors } = useAppTheme();
  const look = TYPES[type];
  return (
    <View style={styles.section}>
      <View style={styles.line}>
        <View style={[styles.typeTile, { backgroundColor: dark ? look.dark : look.light }]}>
          <Icon name={look.icon} size={15} color={look.ink} />
        </View>
        <Label style={[styles.typeLabel, { color: colors.onSurface }]}>{look.label}</Label>
        <Label style={[styles.typeCount, { color: colors.onSurfaceVariant }]}>{items.length}</Label>
      </View>
      {items.map(({ title, detail }) => (
        <View key={title} style={styles.change}>
          <View style={[styles.smallDot, styles.changeDot, { backgroundColor: colors.outline }]} />
          <View style={styles.fill}>
            <Label style={[styles.changeTitle, { color: colors.onSurface }]}>{title}</Label>
            <Label style={[styles.detail, { color: colors.onSurfaceVariant }]}>{detail}</Label>
          </View>
        </View>
      ))}
    </View>
  );
}

/**
 * Created once, so it holds sizes and fixed colours, and theme colours are added during rendering.
 * Some numbers depend on each other: the left padding of listHeading, 38, is the rail's 26 plus
 * the wide gap of 12, which lines the title up with the cards. The margin of 9 on changeDot
 * centres a dot of 4 on a title line of 21.
 */
const styles = StyleSheet.create({
  column: { width: '100%', maxWidth: 760 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  fill: { flex: 1 },
  historyTile: { width: 30, height: 30, borderRadius: 10, alignItems: 'center', justifyContent: 'center' },
  eyebrow: { fontSize: 12, lineHeight: 18, fontWeight: '700', letterSpacing: 2 },
  headline: { maxWidth: 620, marginTop: 18, fontSize: 38, lineHeight: 49, fontWeight: '800' },
  headlineNarrow: { maxWidth: 230, fontSize: 29, lineHeight: 39 }, // breaks after the comma
  intro: { maxWidth: 630, marginTop: 12, fontSize: 16, lineHeight: 27 },
  introNarrow: { fontSize: 14, lineHeight: 23 },
  current: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    marginTop: 20,
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderWidth: 1,
    borderRadius: 18,
  },
  violetDot: { width: 7, height: 7, borderRadius: 4, backgroundColor: CURRENT_RELEASE.mark },
  currentText: { fontSize: 13, lineHeight: 18, fontWeight: '600' },
  divider: { width: StyleSheet.hairlineWidth, height: 14 },
  listHeading: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 6,
    marginTop: 40,
    marginBottom: 14,
    paddingLeft: 38,
  },
  listTitle: { fontSize: 17, lineHeight: 24, fontWeight: '700' },
  listHint: { fontSize: 12, lineHeight: 16 },
  empty: { alignItems: 'center', gap: 8, padding: 40 },
  emptyTitle: { fontSize: 16, lineHeight: 24, fontWeight: '700' },
  row: { flexDirection: 'row' },
  rail: { width: 26, alignItems: 'center', paddingTop: 28 },
  dot: { width: 11, height: 11, borderWidth: 2, borderRadius: 6 },
  railLine: { width: 1, flex: 1 },
  card: { flex: 1, marginBottom: 18, borderWidth: 1, borderRadius: 18 },
  cardNarrow: { borderRadius: 16 },
  shadow: { boxShadow: [{ offsetX: 0, offsetY: 2, blurRadius: 8, color: RELEASE_SHADOWS.older }] },
  latestShadow: { boxShadow: [{ offsetX: 0, offsetY: 8, blurRadius: 24, color: RELEASE_SHADOWS.latest }] },
  cardHeader: { gap: 8, padding: 18 },
  version: { fontSize: 13, lineHeight: 20, fontWeight: '700' },
  latest: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 8,
    paddingVertical: 2,
    borderRadius: 10,
  },
  latestDot: { width: 5, height: 5, borderRadius: 3, backgroundColor: CURRENT_RELEASE.badgeMark },
  latestText: { fontSize: 12, lineHeight: 16, fontWeight: '600' },
  title: { fontSize: 19, lineHeight: 27, fontWeight: '700' },
  description: { maxWidth: 620, fontSize: 14, lineHeight: 22 },
  meta: { fontSize: 12, lineHeight: 18 },
  smallDot: { width: 4, height: 4, borderRadius: 2 },
  body: { gap: 24, marginHorizontal: 18, paddingVertical: 20, borderTopWidth: StyleSheet.hairlineWidth },
  section: { gap: 16 },
  typeTile: { width: 28, height: 28, borderRadius: 9, alignItems: 'center', justifyContent: 'center' },
  typeLabel: { fontSize: 14, lineHeight: 20, fontWeight: '700' },
  typeCount: { fontSize: 12, lineHeight: 16, fontWeight: '600' },
  change: { flexDirection: 'row', gap: 10 },
  changeDot: { marginTop: 9 },
  changeTitle: { fontSize: 14, lineHeight: 21, fontWeight: '600' },
  detail: { fontSize: 13, lineHeight: 21 },
});
