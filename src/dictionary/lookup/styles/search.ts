import { ON_MAIN } from '@/app/theme/roles';
import { centred, type LookupPalette, row } from './palette';

/** Styles of the search on the dictionary page: heading, field, suggestions and notice. */
export const searchStyles = ({ wide, colors, ...look }: LookupPalette) =>
  ({
    screen: { flex: 1, backgroundColor: look.page },
    content: {
      width: '100%',
      maxWidth: 1280,
      alignSelf: 'center',
      gap: wide(28, 16),
      padding: wide(32, 12),
      paddingBottom: 48,
    },
    hero: { alignItems: 'center', gap: 6, paddingTop: wide(20, 8) },
    title: { fontSize: wide(34, 24), lineHeight: wide(44, 32), fontWeight: '800', color: look.text },
    subtitle: { fontSize: wide(16, 14), lineHeight: 24, color: colors.muted, textAlign: 'center' },

    searchArea: { width: '100%', maxWidth: 820, alignSelf: 'center' },
    searchShell: {
      ...row,
      gap: wide(10, 6), // the smallest phones have just enough room for the placeholder
      width: '100%',
      maxWidth: 820,
      minHeight: wide(72, 58),
      paddingLeft: wide(24, 12),
      paddingRight: wide(10, 7),
      borderWidth: 1,
      borderRadius: 999,
      borderColor: look.line,
      backgroundColor: look.card,
      boxShadow: look.shadow,
    },
    searchInput: {
      position: 'absolute',
      top: 0,
      left: 0,
      width: '100%',
      height: '100%',
      padding: 0,
      fontSize: wide(18, 16),
      color: look.text,
      outlineStyle: 'solid',
      outlineWidth: 0,
    },
    searchButton: {
      ...centred,
      width: wide(112, 62),
      height: wide(52, 44),
      borderRadius: 999,
      backgroundColor: colors.brand,
    },
    searchButtonText: { fontSize: wide(17, 15), fontWeight: '700', color: ON_MAIN },

    suggestionPanel: {
      position: 'absolute',
      zIndex: 20,
      marginTop: 8,
      maxHeight: wide(404, 356),
      borderWidth: 1,
      borderRadius: 20,
      borderColor: look.line,
      backgroundColor: look.card,
      boxShadow: look.raised,
      overflow: 'hidden',
    },
    suggestionRow: { ...row, minHeight: 44, paddingHorizontal: wide(24, 18) },
    suggestionWord: { fontSize: 16, lineHeight: 24, color: look.text },

    lookupNotice: {
      width: '100%',
      maxWidth: 820,
      marginTop: 10,
      paddingHorizontal: 16,
      paddingVertical: 10,
      borderRadius: 12,
      backgroundColor: look.red.bg,
    },
    lookupNoticeText: { fontSize: 14, lineHeight: 22, color: look.red.text },

    panel: {
      gap: 14,
      padding: wide(24, 12),
      borderWidth: 1,
      borderRadius: 20,
      borderColor: look.line,
      backgroundColor: look.card,
      boxShadow: look.shadow,
    },
    recommendPanel: { gap: 18 },
    panelHeader: { ...row, justifyContent: 'space-between', gap: 12, minHeight: 36 },
    panelTitle: { fontSize: wide(20, 17), lineHeight: 28, fontWeight: '700', color: look.text },
    panelActions: { ...row, gap: 6 },
    iconButton: { ...centred, width: 36, height: 36, borderRadius: 18 },
    iconButtonDisabled: { opacity: 0.6 },
  }) as const;
