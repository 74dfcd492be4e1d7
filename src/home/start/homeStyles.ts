/*
 * One style sheet for the whole start page: shelf, statistics, daily goal, its dialog and the
 * recommendations. Small fragments such as `row` and `centre` are spread into the entries, and
 * keys written after the spread win. The goal dialog is where colours do appear: its plain entries
 * carry the light ones, and each partner ending in `Dark` holds just what differs. A partner
 * therefore has to follow its plain entry in a style array, or the light colours win. The shelf's
 * measures are exported, so that calculations elsewhere can use the same numbers as the styles.
 */
import { StyleSheet } from 'react-native';
import { ON_MAIN } from '@/app/theme/roles';
import { GOAL_DIALOG } from './colors';
import { PAGE_MAX_CONTENT_WIDTH } from '@/app/screen/screen';

// Styles of the start page, without colours (colors.ts) and sizes that depend on the window (homeLayout.ts).

const row = { flexDirection: 'row', alignItems: 'center' } as const;
/**
 * Centres children on both axes and sets no direction, so it works in a column as well as in a
 * row. `as const` is needed here: without it the values would widen to `string`, and
 * `StyleSheet.create` would reject the entries that spread them. Spread it first in an entry, so
 * that the entry's own keys can override it.
 */
const centre = { alignItems: 'center', justifyContent: 'center' } as const;
/**
 * Shared by `booksRow` and `emptyPlaces`, so that empty places keep the same rhythm as books. A
 * row of n cards has n − 1 gaps: three cards of 131 take 3 × 131 + 2 × 14 = 421, and each card
 * starts 145 after the one before it. Sums about scrolling or free places have to include this
 * gap.
 */
export const SHELF_GAP = 14;
/**
 * The space above the cards inside `booksRow`. Anything placed from the row's upper edge has to
 * add it to reach a card. To centre an arrow button on a card 180 high, for example, `top` is 12 +
 * (180 − 40) / 2 = 82. The sheet can't hold that number, because the card's height comes from
 * `homeFrame` and changes with the window.
 */
export const SHELF_TOP = 12;

/**
 * Sets the button's width and height, and half of it the corner radius, which makes a circle. The
 * border lies inside these 40, so it doesn't enlarge the button.
 */
export const ARROW_SIZE = 40;
/**
 * What both shelf buttons have in common. The absolute position takes them out of the layout, so
 * they lie over the books and use up no width. `bookshelfNextButton` and `bookshelfPrevButton` add
 * the side, 4 from the parent's edge, and a `zIndex` that lifts them above the cards beside them.
 * There is no `top` here, as it depends on the card's height.
 */
const arrow = {
  ...centre,
  position: 'absolute',
  width: ARROW_SIZE,
  height: ARROW_SIZE,
  borderRadius: ARROW_SIZE / 2,
  borderWidth: 1,
} as const;

/**
 * A minimum, so that a card with longer text can grow. The cover alone fits: 86 plus twice the
 * padding of 12 makes 110. `failure` reserves twice this height, 224, which is close to two cards
 * with their gap (234), so the page moves little when a message takes the place of the list.
 */
const RECOMMENDATION_CARD_HEIGHT = 112;

/**
 * Entries that spread `row` centre their children vertically; those with a bare `flexDirection:
 * 'row'` stretch them, which gives neighbouring tiles one height. Panels wrap by `flexBasis`: two
 * ordinary ones need 2 × 230 + 16 = 476 side by side, a large and an ordinary one 420 + 230 + 16 =
 * 666, and `flexGrow` shares out what is left. `largePanel` must follow `panel` in a style array
 * to replace its basis. The dialog's options are 48% wide, so two fit in a row and `space-between`
 * turns the remaining 4% into the gap.
 */
