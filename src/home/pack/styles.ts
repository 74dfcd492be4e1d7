/*
 * Builds the one style sheet that the components of a pack's page share, from the app's theme and
 * the pack's own colours. A component calls `useCourseDetailStyles`, which reads both and looks
 * the sheet up by theme object; only when none is stored does it run the factory. The factory
 * first makes fragments such as `panel`, `tile` and `chip`, then spreads them into the named
 * styles. Choosing variants is left to the components, which put them after the base style in an
 * array, as `LessonControls.tsx` does for an active tab.
 */
import { StyleSheet } from 'react-native';
import { ON_MAIN } from '@/app/theme/roles';
import { type AppTheme, useAppTheme } from '@/app/theme/themes';
import { type PackColors, usePackColors } from './colors';

/**
 * Spread ahead of a style's own properties, so that those win. `as const` keeps 'row' and 'center'
 * as literals; widened to `string`, they would no longer fit React Native's style types. It sets
 * no `justifyContent`, so children start at the left unless a style adds one, as the pagination
 * bar and the continue button do.
 */
const row = { flexDirection: 'row', alignItems: 'center' } as const;
/**
 * Centres on both axes, whichever way the children run, so it suits boxes with a single child,
 * such as the number badge and the icon boxes. It gives no size: each style that uses it has to
 * bring its own width, height or `flex`, or there is no spare room to centre in.
 */
const centre = { alignItems: 'center', justifyContent: 'center' } as const;

