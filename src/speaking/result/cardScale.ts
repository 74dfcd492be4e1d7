import type { WindowSize } from '@/app/screen/screen';
import { roundDecimal } from '@/text/rounding';

// The result card is designed 720 units wide, and scaled to its window.

export const CARD_WIDTH = 720;
const BASE_HEIGHTS = { wide: 524, compact: 774 };
const WINDOW_MARGIN = 24;
const ACTION_BAR = 24;

/** The card fills a window that is smaller than this (px), but leaves space around itself in a larger one. */
const LARGE_WINDOW = { width: 960, height: 720 };
const DESIGN_WINDOW = { width: 1285, height: 802 };

function getModalScale({ width, height }: WindowSize, baseHeight: number): number {
  const fit = Math.min(
    Math.max(0.1, (width - WINDOW_MARGIN) / CARD_WIDTH),
    Math.max(0.1, (height - WINDOW_MARGIN - ACTION_BAR) / baseHeight),
  );
  const isSmall = width < LARGE_WINDOW.width || height < LARGE_WINDOW.height;
  const scale = isSmall ? fit : Math.min(fit, width / DESIGN_WINDOW.width, height / DESIGN_WINDOW.height);
  return roundDecimal(scale, 4);
}

/** Text and buttons are never scaled below this, even when the card is. */
const LEAST_READABLE = 0.84;

export type CardScale = {
  /** Scale of the card's width. */
  width: number;
  /** Scale of the card's text and buttons. */
  content: number;
  /** One column instead of two, for phones held upright. */
  isCompact: boolean;
};

export function cardScaleOf(window: WindowSize): CardScale {
  const isCompact = window.width <= 900 && window.height / window.width >= 1.45;
  const width = getModalScale(window, isCompact ? BASE_HEIGHTS.compact : BASE_HEIGHTS.wide);
  return { width, content: Math.max(LEAST_READABLE, width), isCompact };
}

/** In px. */
const LEAST_FONT_SIZE = 12;

/** Scales a font size like the card, but never below the smallest readable size. */
export function scaledText(designed: number, scale: number): { fontSize: number; lineHeight: number } {
  const fontSize = Math.max(LEAST_FONT_SIZE, designed * scale);
  return { fontSize, lineHeight: Math.ceil(fontSize * 1.2) };
}