export const homeStyles = StyleSheet.create({
  // The page
  page: { flex: 1 },
  homeLoadingPage: { ...centre, flexGrow: 1, minHeight: 420 },
  homeLoadingText: { marginTop: 12, fontSize: 15, lineHeight: 22 },
  column: { width: '100%', maxWidth: PAGE_MAX_CONTENT_WIDTH, alignSelf: 'center' },
  bottomSection: { paddingBottom: 32 },
  goalAndBooks: { gap: 24 },
  besideEachOther: { flexDirection: 'row', alignItems: 'flex-start' },
  goalColumn: { width: 340 },
  restColumn: { flex: 1, minWidth: 0 },
  sectionHead: { gap: 2, marginBottom: 12 },
  sectionTitle: { fontSize: 20, lineHeight: 28, fontWeight: '700' },
  card: { borderWidth: 1, borderRadius: 20 },
  small: { fontSize: 13, lineHeight: 20 },
  tiny: { fontSize: 12, lineHeight: 18 },
  newHomePressed: { opacity: 0.7 },
  disabled: { opacity: 0.5 },

  // The shelf
  topSection: { zIndex: 1 },
  topSectionBackground: { ...StyleSheet.absoluteFill, overflow: 'hidden' },
  topSectionGradient: { flex: 1 },
  bookshelfTitleRow: { ...row, justifyContent: 'space-between', minHeight: 36, marginTop: 16 },
  bookshelfHeaderRight: { ...row, gap: 8 },
  bookshelfHeaderButton: { ...centre, minHeight: 34, paddingHorizontal: 16, borderWidth: 1, borderRadius: 17 },
  bookshelfHeaderButtonText: { fontSize: 13, lineHeight: 18, fontWeight: '600' },
  bookshelfScrollWrap: { overflow: 'visible' },
  booksScroll: { overflow: 'visible' },
  booksRow: { alignItems: 'flex-start', gap: SHELF_GAP, paddingTop: SHELF_TOP, paddingBottom: 24, overflow: 'visible' },
  emptyPlaces: { flexDirection: 'row', gap: SHELF_GAP, overflow: 'hidden' },
  emptyPlace: { borderRadius: 10 },
  bookshelfNextButton: { ...arrow, right: 4, zIndex: 2 },
  bookshelfPrevButton: { ...arrow, left: 4, zIndex: 2 },

  // Statistics
  panelRows: { gap: 16 },
  panels: { flexDirection: 'row', flexWrap: 'wrap', gap: 16 },
  panel: { flexGrow: 1, flexShrink: 1, flexBasis: 230, minWidth: 0, padding: 16, gap: 14 },
  largePanel: { flexBasis: 420 },
  panelHeader: { ...row, flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 12, rowGap: 4 },
  panelTitle: { fontSize: 18, lineHeight: 26, fontWeight: '700' },
  tile: { borderRadius: 14, padding: 12 },

  ringTexts: { position: 'absolute', left: 0, right: 0, bottom: 0, alignItems: 'center' },
  goalGaugeWrap: { ...centre, flex: 1 },
  goalGaugeValue: { fontSize: 36, lineHeight: 46, fontWeight: '700' },

  statsGrid: { flex: 1, gap: 10 },
  statsRow: { flex: 1, flexDirection: 'row', gap: 10 },
  statsItem: { flex: 1, minWidth: 0, justifyContent: 'center', gap: 4, paddingHorizontal: 10 }, // room for "1304小时"
  statsItemHead: { ...row, gap: 6 },
  statsItemValue: { height: 32, fontSize: 24, lineHeight: 32, fontWeight: '700' }, // the same height with and without a unit
  statsItemUnit: { fontSize: 13, fontWeight: '500' },

  footprintMeta: { ...row, columnGap: 12 },
  footprintFigure: { ...row, gap: 4 },
  footprintRow: { flexDirection: 'row', gap: 10 },
  footprintColumnLeft: { flex: 3, minWidth: 0 },
  footprintColumnRight: { flex: 2, minWidth: 0 },
  heatmapWrap: { flex: 1, justifyContent: 'space-between', gap: 8 },
  heatmapRow: { ...row, justifyContent: 'space-between' },
  heatmapRowLabel: { width: 46 },
  heatmapRowCells: { flex: 1, flexDirection: 'row', justifyContent: 'space-around' },
  heatCell: { width: 16, height: 16, borderRadius: 5 },
  heatmapLegend: { ...row, flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 8, rowGap: 4 },
  legendCellsWrap: { ...row, gap: 4 },
  legendCell: { width: 10, height: 10, borderRadius: 3 },
  footprintRateCard: { ...centre, flex: 1, gap: 8 },
  footprintRateRing: { ...centre },
  footprintRateValue: { position: 'absolute', fontSize: 22, lineHeight: 30, fontWeight: '700' },
  centred: { textAlign: 'center' },
  trendCard: { flex: 1 },
  trendTitle: { fontSize: 13, lineHeight: 20, fontWeight: '600' },
  trendBars: { height: 72, flexDirection: 'row', marginVertical: 6 },
  trendBarItem: { flex: 1, alignItems: 'center', justifyContent: 'flex-end' },
  trendBar: { width: 10, borderRadius: 5 },
  trendDaysRow: { flexDirection: 'row' },
  trendDayText: { flex: 1, textAlign: 'center', fontSize: 12, lineHeight: 16 },
  trendFooter: { ...row, flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 8, marginTop: 6 },
  badgesGrid: { flex: 1, gap: 8 },
  badgeRow: { flex: 1, flexDirection: 'row', gap: 8 },
  badgeCard: { ...centre, flex: 1, minWidth: 0, gap: 4, paddingVertical: 8, borderRadius: 12 },
  badgeImage: { width: 30, height: 30 },

  recentTopRow: { flexDirection: 'row', gap: 10 },
  recentTopItem: { flex: 1, minWidth: 0 },
  recentTopValue: { fontSize: 24, lineHeight: 32, fontWeight: '700' },
  recentList: { flex: 1, justifyContent: 'space-around' },
  recentListRow: { ...row, gap: 10, minHeight: 44 },
  recentListRowDivider: { borderTopWidth: 1 },
  recentListName: { flex: 1, fontSize: 14, lineHeight: 20 },
  recentListValue: { fontSize: 14, lineHeight: 20, fontWeight: '600' },

  // The daily goal
  readingGoalCard: { alignItems: 'center', gap: 16, paddingVertical: 20, paddingHorizontal: 12 },
  readingGoalIconButton: {
    ...centre,
    position: 'absolute',
    top: 12,
    right: 12,
    width: 36,
    height: 36,
    borderRadius: 18,
  },
  readingGoalTime: { fontSize: 40, lineHeight: 48, fontWeight: '700', fontVariant: ['tabular-nums'] },
  readingGoalExploreButton: { ...centre, width: 176, height: 44, borderRadius: 22 },
  readingGoalExploreButtonText: { fontSize: 15, lineHeight: 22, fontWeight: '700' },

  // The dialog that sets the daily goal
  readingGoalModalCard: { maxWidth: 332 },
  readingGoalModalContent: { padding: 20, gap: 18 },
  readingGoalModalCardDark: {
    backgroundColor: GOAL_DIALOG.dark.card,
    borderWidth: 1,
    borderColor: GOAL_DIALOG.dark.cardEdge,
  },
  readingGoalModalHeader: { flexDirection: 'row', gap: 12 },
  readingGoalModalHeaderCopy: { flex: 1, gap: 4 },
  readingGoalModalTitle: { fontSize: 20, lineHeight: 28, fontWeight: '700', color: GOAL_DIALOG.light.title },
  readingGoalModalTitleDark: { color: GOAL_DIALOG.dark.title },
  readingGoalModalSubtitle: { fontSize: 13, lineHeight: 20, color: GOAL_DIALOG.light.quiet },
  readingGoalModalSubtitleDark: { color: GOAL_DIALOG.dark.quiet },
  readingGoalModalClose: {
    ...centre,
    width: 36,
    height: 36,
    borderRadius: 18,
    backgroundColor: GOAL_DIALOG.light.close,
  },
  readingGoalModalCloseDark: { backgroundColor: GOAL_DIALOG.dark.close },
  readingGoalModalOptions: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 10 },
  readingGoalModalOption: {
    ...centre,
    width: '48%',
    minHeight: 70,
    borderWidth: 1,
    borderRadius: 16,
    borderColor: GOAL_DIALOG.light.optionEdge,
    backgroundColor: GOAL_DIALOG.light.option,
  },
  readingGoalModalOptionDark: { borderColor: GOAL_DIALOG.dark.optionEdge, backgroundColor: GOAL_DIALOG.dark.option },
  readingGoalModalOptionActive: {
    shadowColor: GOAL_DIALOG.chosenShadow,
    shadowOffset: { width: 0, height: 6 },
    shadowOpacity: 0.3,
    shadowRadius: 12,
    elevation: 6,
  },
  readingGoalModalOptionValue: { fontSize: 24, lineHeight: 30, fontWeight: '700', color: GOAL_DIALOG.light.title },
  readingGoalModalOptionValueDark: { color: GOAL_DIALOG.dark.title },
  readingGoalModalOptionUnit: { fontSize: 12, lineHeight: 16, color: GOAL_DIALOG.light.quiet },
  readingGoalModalOptionUnitDark: { color: GOAL_DIALOG.dark.quiet },
  readingGoalSelectorTextActive: { color: ON_MAIN },
  readingGoalCustomWrap: { gap: 8 },
  readingGoalCustomLabel: { fontSize: 13, lineHeight: 18, fontWeight: '600', color: GOAL_DIALOG.light.label },
  readingGoalCustomLabelDark: { color: GOAL_DIALOG.dark.label },
  readingGoalCustomPanel: { gap: 10, padding: 10, borderRadius: 16, backgroundColor: GOAL_DIALOG.light.panel },
  readingGoalCustomPanelDark: { backgroundColor: GOAL_DIALOG.dark.panel },
  readingGoalCustomInputWrap: {
    ...row,
    height: 48,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: GOAL_DIALOG.light.fieldEdge,
    backgroundColor: GOAL_DIALOG.light.field,
  },
  readingGoalCustomInputWrapDark: { borderColor: GOAL_DIALOG.dark.fieldEdge, backgroundColor: GOAL_DIALOG.dark.field },
  readingGoalCustomInput: {
    flex: 1,
    height: '100%',
    minWidth: 0,
    paddingVertical: 0,
    fontSize: 17,
    fontWeight: '700',
    color: GOAL_DIALOG.light.title,
    outlineStyle: 'solid', // a browser adds a frame of its own otherwise
    outlineWidth: 0,
  },
  readingGoalCustomInputDark: { color: GOAL_DIALOG.dark.title },
  readingGoalCustomUnit: { fontSize: 13, lineHeight: 18, color: GOAL_DIALOG.light.quiet },
  readingGoalCustomUnitDark: { color: GOAL_DIALOG.dark.quiet },
  readingGoalCustomConfirm: { ...centre, height: 44, borderRadius: 12 },
  readingGoalCustomConfirmText: { fontSize: 15, lineHeight: 20, fontWeight: '700', color: ON_MAIN },

  // Recommendations
  newRecommendationTypeTabs: { flexDirection: 'row', gap: 4, padding: 4, marginBottom: 12, borderRadius: 14 },
  newRecommendationTypeTab: { ...row, flex: 1, justifyContent: 'center', gap: 6, minHeight: 36, borderRadius: 10 },
  newRecommendationTypeTabText: { fontSize: 14, lineHeight: 20, fontWeight: '600' },
  newRecommendationList: { gap: 10 },
  newRecommendationExtraRows: { paddingTop: 10 },
  newRecommendationToggle: {
    ...row,
    alignSelf: 'center',
    height: 36,
    marginTop: 12,
    paddingHorizontal: 20,
    gap: 4,
    borderRadius: 18,
  },
  newRecommendationToggleText: { fontSize: 13, lineHeight: 18, fontWeight: '700' },
  newRecommendationCard: { ...row, minHeight: RECOMMENDATION_CARD_HEIGHT, padding: 12, gap: 14, borderRadius: 16 },
  newRecommendationCopy: { flex: 1, minWidth: 0, alignItems: 'flex-start', gap: 4 },
  newRecommendationTitle: { fontSize: 16, lineHeight: 22, fontWeight: '700' },
  newRecommendationMetaPill: { maxWidth: '100%', paddingVertical: 2, paddingHorizontal: 8, borderRadius: 11 },
  newRecommendationCoverWrap: { width: 62, height: 86, borderRadius: 8, overflow: 'hidden' },
  newRecommendationCoverPlaceholder: { flex: 1 },
  failure: { ...centre, gap: 10, minHeight: 2 * RECOMMENDATION_CARD_HEIGHT, padding: 20, borderRadius: 16 },
});
