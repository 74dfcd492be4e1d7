/*
 * Builds the leaderboard's style sheet from the screen size, the theme and the ranking colours.
 * `useRankStyles` reads all three from their hooks and has `createStyles` make a new sheet when
 * one of them changes. It also returns `isMobile` and the background's gradient colours, which
 * components need outside the sheet. The memo belongs to the calling component, so each row, badge
 * and person holds a sheet of its own.
 */
import { useMemo } from 'react';
import { StyleSheet } from 'react-native';
import { useIsMobile } from '@/app/screen/useWindow';
import { ON_MAIN } from '@/app/theme/roles';
import { useAppTheme } from '@/app/theme/themes';
import { ROW_SHADOW, useRankColors } from './colors';

/**
 * Everything the sheet depends on. A further input must be added here and to the memo's
 * dependencies, or the sheet would go stale when it changes.
 */
type Look = { isMobile: boolean; isDark: boolean; colors: ReturnType<typeof useRankColors> };

function createStyles({ isMobile, isDark, colors }: Look) {
  // Picks the first number on mobile and the second elsewhere, so `either(54, 64)` is 54 on a
  // phone.
  const either = (narrow: number, wide: number) => (isMobile ? narrow : wide);
  // The base of the column header, the rows and the learner's own card. It is spread first, so
  // that later keys can override it, as the header does with a radius of 14.
  const row = {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: either(10, 16),
    borderWidth: 1,
    borderRadius: 16,
  } as const;
  // Fills a narrow screen, and stops at 1240 and centres itself on a wider one.
  const column = { width: '100%', maxWidth: 1240, alignSelf: 'center' } as const;
  // `headerRank` and `rank` must keep the same width and right margin, or the heading drifts away
  // from its column. `flexGrow` on the list lets short content fill the screen, which gives the
  // notice's automatic margins room to centre it. The avatar's radius of 19 is half of 38 and more
  // than half of 34, so the picture is round in both sizes. `minWidth: 0` lets long names shrink
  // instead of pushing the duration out, and tabular digits keep the durations aligned from row to
  // row.
  return StyleSheet.create({
    list: {
      ...column,
      flexGrow: 1,
      paddingTop: 16,
      paddingHorizontal: either(12, 20),
    },
    tabs: { flexDirection: 'row', flexWrap: 'wrap', gap: 12, marginBottom: 16 },
    tab: {
      alignItems: 'center',
      justifyContent: 'center',
      minWidth: either(68, 72),
      minHeight: 40,
      paddingHorizontal: 14,
      borderWidth: 1,
      borderRadius: 10,
      borderColor: colors.line,
      backgroundColor: colors.card,
      overflow: 'hidden',
    },
    tabText: { color: colors.quiet, fontSize: 14, lineHeight: 20 },
    activeTabText: { color: ON_MAIN, fontWeight: '700' },

    header: {
      ...row,
      minHeight: 40,
      marginBottom: 12,
      borderRadius: 14,
      borderColor: colors.line,
      backgroundColor: colors.band,
    },
    headerText: { color: colors.quiet, fontSize: 13, lineHeight: 18, fontWeight: '700' },
    headerRank: { width: either(54, 64), marginRight: 14, textAlign: 'center' },
    headerUser: { flex: 1 },
    headerDuration: { width: either(96, 132), textAlign: 'right' },

    row: {
      ...row,
      minHeight: either(72, 84),
      marginBottom: 12,
      borderColor: colors.line,
      backgroundColor: colors.card,
      shadowColor: ROW_SHADOW,
      shadowOffset: { width: 0, height: 4 },
      shadowOpacity: isDark ? 0 : 0.06,
      shadowRadius: 10,
    },
    selected: { borderColor: colors.own.line, backgroundColor: colors.own.ground },
    rank: { width: either(54, 64), marginRight: 14, alignItems: 'center' },
    chip: {
      alignSelf: 'stretch',
      borderRadius: 10,
      backgroundColor: colors.chip,
      color: colors.quiet,
      fontSize: 12,
      lineHeight: either(28, 30),
      fontWeight: '700',
      textAlign: 'center',
    },
    avatar: { width: either(34, 38), height: either(34, 38), borderRadius: 19 },
    person: { flex: 1, minWidth: 0, marginHorizontal: 10 },
    name: { color: colors.text, fontSize: either(14, 15), lineHeight: 21, fontWeight: '700' },
    subtitle: { color: colors.quiet, fontSize: 12, lineHeight: 15 },
    duration: {
      minWidth: either(102, 132), // the text grows longer from 100 hours on
      color: colors.text,
      fontSize: either(12, 14),
      lineHeight: 20,
      textAlign: 'right',
      fontVariant: ['tabular-nums'],
    },

    notice: {
      minHeight: either(180, 220),
      marginVertical: 'auto',
      padding: 24,
      borderWidth: 1,
      borderRadius: 16,
      borderColor: colors.line,
      backgroundColor: colors.card,
    },
    noticeIcon: {
      alignItems: 'center',
      justifyContent: 'center',
      width: 64,
      height: 64,
      borderRadius: 32,
      backgroundColor: colors.own.ground,
    },

    footer: {
      paddingVertical: 10,
      paddingHorizontal: either(12, 20),
      backgroundColor: colors.ground.middle,
    },
    ownCard: {
      ...row,
      ...column,
      minHeight: either(74, 82),
      borderColor: colors.own.line,
      backgroundColor: colors.own.ground,
    },
    ownText: { color: colors.own.text },
    ownChip: { backgroundColor: colors.card, color: colors.own.text },
    ownStanding: { minWidth: either(102, 132) },
    ownStatus: {
      color: colors.own.text,
      fontSize: either(13, 14),
      lineHeight: 20,
      fontWeight: '700',
      textAlign: 'right',
    },
    ownDuration: {
      color: colors.own.text,
      fontSize: 12,
      lineHeight: 18,
      textAlign: 'right',
      fontVariant: ['tabular-nums'],
    },
  });
}

export function useRankStyles() {
  const { dark: isDark } = useAppTheme();
  const isMobile = useIsMobile();
  const colors = useRankColors();
  // The sheet is kept for as long as `colors` is the same object; a new object with equal colours
  // would still rebuild it.
  const styles = useMemo(() => createStyles({ isMobile, isDark, colors }), [isMobile, isDark, colors]);
  const { top, middle, bottom } = colors.ground;
  // `as const` keeps the three colours, in order from top to bottom, as a tuple of fixed length
  // instead of a plain array of strings.
  return { styles, isMobile, ground: [top, middle, bottom] as const };
}
