/*
 * Styles the recent words: the chips, their editing state, the note for an empty list and the
 * dialog that confirms a deletion. The chips lie on one line that is clipped at its edge, and
 * `recentListExpanded` lets them wrap instead. It changes only `flexWrap`, so it has to be applied
 * after `recentList`.
 */
import { ON_MAIN } from '@/app/theme/roles';
import { CONFIRM_VEIL } from './colors';
import { centred, type LookupPalette, row } from './palette';

/**
 * In wide windows the gap of 16, the least width of 92 and the padding of 2 × 20 are the numbers
 * with which `fitRecentWords` estimates chips, so change them together. Chips don't shrink, as a
 * squeezed chip would no longer match its estimate. The transparent border keeps a chip's size the
 * same when it gets a visible one. `recentChipSelected` must follow `recentChipEditable`, since
 * both set the border's colour.
 */
export const recentStyles = ({ wide, colors, ...look }: LookupPalette) =>
  ({
    recentEditButton: { ...centred, minHeight: 36, paddingHorizontal: 10 },
    recentEditText: { fontSize: 14, fontWeight: '600', color: colors.brandText },
    recentEditHint: { fontSize: 13, lineHeight: 20, color: colors.muted },

    recentListClip: { overflow: 'hidden' },
    recentList: { flexDirection: 'row', flexWrap: 'nowrap', gap: wide(16, 10) },
    recentListExpanded: { flexWrap: 'wrap' },
    recentChip: {
      ...row,
      justifyContent: 'center',
      flexShrink: 0,
      gap: 6,
      minWidth: wide(92, 78),
      maxWidth: '100%',
      height: wide(42, 38),
      paddingHorizontal: wide(20, 16),
      borderWidth: 1,
      borderRadius: 999,
      borderColor: 'transparent',
      backgroundColor: look.quiet,
    },
    recentChipEditable: { borderColor: look.line },
    recentChipSelected: { borderColor: colors.brandText, backgroundColor: look.soft },
    recentChipText: { flexShrink: 1, fontSize: 15, lineHeight: 22, color: look.softText },
    recentMoreButton: { ...row, alignSelf: 'flex-end', gap: 2, minHeight: 32 },
    recentMoreText: { fontSize: 14, color: colors.iconMuted },

    recentEmpty: { ...row, gap: 14, paddingVertical: 8 },
    recentEmptyIcon: { ...centred, width: 48, height: 48, borderRadius: 24, backgroundColor: look.soft },
    recentEmptyCopy: { flex: 1, gap: 2 },
    recentEmptyTitle: { fontSize: 15, lineHeight: 22, fontWeight: '600', color: look.text },
    recentEmptyText: { fontSize: 13, lineHeight: 20, color: colors.muted },

    recentConfirmBackdrop: { backgroundColor: CONFIRM_VEIL },
    recentConfirmCard: { maxWidth: 340, alignItems: 'center', gap: 10, padding: 24, backgroundColor: look.card },
    recentConfirmIcon: { ...centred, width: 52, height: 52, borderRadius: 26, backgroundColor: look.red.bg },
    recentConfirmTitle: { fontSize: 18, lineHeight: 26, fontWeight: '700', textAlign: 'center', color: look.text },
    recentConfirmMessage: { fontSize: 14, lineHeight: 22, textAlign: 'center', color: colors.muted },
    recentConfirmActions: { flexDirection: 'row', gap: 12, width: '100%', marginTop: 8 },
    recentConfirmCancel: { ...centred, flex: 1, height: 44, borderRadius: 12, backgroundColor: look.quiet },
    recentConfirmCancelText: { fontSize: 15, fontWeight: '600', color: look.softText },
    recentConfirmDelete: { ...centred, flex: 1, height: 44, borderRadius: 12, backgroundColor: colors.danger },
    recentConfirmDeleteText: { fontSize: 15, fontWeight: '600', color: ON_MAIN },
  }) as const;
