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

/** From this width on, what belongs together stands side by side. */
const WIDE = 700;

/** A cover's title can be read from this height on. */
const LEAST_CARD_HEIGHT = 144;

/** Of a window's height, for a book on the shelf: what stands below it shall be seen too. */
const CARD_SHARE = 0.2;

/** How the start page is laid out in a window. Texts have the same size in all of them. */
export function homeFrame({ width, height }: WindowSize) {
  const padding = width < 380 ? 12 : isMobileWidth(width) ? 16 : isDesktopWidth(width) ? 32 : 24;
  const contentWidth = max(280, min(width - sidebarWidthIn(width), PAGE_MAX_CONTENT_WIDTH) - 2 * padding);
  const cardHeight = clamp(round(CARD_SHARE * height), LEAST_CARD_HEIGHT, BOOK_CARD_BASE_HEIGHT);
  return {
    /** The daily goal and recommendations, in place of the statistics that a large window has room for. */
    showsGoal: isMobileWidth(width) || height < 900,
    isWide: contentWidth >= WIDE,
    padding,
    contentWidth,
    cardHeight,
    cardWidth: round((cardHeight * BOOK_CARD_BASE_WIDTH) / BOOK_CARD_BASE_HEIGHT),
  };
}

export type HomeFrame = ReturnType<typeof homeFrame>;
