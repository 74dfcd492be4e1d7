import {
  isDesktopWidth,
  isMobileWidth,
  PAGE_MAX_CONTENT_WIDTH,
  sidebarWidthIn,
  type WindowSize,
} from '@/app/screen/screen';
import { clamp } from '@/app/values/values';
import { BOOK_CARD_BASE_HEIGHT, BOOK_CARD_BASE_WIDTH } from './homeConstants';

const { max, min, round } = Math;

/** From this content width on, the daily goal and the recommendations are side by side. */
const WIDE = 700;

/** Keeps the title on a book's card readable. */
const LEAST_CARD_HEIGHT = 144;

/** A book's share of the window's height, which leaves the panels below visible. */
const CARD_SHARE = 0.2;

/** Sizes and columns of the start page, depending on the window. */
export function homeFrame({ width, height }: WindowSize) {
  const padding = width < 380 ? 12 : isMobileWidth(width) ? 16 : isDesktopWidth(width) ? 32 : 24;
  const contentWidth = max(280, min(width - sidebarWidthIn(width), PAGE_MAX_CONTENT_WIDTH) - 2 * padding);
  const cardHeight = clamp(round(CARD_SHARE * height), LEAST_CARD_HEIGHT, BOOK_CARD_BASE_HEIGHT);
  return {
    /** Whether the daily goal and recommended books are shown; large windows show statistics instead. */
    showsGoal: isMobileWidth(width) || height < 900,
    isWide: contentWidth >= WIDE,
    padding,
    contentWidth,
    cardHeight,
    cardWidth: round((cardHeight * BOOK_CARD_BASE_WIDTH) / BOOK_CARD_BASE_HEIGHT),
  };
}

export type HomeFrame = ReturnType<typeof homeFrame>;