/** A name that begins with another style's name is a variant, applied after that style. */
function createCourseDetailStyles({ dark, colors, custom }: AppTheme, own: PackColors) {
  // `LessonControls.tsx` reads the same group for the filter's dots, so chips and dots change
  // together. Colours here have three sources: `detail` from the theme's custom part, `colors`
  // from its general palette, and `own` from `colors.ts`.
  const { detail } = custom.coursePacksLegacy;
  // Only `courseDetailStudyPanel` spreads this. In the light theme `dark && …` is false, and
  // spreading false adds nothing, so the style has no `boxShadow` key at all instead of an empty
  // one.
  const panel = {
    padding: 20,
    borderWidth: 1,
    borderRadius: 20,
    borderColor: own.panel.edge,
    backgroundColor: own.panel.ground,
    ...(dark && { boxShadow: '0 12px 24px rgba(0, 0, 0, 0.18)' }),
  } as const;
  // Holds just what differs from `panel`: padding and radius shrink from 20 to 16 and the edge
  // takes another colour. Border width, ground and shadow still come from the base, so
  // `courseDetailStudyPanelSidebar` works only after `courseDetailStudyPanel` in a style array;
  // alone it would show no border and no ground.
  const compactPanel = {
    padding: 16,
    borderRadius: 16,
    borderColor: own.panel.narrowEdge,
  } as const;
  // Ground of the statistics' cards, the recent rows and the empty notice. A border takes up room
  // inside the box, so in the dark theme a tile's content is 1 narrower on each side than in the
  // light one. Radius and padding are left to each style; a tile without them would have square
  // corners and its content at the edge.
  const tile = { borderWidth: dark ? 1 : 0, borderColor: own.tile.edge, backgroundColor: own.tile.ground };
  // Meant for a `Text`, since the styles that spread it also set font sizes. A radius of 999
  // exceeds half the height and so gives round ends: a status chip is 18 + 2 × 3 = 24 high.
  // `courseDetailDescChip` sets 12 instead, because its text can run over several lines.
  const chip = { paddingHorizontal: 10, paddingVertical: 3, borderRadius: 999 } as const;
  // Shared by the buttons that turn pages and the field for a page number, so they match in
  // border, ground and height. The jump button doesn't spread it but repeats the 36 and the radius
  // of 10; change these in both places to keep the bar even. The compact page button is 36 wide
  // without side padding, which makes it square.
  const pageButton = {
    ...row,
    justifyContent: 'center',
    minHeight: 36,
    borderWidth: 1,
    borderRadius: 10,
    borderColor: detail.filterChipBorder,
    backgroundColor: own.pageButton,
  } as const;

  // Some numbers here depend on each other. The progress thumb is 20 × 20 with a margin of −10,
  // half its size, which centres it on the track's middle and on the `left` that the component has
  // to supply; resize it and the margin must follow. The radii of the track and its fill are half
  // their height of 10. The copy of the description used for measuring is absolute and
  // transparent, so it takes no room. In a row that wraps, a basis of 40% puts two statistics side
  // by side, as three would need 120%.
  return StyleSheet.create({
    courseDetailPage: { width: '100%', alignSelf: 'center', paddingBottom: 24 },
    loadingContainer: { ...centre, flex: 1 },
    courseDetailMainLayoutWithSidebar: { flexDirection: 'row', alignItems: 'flex-start' },
    courseDetailMainListColumn: { flex: 1, minWidth: 0 },
    courseDetailStudySidebar: { flexShrink: 0 },
    courseDetailControlRow: {
      ...row,
      flexWrap: 'wrap',
      justifyContent: 'space-between',
      gap: 12,
      paddingVertical: 16,
    },
    backLink: { ...row, gap: 4, minHeight: 44 },
    backLinkText: { fontSize: 15, lineHeight: 22, color: detail.backText },

    // The pack's cover, title and description
    courseDetailHeaderWrap: { paddingTop: 16 },
    courseDetailHeader: {
      gap: 16,
      padding: 16,
      borderRadius: 20,
      backgroundColor: detail.headerCardBg,
      ...(dark
        ? { borderWidth: 1, borderColor: colors.outlineVariant }
        : {
            shadowColor: detail.headerCardShadow,
            shadowOffset: { width: 0, height: 6 },
            shadowOpacity: 0.08,
            shadowRadius: 20,
            elevation: 2,
          }),
    },
    courseDetailHeaderWide: { flexDirection: 'row', gap: 24, padding: 24 },
    courseDetailHeaderTop: { flexDirection: 'row', gap: 16 },
    courseDetailHeaderInfo: { flex: 1, minWidth: 0, gap: 8 },
    courseDetailHeaderTitle: { fontSize: 24, lineHeight: 32, fontWeight: 'bold', color: detail.headerTitle },
    courseDetailHeaderTitleCompact: { fontSize: 18, lineHeight: 25 },
    courseDetailHeaderDescription: { fontSize: 14, lineHeight: 22, color: colors.onSurfaceVariant },
    courseDetailHeaderDescriptionMeasure: { position: 'absolute', left: 0, right: 0, top: 0, opacity: 0 },
    courseDetailDescriptionExpandButton: { ...row, alignSelf: 'flex-start' },
    courseDetailDescriptionExpandButtonMobile: { alignSelf: 'flex-end' },
    courseDetailDescriptionExpandText: {
      fontSize: 13,
      lineHeight: 20,
      fontWeight: '500',
      color: custom.roles.mainText,
    },
    courseDetailContinueSection: { minWidth: 208, maxWidth: 248, flexShrink: 0 },
    courseDetailContinueButton: {
      ...row,
      justifyContent: 'center',
      gap: 8,
      minWidth: 208,
      minHeight: 48,
      paddingHorizontal: 20,
      paddingVertical: 10,
      borderRadius: 24,
      backgroundColor: colors.primary,
      shadowColor: detail.progressGlow,
      shadowOffset: { width: 0, height: 6 },
      shadowOpacity: 1,
      shadowRadius: 14,
      elevation: 4,
    },
    courseDetailContinueButtonText: { fontSize: 16, lineHeight: 24, fontWeight: '600', color: colors.onPrimary },

    // Progress bar and the button to go on
    courseDetailProgressRow: { flexDirection: 'row', alignItems: 'flex-end', gap: 24, marginTop: 'auto' },
    courseDetailProgressSection: { flex: 1, gap: 10 },
    courseDetailProgressMetaRow: { ...row, justifyContent: 'space-between', gap: 8 },
    courseDetailProgressText: { flexShrink: 1, fontSize: 14, lineHeight: 20, color: detail.progressText },
    courseDetailProgressPercent: {
      fontSize: 14,
      lineHeight: 20,
      fontWeight: '700',
      color: custom.roles.mainText,
    },
    courseDetailProgressTrack: { height: 10, borderRadius: 5, backgroundColor: detail.progressTrack },
    courseDetailProgressFill: {
      height: 10,
      borderRadius: 5,
      backgroundColor: detail.progressFill,
      boxShadow: `0 0 8px ${detail.progressGlow}`,
    },
    courseDetailProgressThumb: { position: 'absolute', top: '50%', width: 20, height: 20, margin: -10 },

    // Tabs and filters above the lessons
    courseDetailTabsSection: { ...row, padding: 4, borderRadius: 999, backgroundColor: detail.tabBg },
    courseDetailTabButton: { ...centre, minWidth: 104, minHeight: 36, paddingHorizontal: 16, borderRadius: 999 },
    courseDetailTabButtonActive: { backgroundColor: detail.tabBgActive },
    courseDetailTabButtonText: { fontSize: 14, lineHeight: 20, fontWeight: '500', color: detail.tabText },
    courseDetailTabButtonTextActive: { fontWeight: '600', color: detail.tabTextActive },
    courseDetailFilterSection: {
      flexDirection: 'row',
      marginLeft: 'auto',
      borderWidth: 1,
      borderRadius: 999,
      borderColor: detail.filterChipBorder,
      backgroundColor: detail.filterChipBg,
      overflow: 'hidden',
    },
    courseDetailFilterChip: { ...row, gap: 6, minHeight: 40, paddingHorizontal: 14 }, // all three fit on the smallest phone
    courseDetailFilterChipDivider: { borderLeftWidth: 1, borderColor: detail.filterChipBorder },
    courseDetailFilterChipActive: { backgroundColor: detail.filterChipBgActive },
    courseDetailFilterChipText: { fontSize: 14, lineHeight: 20, color: detail.filterText },
    courseDetailFilterChipTextActive: { fontWeight: '600', color: detail.filterTextActive },
    courseDetailFilterDot: { width: 8, height: 8, borderRadius: 4 },

    // The list of lessons, and the bar that turns its pages
    courseDetailGrid: { gap: 14, paddingBottom: 40 },
    courseDetailGridNoBottomPadding: { paddingBottom: 0 },
    courseDetailPagination: { ...row, justifyContent: 'center', gap: 6, paddingTop: 4 },
    courseDetailPaginationButton: { ...pageButton, gap: 2, paddingHorizontal: 10 },
    courseDetailPaginationButtonCompact: { width: 36, paddingHorizontal: 0 },
    courseDetailPaginationButtonDisabled: { opacity: 0.45 },
    courseDetailPaginationButtonText: { fontSize: 13, lineHeight: 18, color: colors.onSurfaceVariant },
    courseDetailPaginationText: {
      paddingHorizontal: 6,
      fontSize: 14,
      lineHeight: 20,
      fontWeight: '600',
      color: colors.onSurface,
    },
    courseDetailPaginationJump: { ...row, gap: 6 },
    courseDetailPaginationInput: {
      ...pageButton,
      width: 52,
      height: 36,
      padding: 0,
      textAlign: 'center',
      fontSize: 16,
      color: colors.onSurface,
    },
    courseDetailPaginationInputCompact: { width: 44 },
    courseDetailPaginationJumpButton: {
      ...centre,
      minHeight: 36,
      minWidth: 52,
      paddingHorizontal: 12,
      borderRadius: 10,
      backgroundColor: colors.primary,
    },
    courseDetailPaginationJumpButtonCompact: { minWidth: 36, paddingHorizontal: 0 },
    courseDetailPaginationJumpButtonText: {
      fontSize: 13,
      lineHeight: 18,
      fontWeight: '600',
      color: colors.onPrimary,
    },

    // A lesson's card
    courseDetailCard: {
      borderWidth: 1,
      borderRadius: 16,
      borderColor: own.lesson.edge,
      backgroundColor: own.lesson.ground,
    },
    courseDetailCardActive: { borderColor: colors.primary },
    courseDetailDescCardContent: { gap: 10, padding: 16 },
    courseDetailDescHeader: { ...row, gap: 12 },
    courseDetailDescNumberBadge: {
      ...centre,
      minWidth: 36,
      height: 36,
      paddingHorizontal: 4,
      borderRadius: 10,
      backgroundColor: detail.progressFill,
    },
    courseDetailDescNumberText: { fontSize: 15, lineHeight: 20, fontWeight: '700', color: ON_MAIN },
    courseDetailDescTitleRow: { ...row, flex: 1, minWidth: 0, gap: 8 },
    courseDetailDescTitle: { flexShrink: 1, fontSize: 16, lineHeight: 24, fontWeight: '800', color: detail.cardTitle },
    courseDetailDescStatusChip: { ...chip, ...own.begun, flexShrink: 0, fontSize: 12, lineHeight: 18 },
    courseDetailDescCompletedChip: own.completed,
    courseDetailDescSummaryRow: { ...row, flexWrap: 'wrap', justifyContent: 'flex-end', gap: 12 },
    courseDetailDescSummary: {
      flexGrow: 1,
      flexBasis: 180, // with flexShrink, Android would squeeze it beside the button instead of breaking the row
      fontSize: 14,
      lineHeight: 22,
      color: detail.cardDesc,
    },
    courseDetailDescActionButton: {
      ...row,
      gap: 4,
      minHeight: 36,
      paddingLeft: 12,
      paddingRight: 16,
      borderRadius: 18,
      backgroundColor: detail.progressFill,
    },
    courseDetailDescActionButtonQuiet: { backgroundColor: detail.filterChipBgActive },
    courseDetailDescActionButtonPressed: { opacity: 0.82 },
    courseDetailDescActionButtonText: { fontSize: 14, lineHeight: 20, fontWeight: '600', color: ON_MAIN },

    // The unfolded part of a lesson's card
    courseDetailDescDivider: { height: 1, backgroundColor: detail.cardFooterBorder },
    courseDetailExpandedContent: { gap: 16, paddingHorizontal: 16, paddingBottom: 16 },
    courseDetailDescSection: { gap: 8 },
    courseDetailDescSectionHeader: { ...row, gap: 6 },
    courseDetailDescSectionTitle: { fontSize: 14, lineHeight: 20, fontWeight: '600', color: detail.cardTitle },
    courseDetailDescChipRow: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
    courseDetailDescChip: { ...chip, maxWidth: '100%', borderRadius: 12, fontSize: 13, lineHeight: 20 }, // long phrases wrap
    courseDetailVocabularyChip: own.vocabulary,
    courseDetailPhraseChip: own.phrases,
    courseDetailGrammarChip: own.grammar,
    courseDetailComplexityRow: { ...row, flexWrap: 'wrap', gap: 8 },
    courseDetailComplexityChip: own.begun,
    courseDetailComplexityReason: {
      flex: 1,
      minWidth: 220,
      fontSize: 13,
      lineHeight: 20,
      color: detail.cardDesc,
    },

    courseDetailStudyPanelWrap: { gap: 20 },
    courseDetailStudyPanelWrapBottomRow: { flexDirection: 'row', alignItems: 'flex-start', gap: 16, marginTop: 20 },
    courseDetailStudyPanelWrapBottomRowStacked: { flexDirection: 'column', alignItems: 'stretch' },
    courseDetailStudyPanelWrapBottomRowMatched: { alignItems: 'stretch' },
    courseDetailStudyPanel: { ...panel, gap: 16 },
    courseDetailStudyPanelSidebar: { ...compactPanel, gap: 12 },
    courseDetailStudyPanelBottomRow: { flexGrow: 1, flexShrink: 1, flexBasis: 0, minWidth: 0 },
    courseDetailStudyPanelBottomRowStacked: { flexGrow: 0, flexShrink: 0, flexBasis: 'auto' },
    courseDetailStudyPanelHeader: { ...row, gap: 8 },
    courseDetailStudyPanelTitle: { fontSize: 18, lineHeight: 26, fontWeight: '700', color: colors.onSurface },
    courseDetailStudyPanelTitleSidebar: { fontSize: 16, lineHeight: 24 },

    courseDetailStudyStatsGrid: { flexDirection: 'row', gap: 12 },
    courseDetailStudyStatsGridMobile: { flexWrap: 'wrap' },
    courseDetailStudyStatCard: {
      ...tile,
      ...row,
      flex: 1,
      gap: 12,
      minWidth: 180,
      minHeight: 80,
      padding: 14,
      borderRadius: 14,
    },
    courseDetailStudyStatCardSidebar: {
      flexDirection: 'column',
      alignItems: 'stretch',
      gap: 8,
      flexBasis: '40%',
      minWidth: 0,
      minHeight: 88,
      padding: 12,
    },
    courseDetailStudyStatCardTopSidebar: { ...row, justifyContent: 'space-between', minHeight: 28, gap: 4 },
    courseDetailStudyStatIcon: { ...centre, width: 48, height: 48, borderRadius: 14 },
    courseDetailStudyStatIconSidebar: { width: 28, height: 28, borderRadius: 9 },
    courseDetailStudyStatValue: { fontSize: 22, lineHeight: 30, fontWeight: '700', color: colors.onSurface },
    courseDetailStudyStatUnit: { fontSize: 13, fontWeight: '500' },
    courseDetailStudyStatLabel: { flexShrink: 1, fontSize: 13, lineHeight: 20, color: colors.onSurfaceVariant },

    courseDetailRecentCount: { marginLeft: 'auto', fontSize: 13, lineHeight: 20, color: colors.onSurfaceVariant },
    courseDetailRecentEmpty: { ...tile, ...centre, flexGrow: 1, minHeight: 72, padding: 16, borderRadius: 14 },
    courseDetailRecentEmptyText: {
      textAlign: 'center',
      fontSize: 14,
      lineHeight: 22,
      color: colors.onSurfaceVariant,
    },
    courseDetailRecentRows: { gap: 10 },
    courseDetailRecentRowsBelow: { paddingTop: 10 },
    courseDetailRecentRow: { ...tile, ...row, gap: 12, minHeight: 74, padding: 12, borderRadius: 14 },
    courseDetailRecentRowSidebar: { gap: 10, minHeight: 64, padding: 10 },
    courseDetailRecentIconBox: { ...centre, width: 40, height: 40, borderRadius: 12 },
    courseDetailRecentIconBoxSidebar: { width: 34, height: 34, borderRadius: 10 },
    courseDetailRecentBody: { flex: 1, minWidth: 0, gap: 2 },
    courseDetailRecentTitle: { fontSize: 15, lineHeight: 22, fontWeight: '600', color: colors.onSurface },
    courseDetailRecentTitleSidebar: { fontSize: 14, lineHeight: 20 },
    courseDetailRecentTitleMode: { fontWeight: '400', color: colors.onSurfaceVariant },
    courseDetailRecentMetaRow: { ...row, flexWrap: 'wrap', columnGap: 8 },
    courseDetailRecentProgressText: { fontSize: 12, lineHeight: 18, color: custom.roles.mainText },
    courseDetailRecentDuration: { fontSize: 12, lineHeight: 18, color: colors.onSurfaceVariant },
    courseDetailRecentMistake: { fontSize: 12, lineHeight: 18, color: own.mistakes },
    courseDetailRecentTime: {
      flexShrink: 0,
      textAlign: 'right',
      fontSize: 12,
      lineHeight: 18,
      color: colors.onSurfaceVariant,
    },
    courseDetailRecentMoreButtons: { ...row, justifyContent: 'center', gap: 8 },
    courseDetailRecentMoreButton: {
      ...row,
      justifyContent: 'center',
      gap: 4,
      minWidth: 96,
      minHeight: 34,
      paddingHorizontal: 14,
      borderWidth: 1,
      borderRadius: 17,
      borderColor: own.moreEdge,
    },
    courseDetailRecentMoreText: {
      fontSize: 13,
      lineHeight: 18,
      fontWeight: '600',
      color: custom.roles.mainText,
    },
  });
}

