/*
 * Styles the recommended words: the refresh button, the rows of cards, and each card's picture,
 * star and texts. Sizes switch between wide windows and phones through `wide`, and colours come
 * from the palette.
 */
import { STAR } from './colors';
import { centred, type LookupPalette, row } from './palette';

/**
 * Width over height: a picture 155 wide is 100 high.
 */
export const PICTURE_RATIO = 1.55;

/**
 * Cards neither grow nor shrink, so they keep the width worked out for them. The row's gap is 20
 * or, on phones, 12, and `pickGridFor` must be given the same one, or the cards won't fill the
 * row.
 */
export const pickStyles = ({ wide, colors, ...look }: LookupPalette) =>
  ({
    refreshButton: { ...row, gap: 6, minHeight: 36, paddingHorizontal: 6 },
    refreshText: { fontSize: 14, color: colors.iconMuted },
    loadingWrap: { ...centred, height: 210 },
    cardGrid: { gap: wide(20, 12) },
    recommendationRow: { flexDirection: 'row', gap: wide(20, 12) },
    recommendationGridCard: { flexGrow: 0, flexShrink: 0 },
    wordCard: {
      minHeight: wide(268, 226),
      gap: 4,
      padding: 10,
      borderWidth: 1,
      borderRadius: 16,
      borderColor: look.line,
      backgroundColor: look.card,
    },
    wordCardPressed: { transform: [{ translateY: -1 }] },
    imageWrap: {
      ...centred,
      aspectRatio: PICTURE_RATIO,
      marginBottom: 8,
      borderRadius: 10,
      backgroundColor: look.soft,
      overflow: 'hidden',
    },
    /** The first letter of a word that has no picture. */
    imageFallback: { fontSize: 40, lineHeight: 48, fontWeight: '800', color: colors.brandText },
    favoriteIcon: {
      ...centred,
      position: 'absolute',
      top: 8,
      right: 8,
      width: 28,
      height: 28,
      borderRadius: 14,
      backgroundColor: STAR.ground,
    },
    wordText: { fontSize: wide(19, 17), lineHeight: 26, fontWeight: '700', color: look.text },
    phoneticText: { fontSize: 13, lineHeight: 20, color: colors.muted },
    definitionText: { fontSize: 14, lineHeight: 22, color: look.softText },
  }) as const;
