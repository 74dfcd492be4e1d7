import { StyleSheet } from 'react-native';
import { borderRadius, neutral, shape } from '@/app/theme/tokens';
import { centred, disc, lifted, palette, row } from './base';
import { sheetColors } from './colors';

// Styles of the dialogs that open over a lesson, such as the one to pause it and the editor of shortcut keys.

/** Covers the window with a colour, and centres a dialog in it. */
const overlay = (backgroundColor: string) => ({ ...centred, flex: 1, backgroundColor }) as const;

/** A button that shares its row with others. */
const sharedButton = { ...centred, flex: 1, minHeight: 48, borderRadius: shape.button } as const;

const iconButton = disc(32);

export const dialogStyles = StyleSheet.create({
  modalOverlay: { ...overlay(palette.modalOverlay), padding: 20 },
  // As wide as a phone allows, never wider than 420.
  modalContent: {
    ...lifted(12, 24),
    width: '100%',
    maxWidth: 420,
    padding: 28,
    borderRadius: shape.modal,
    backgroundColor: neutral.white,
  },
  modalTitle: { fontSize: 24, fontWeight: 'bold', textAlign: 'center', color: palette.onSurface },
  modalSubtitle: {
    marginTop: 10,
    marginBottom: 24,
    fontSize: 15,
    lineHeight: 22,
    textAlign: 'center',
    color: palette.onSurfaceVariant,
  },
  modalButtons: { flexDirection: 'row', gap: 16 },
  otherButton: { ...sharedButton, borderWidth: 1, borderColor: palette.outline, backgroundColor: neutral.white },
  otherButtonText: { fontSize: 16, fontWeight: '600', color: palette.onSurfaceVariant },
  mainButton: { ...sharedButton, alignItems: 'stretch', overflow: 'hidden' },
  mainButtonInner: { ...centred, flex: 1 },
  mainButtonText: { fontSize: 16, fontWeight: 'bold', color: palette.onPrimary },

  pauseOverlay: overlay(palette.pauseOverlay),
  pauseContainerRef: centred,
  pauseResumeCircleBtn: { ...disc(96), ...lifted(16, 24, 0.4), shadowColor: palette.primary, overflow: 'hidden' },
  pauseResumeCircleGradient: { ...centred, width: '100%', height: '100%' },
  pauseResumeTitleRef: { marginTop: 20, fontSize: 22, fontWeight: '700', lineHeight: 28, color: neutral.white },
  pauseExitBtnRef: { ...centred, minHeight: 44, marginTop: 12, paddingHorizontal: 20 },
  pauseExitBtnTextRef: { fontSize: 14, lineHeight: 20, color: sheetColors.exit },
  contentPanelHeader: { ...centred, minHeight: 64, paddingHorizontal: 56, paddingVertical: 16 },
  contentPanelTitle: { fontSize: 20, fontWeight: 'bold', textAlign: 'center', color: palette.onSurface },
  contentPanelCloseBtn: { ...iconButton, position: 'absolute', top: 16, right: 16 },
  filterTabsContainer: { ...row, flexWrap: 'wrap', gap: 8, paddingHorizontal: 16, paddingBottom: 12 },
  filterTab: {
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderWidth: 1,
    borderColor: palette.outlineVariant,
    borderRadius: borderRadius.full,
    backgroundColor: palette.surfaceVariant,
  },
  filterTabText: { fontSize: 14, color: palette.onSurfaceVariant },
  wordListScroll: { flex: 1, paddingHorizontal: 16 },
  wordCard: {
    ...row,
    gap: 12,
    minHeight: 64,
    marginBottom: 8,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderWidth: 1,
    borderColor: 'transparent',
    borderRadius: shape.button,
    backgroundColor: palette.primaryContainer,
  },
  wordCardLeft: { alignItems: 'center', minWidth: 28 },
  wordCardIndex: { fontSize: 16, fontWeight: 'bold', fontVariant: ['tabular-nums'], color: palette.primary },
  wordCardInfo: { flex: 1, minWidth: 0 },
  wordCardEnglish: { fontSize: 17, fontWeight: 'bold', color: palette.onSurface },
  wordCardChineseRow: { ...row, flexWrap: 'wrap', columnGap: 8, rowGap: 4, marginTop: 2 },
  wordCardChinese: { flexShrink: 1, fontSize: 15, color: palette.onSurfaceVariant },
  wordCardSoundBtn: { ...disc(36), flexShrink: 0 },
  statusBadge: {
    flexShrink: 0,
    paddingHorizontal: 8,
    paddingVertical: 2,
    borderRadius: borderRadius.full,
    backgroundColor: palette.outlineVariant,
  },
  statusCurrentText: { fontWeight: '600', color: palette.primary },

  toolPanelOverlay: {
    flex: 1,
    alignItems: 'flex-end',
    justifyContent: 'flex-start',
    paddingTop: 60,
    backgroundColor: palette.toolPanelOverlay,
  },
  toolPanelArrow: {
    position: 'absolute',
    top: -8,
    right: 16,
    width: 0,
    height: 0,
    borderRightWidth: 8,
    borderBottomWidth: 8,
    borderLeftWidth: 8,
    borderRightColor: 'transparent',
    borderBottomColor: palette.surface,
    borderLeftColor: 'transparent',
  },
  soundPanelContainer: {
    ...lifted(16, 24),
    width: 280,
    borderRadius: shape.card,
    backgroundColor: neutral.white,
    overflow: 'hidden',
  },
  soundPanelHeader: { ...row, gap: 8, paddingHorizontal: 16, paddingVertical: 12 },
  soundPanelTitle: { fontSize: 14, fontWeight: '700', color: palette.onPrimary },
  soundPanelContent: { padding: 16, gap: 16 },
  soundPanelItem: { ...row, justifyContent: 'space-between', gap: 12 },
  soundPanelItemLeft: { ...row, flexShrink: 1, gap: 12 },
  soundPanelItemIcon: { ...centred, width: 36, height: 36, borderRadius: 10 },
  soundPanelItemTitle: { fontSize: 14, fontWeight: '600', color: palette.onSurface },
  soundPanelItemDesc: { marginTop: 2, fontSize: 12, color: palette.onSurfaceVariant },
  switchTrack: { width: 44, height: 24, padding: 2, borderRadius: 12, backgroundColor: palette.outlineVariant },
  switchTrackActive: { backgroundColor: palette.primary },
  switchThumb: { ...lifted(3, 4, 0.2), width: 20, height: 20, borderRadius: 10, backgroundColor: palette.surface },
  switchThumbActive: { alignSelf: 'flex-end' },
});