/**
 * Taken from the factory's result, so a new style needs no second declaration, and a misspelt or
 * removed name fails the type check wherever it is used.
 */
export type CourseDetailStyles = ReturnType<typeof createCourseDetailStyles>;

/** Creating the styles again for each component would be slow. */
const stylesByTheme = new WeakMap<AppTheme, CourseDetailStyles>();

/**
 * Components that call this under the same theme get the very same object, so style references
 * stay equal from one render to the next. Being a hook, it has to be called at the top level of a
 * component, before any early return.
 */
export function useCourseDetailStyles(): CourseDetailStyles {
  // The object itself is the key, not its content: a theme built anew for each render would never
  // be found and would cost a full sheet each time. As the map is weak, it doesn't keep a theme
  // alive that nothing else holds.
  const theme = useAppTheme();
  // Read even when the sheet is already stored and the colours go unused. Moved to the right of
  // `??` below, the hook would run in some renders and not in others, which breaks React's rule
  // that hooks run in the same order each time.
  const own = usePackColors();
  // `??` calls the factory only on a miss. Say the tabs render first: they build the sheet and the
  // filters, drawn next, find it. A change to the dark theme builds a second one, and going back
  // finds the first again if the theme object is the same. Since the theme alone is the key, `own`
  // may depend on nothing else; colours that varied with, say, the pack would stay as they were at
  // the first call.
  const styles = stylesByTheme.get(theme) ?? createCourseDetailStyles(theme, own);
  // On a hit this stores the same sheet under the same key, which changes nothing, so rendering
  // twice gives the same result.
  stylesByTheme.set(theme, styles);
  return styles;
}
