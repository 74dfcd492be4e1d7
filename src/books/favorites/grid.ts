/*
 * Works out the favourites page's grid from the content and window widths. `favoriteGrid` picks
 * gaps and limits for the screen class, takes the padding off both sides and lets `fullestRow`
 * choose the columns, except in very narrow content, which gets two.
 */
import { isDesktopWidth, isMobileWidth } from '@/app/screen/screen';
import { clamp } from '@/app/values/values';
import { getShelfContentHorizontalPadding } from '@/dialogs/shelf';

// Computes how many books fit into a row, and how large they are drawn.

/** The size at which a book is drawn with a scale of 1. */
const CARD_WIDTH = 200;
const CARD_HEIGHT = 261;

const NARROW_WIDTH = 375;
const COMPACT_WIDTH = 680;

export type Grid = { columns: number; cardWidth: number; cardHeight: number; gap: number; rowGap: number };

export function favoriteGrid(contentWidth: number, windowWidth: number): Grid {
  // A phone-sized window counts as compact even if its content is 680 or wider.
  const isCompact = contentWidth < COMPACT_WIDTH || isMobileWidth(windowWidth);
  const isTablet = !isDesktopWidth(Math.min(contentWidth, windowWidth));
  const most = isCompact ? 4 : isTablet ? 5 : 8;
  const [gap, rowGap, least] = isCompact ? [12, 10, 146] : [15, 12, 160];
  const available = contentWidth - 2 * getShelfContentHorizontalPadding(contentWidth);
  const { columns, cardWidth } =
    contentWidth < NARROW_WIDTH
      ? { columns: 2, cardWidth: Math.max(52, Math.floor((Math.max(120, available) - gap) / 2)) }
      : fullestRow(Math.max(220, available), gap, least, most);
  return { columns, cardWidth, cardHeight: Math.round((cardWidth * CARD_HEIGHT) / CARD_WIDTH), gap, rowGap };
}

/**
 * Tries each column count and keeps the one leaving the least width unused. With width 700, gap
 * 15, least 160 and most 5, three cards of 200 leave 70, four of 163 leave 3, and five would be
 * too narrow, so four win.
 */
function fullestRow(width: number, gap: number, least: number, most: number) {
  let best = { columns: 1, cardWidth: 0, rest: Infinity };
  for (let columns = 1; columns <= most; columns += 1) {
    const raw = (width - gap * (columns - 1)) / columns;
    if (raw < least) continue;
    const cardWidth = Math.min(CARD_WIDTH, Math.floor(raw));
    const rest = width - (columns * cardWidth + gap * (columns - 1));
    if (rest < best.rest || (rest === best.rest && cardWidth > best.cardWidth)) best = { columns, cardWidth, rest };
  }
  return best;
}

/** The scale of the texts on a card. */
export const cardScale = ({ cardWidth }: Grid): number => clamp(cardWidth / CARD_WIDTH, 0.35, 1);
