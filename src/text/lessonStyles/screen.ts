import { StyleSheet } from 'react-native';
import { borderRadius, shape } from '@/app/theme/tokens';
import { centred, disc, lifted, palette, row } from './base';
import { sheetColors } from './colors';

export const screenStyles = StyleSheet.create({
  toolbar: {
    zIndex: 50,
    flexDirection: 'column',
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderBottomWidth: 1,
    borderBottomColor: palette.outlineVariant,
    backgroundColor: palette.surface,
    overflow: 'visible',
  },
  toolbarTopRow: { ...row, zIndex: 20, flexWrap: 'nowrap', justifyContent: 'space-between', gap: 12, width: '100%' },
  toolbarLeft: { ...row, flexShrink: 1, minWidth: 0, maxWidth: '78%', gap: 8 },
  backIconButton: { ...disc(32), flexShrink: 0 },
  courseTitleInline: { ...row, flexShrink: 1, minWidth: 0 },
  courseTitleBookText: { flexShrink: 1, color: palette.onSurface },
  courseTitleSeparator: { flexShrink: 0, color: palette.onSurfaceVariant },
  courseUnitTitleButton: { flexShrink: 1, minWidth: 0, justifyContent: 'center', minHeight: 32 },
  courseTitleText: { fontSize: 16, fontWeight: '400', lineHeight: 19.807, color: palette.onSurface },
  toolbarRightRail: { ...row, flexShrink: 0, justifyContent: 'flex-end' },

  toolbarIconBtn: { ...centred, padding: 8, borderRadius: borderRadius.sm },
  toolbarIconBtnActive: { backgroundColor: palette.primaryContainer },
  tooltipContainer: { position: 'relative', zIndex: 9999, overflow: 'visible' },

  progressSection: { zIndex: 0, width: '100%' },
  progressSectionEmbedded: { marginTop: 12 },
  progressInfo: { ...row, justifyContent: 'space-between', gap: 12 },
  progressLabel: { flexShrink: 1, fontSize: 12, color: palette.onSurfaceVariant },
  // All digits are equally wide, so that the clock doesn't wobble.
  progressTimeText: { fontSize: 12, fontWeight: '600', fontVariant: ['tabular-nums'], color: palette.primary },
  progressBarContainer: {
    width: '100%',
    height: 6,
    borderRadius: 3,
    backgroundColor: palette.outlineVariant,
    overflow: 'hidden',
  },
  progressBarFill: { height: '100%', borderRadius: 3, backgroundColor: palette.primary },

  sentenceProgressBarOuter: { width: '100%' },
  sentenceProgressBarTrack: {
    flexDirection: 'row',
    gap: 10,
    height: 4,
    borderRadius: borderRadius.full,
    backgroundColor: sheetColors.sentenceProgress.ground,
    overflow: 'hidden',
  },
  sentenceProgressBarSegment: {
    height: '100%',
    borderRadius: borderRadius.full,
    backgroundColor: sheetColors.sentenceProgress.ground,
    overflow: 'hidden',
  },
  sentenceProgressBarSegmentFilled: { backgroundColor: sheetColors.sentenceProgress.done },
  sentenceProgressLabelRow: { flexDirection: 'row', gap: 2 },
  sentenceProgressLabelCell: { alignItems: 'center' },

  copyFloatingStatsAnchor: { position: 'absolute', zIndex: 8 },
  copyStatsBadge: {
    ...row,
    ...lifted(3, 12, 0.08),
    gap: 12,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderWidth: 1,
    borderColor: palette.outlineVariant,
    borderRadius: shape.card,
    backgroundColor: palette.surface,
  },
  copyStatsBadgeDark: sheetColors.copyStatsDark,
  copyStatsBlock: { alignItems: 'center', minWidth: 68, gap: 4 },
  copyStatsLabel: {
    fontSize: 12,
    fontWeight: '700',
    lineHeight: 16,
    letterSpacing: 1.2,
    color: palette.onSurfaceVariant,
  },
  copyStatsValue: {
    fontSize: 18,
    fontWeight: '800',
    fontVariant: ['tabular-nums'],
    lineHeight: 20,
    color: palette.onSurface,
  },
  copyStatsUnit: { fontSize: 12, fontWeight: '600', lineHeight: 16, color: palette.onSurfaceVariant },
  copyStatsDivider: { alignSelf: 'stretch', width: 1, backgroundColor: palette.outlineVariant },
});
