/*
 * Builds the style sheet of the library screens from two sources, the app's theme and the
 * library's own colours. A factory turns both into one sheet, and a hook reads them and calls the
 * factory again only when one of them changes. The sheet serves wide windows and phones alike,
 * with separate groups of styles for their filters and search fields. Which group applies is left
 * to the components that use the sheet.
 */
import { useMemo } from 'react';
import { StyleSheet } from 'react-native';
import { ON_MAIN } from '@/app/theme/roles';
import { type AppTheme, useAppTheme } from '@/app/theme/themes';
import { COURSE_PACKS_CARD_GAP } from '../shared/useResponsive';
import { ACCENT, type LibraryColors, useLibraryColors } from './colors';

/**
 * Stays a plain function without hooks, so that its result depends on its two arguments alone and
 * can be memoized. A colour from anywhere else that can change would not refresh the sheet.
 */
function createCoursePacksStyles({ colors, custom }: AppTheme, own: LibraryColors) {
  const { page, card, level: chipText } = own;
  // The frame shared by the search boxes for wide windows and for phones. Each adds its own
  // height, radius and colours after the spread, so its values win over these. `as const` keeps
  // 'row' and 'center' as literal types; widened to string, they would no longer fit a style.
  const field = {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    borderWidth: 1,
    paddingHorizontal: 12,
  } as const;
  // Shared by the text inputs inside those two boxes. The box already draws the border and the
  // inner space, so the input drops its padding and sets its outline to zero width; otherwise a
  // browser could draw a second frame within the first.
  const typed = {
    padding: 0,
    outlineStyle: 'solid',
    outlineWidth: 0,
    color: colors.onSurface,
  } as const;

  // Several numbers depend on each other. Round ends need a radius of half the height, such as 42
  // and 21 or 38 and 19. A tab of 40 centred in a bar of 48 leaves 4 above and below, the same as
  // the bar's horizontal padding, and its radius of 20 is the bar's 24 less those 4. A pill has
  // its bottom line of 2 in both states, transparent at first, so choosing it doesn't shift the
  // text. The title is laid over the whole bar, so the search field beside it can't push it off
  // centre.
  return StyleSheet.create({
    loadingContainer: { flex: 1, alignItems: 'center', justifyContent: 'center' },

    // Title bar with a search field
    coursePacksHeaderContainer: { borderBottomWidth: 1, borderColor: colors.outlineVariant, backgroundColor: card },
    coursePacksHeaderContent: { height: 56, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end' },
    coursePacksTitle: {
      position: 'absolute',
      left: 0,
      right: 0,
      textAlign: 'center',
      fontSize: 18,
      fontWeight: '600',
      color: colors.onSurface,
    },
    searchInputContainer: { height: 34, justifyContent: 'center' },
    searchIcon: { position: 'absolute', left: 10 },
    searchInput: {
      flex: 1,
      paddingLeft: 32,
      paddingRight: 10,
      borderRadius: 17,
      outlineWidth: 0,
      fontSize: 16,
      color: colors.onSurface,
      backgroundColor: colors.surfaceVariant,
    },

    // Wide windows: categories, search field and the button 求辞书
    coursePacksFilterContainer: { width: '100%', gap: 16, paddingTop: 24, paddingBottom: 20 },
    filterPanelCard: {
      paddingVertical: 20,
      paddingHorizontal: 24,
      borderWidth: 1,
      borderRadius: 12,
      borderColor: colors.outlineVariant,
      backgroundColor: colors.surface,
    },
    filterEntryRow: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      justifyContent: 'flex-end',
      gap: 12,
    },
    filterSearchBox: {
      ...field,
      flexGrow: 1, // a tablet held upright has hardly room for the row
      flexBasis: 200,
      maxWidth: 320,
      height: 42,
      borderRadius: 21,
      borderColor: colors.outlineVariant,
      backgroundColor: colors.surface,
    },
    filterSearchInput: { ...typed, fontSize: 16 },
    filterActionButton: {
      height: 42,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
      paddingHorizontal: 18,
      borderRadius: 21,
      backgroundColor: colors.primary,
    },
    filterActionButtonText: { fontSize: 14, lineHeight: 20, fontWeight: '500', color: colors.onPrimary },
    filterRow: { flexDirection: 'row', alignItems: 'flex-start' },
    filterRowLabel: { width: 48, fontSize: 14, lineHeight: 24, color: chipText },
    filterChipsWrap: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', columnGap: 16, rowGap: 8 },
    filterPill: { maxWidth: '100%', paddingVertical: 2, borderBottomWidth: 2, borderColor: 'transparent' },
    filterPillSelected: { borderBottomWidth: 2 },
    filterPillText: { fontSize: 14, lineHeight: 20, color: chipText },
    filterPillTextSelected: { fontWeight: '600', color: custom.roles.mainText },

    // On phones, negative margins let the header reach the screen's edges, in spite of the grid's padding.
    mobileLearningHeader: { marginHorizontal: -16, paddingHorizontal: 16, paddingBottom: 12, backgroundColor: page },
    mobileLearningSearchPanel: { gap: 12, padding: 12, borderRadius: 16, backgroundColor: card },
    mobileLearningSearchRow: { flexDirection: 'row', gap: 10 },
    mobileLearningSearchBox: {
      ...field,
      flex: 1,
      height: 38,
      borderRadius: 19,
      borderColor: own.search.edge,
      backgroundColor: own.search.ground,
    },
    mobileLearningSearchInput: { ...typed, fontSize: 16 },
    mobileLearningFilterButton: {
      width: 72,
      height: 38,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 4,
      borderRadius: 19,
      backgroundColor: ACCENT,
    },
    mobileLearningFilterButtonText: { fontSize: 14, lineHeight: 20, fontWeight: '500', color: ON_MAIN },
    mobileLearningSelectedRow: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    mobileLearningSelectedLabel: { fontSize: 13, lineHeight: 28, color: colors.onSurfaceVariant },
    mobileLearningSelectedChips: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
    mobileLearningSelectedChip: {
      maxWidth: '100%',
      height: 28,
      justifyContent: 'center',
      paddingHorizontal: 12,
      borderRadius: 14,
      backgroundColor: own.chosenChip,
    },
    mobileLearningSelectedChipText: { fontSize: 13, lineHeight: 18, color: custom.roles.mainText },

    // The tabs 书库 and 单词库
    mobileLearningPinnedSegment: { paddingHorizontal: 16, paddingBottom: 12, backgroundColor: page },
    mobileLearningSegment: {
      height: 48,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 4,
      paddingHorizontal: 4,
      borderRadius: 24,
      backgroundColor: card,
    },
    mobileLearningSegmentItem: {
      flex: 1,
      height: 40,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 8,
      borderRadius: 20,
    },
    mobileLearningSegmentItemActive: { backgroundColor: own.segment.ground },
    mobileLearningSegmentText: {
      fontSize: 16,
      lineHeight: 22,
      fontWeight: '400',
      color: colors.onSurfaceVariant,
    },
    mobileLearningSegmentTextActive: { fontWeight: '600', color: own.segment.text },

    booksGrid: { flex: 1 },
    booksGridRow: { gap: COURSE_PACKS_CARD_GAP },
  });
}

/**
 * Derived from the factory, so a style added or renamed there is known to the components at once,
 * and a wrong name fails type checking.
 */
export type CoursePacksStyles = ReturnType<typeof createCoursePacksStyles>;

export function useCoursePacksStyles(): CoursePacksStyles {
  const theme = useAppTheme();
  const own = useLibraryColors();
  // The sheet is kept as long as both objects stay the same by reference. Each component that
  // calls this hook has its own memo.
  return useMemo(() => createCoursePacksStyles(theme, own), [theme, own]);
}
