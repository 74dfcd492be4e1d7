/*
 * Computes the grid of book cards from the window's shape. It starts with as many columns as the
 * narrowest card allows, drops columns until the cards are tall enough, and then derives the sizes
 * from the final number.
 */
import { useMemo } from 'react';
import { clamp } from '@/app/values/values';
import { COURSE_PACKS_CARD_GAP as GAP, type ResponsiveWindow } from '../shared/useResponsive';

const RATIO = 507 / 180;
const NARROWEST = 272;
const MOST_COLUMNS = 4;

const limits = {
  narrow: { widest: Infinity, lowest: 0, highest: 180, contentPadding: 16 },
  wide: { widest: 507, lowest: 142, highest: Infinity, contentPadding: 48 },
};

type WindowShape = Pick<ResponsiveWindow, 'width' | 'sidebarWidth' | 'isMobile' | 'isTablet'>;

/** How many book cards fit side by side in the window, and their size. */
export function coursePacksLayout({ width, sidebarWidth, isMobile, isTablet }: WindowShape) {
  const { widest, lowest, highest, contentPadding } = isMobile ? limits.narrow : limits.wide;
  // Padding counts on both sides: a wide window of 1280 with a sidebar of 200 leaves 1280 - 200 -
  // 96 = 984.
  const available = Math.max(0, width - sidebarWidth - 2 * contentPadding);

  const computeWidthByColumns = (columns: number) => (available - GAP * (columns - 1)) / columns;
  const cardWidthOf = (columns: number) => clamp(computeWidthByColumns(columns), NARROWEST, widest);
  const computeCardHeightByWidth = (cardWidth: number) => Math.min(cardWidth / RATIO, highest);
  const isTooSmall = (columns: number) =>
    computeWidthByColumns(columns) < NARROWEST || computeCardHeightByWidth(cardWidthOf(columns)) < lowest;

  let numColumns = clamp(Math.floor((available + GAP) / (NARROWEST + GAP)), 1, MOST_COLUMNS);
  // With 984 available and a gap of 12, three columns give cards 320 wide but only 113.6 high,
  // below 142; two give 486 by 172.5 and stay. One column is accepted whatever its size.
  while (numColumns > 1 && isTooSmall(numColumns)) numColumns -= 1;

  const cardWidth = cardWidthOf(numColumns);
  const cardHeight = Math.max(lowest, computeCardHeightByWidth(cardWidth));
  return {
    numColumns,
    cardWidth,
    cardHeight,
    cardAspectRatio: cardWidth / Math.max(1, cardHeight),
    contentPadding,
    gridContentWidth: Math.min(available, cardWidth * numColumns + GAP * (numColumns - 1)),
    searchInputWidth: isTablet ? 192 : 140,
  };
}

export const useCoursePacksLayout = (responsive: ResponsiveWindow) =>
  useMemo(() => coursePacksLayout(responsive), [responsive]);
