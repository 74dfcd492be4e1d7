/**
 * Derives the guide's content width, card width and switch width from one given width.
 */
const NARROW_WIDTH = 760;
const FOUR_COLUMNS_WIDTH = 980;
const CARD_GAP = 14;

export function guideLayout(width: number) {
  const isNarrow = width < NARROW_WIDTH;
  const limit = Math.min(width - (isNarrow ? 24 : 48), 960);
  // At 1000 the limit is 952, and four cards with three gaps get floor((952 - 42) / 4) = 227 each.
  const columns = isNarrow ? 1 : width >= FOUR_COLUMNS_WIDTH ? 4 : 2;
  return {
    isNarrow,
    limit,
    cardWidth: columns === 1 ? ('100%' as const) : Math.floor((limit - CARD_GAP * (columns - 1)) / columns),
    switchWidth: isNarrow ? Math.min(380, Math.max(220, limit - 112)) : undefined,
  };
}
