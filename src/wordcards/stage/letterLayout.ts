import { clamp } from '@/app/values/values';
import type { Sign } from '../letters';

// The sizes of letters, by word and window.

const CELL = 72;
const WIDEST_STAGE = 1280;
const WIDEST_PHONE = 640;
const WRAPPED_SCALE = 0.5;

/** The room for letters on the front card, and how small they may get. On a phone most words stand in one row. */
const cardIn = (windowWidth: number) =>
  windowWidth < WIDEST_PHONE
    ? { room: windowWidth * 0.8 - 32, leastScale: 0.4 }
    : { room: Math.min(windowWidth, WIDEST_STAGE) * 0.8 - 96, leastScale: WRAPPED_SCALE };

export type LetterLayout = {
  scale: number;
  perRow: number;
  width: number;
  height: number;
  fontSize: number;
  /** Letters are drawn so much above the middle: their bodies stand between the lines. */
  lift: number;
  margin: number;
  /** The width with both margins. */
  cell: number;
  caret: { height: number; bottom: number };
  badgeTop: number;
  /** Below a row, with mistyped letters and without. */
  gapWithErrors: number;
  gap: number;
  lines: readonly number[];
  dash: { length: number; gap: number };
};

export function letterLayout(count: number, windowWidth: number): LetterLayout {
  const { room, leastScale } = cardIn(windowWidth);
  const wraps = count > 0 && count * CELL * leastScale > room;
  const fitting = count === 0 || count * CELL <= room ? 1 : Math.max(leastScale, room / (count * CELL));
  const scale = wraps ? WRAPPED_SCALE : fitting;
  const scaled = (size: number) => Math.round(size * scale);
  const [width, height, margin] = [scaled(64), scaled(120), Math.max(2, scaled(4))];
  const cell = width + 2 * margin;
  return {
    scale,
    perRow: wraps ? Math.max(1, Math.floor(Math.max(cell, Math.floor(room * 0.9)) / cell)) : count,
    width,
    height,
    fontSize: scaled(58),
    lift: scaled(5),
    margin,
    cell,
    caret: { height: height * 0.66, bottom: Math.max(4, scaled(5)) + height * 0.17 },
    badgeTop: scale === 1 ? 108 : height + Math.max(8, scaled(10)),
    gapWithErrors: Math.max(30, scaled(52)),
    gap: Math.max(4, scaled(8)),
    lines: [0.12, 0.38, 0.64, 0.9].map((part) => Math.round(height * part)),
    dash: { length: Math.max(4, scaled(7)), gap: Math.max(3, scaled(5)) },
  };
}

/** A phrase goes on in the next row with a word of its own; only a word longer than a row is cut. */
export function rowsOf(signs: readonly Sign[], perRow: number): Sign[][] {
  const rows: Sign[][] = [];
  for (let from = 0; from < signs.length; from += rows.at(-1)!.length) {
    const row = signs.slice(from, from + perRow);
    const isLast = from + perRow >= signs.length;
    const lastSpace = row.findLastIndex(({ text }) => text === ' ');
    rows.push(isLast || lastSpace < 0 ? row : row.slice(0, lastSpace + 1));
  }
  return rows;
}

/** The cells of the strip above a word. */
export function stripLayout(count: number, maxWidth: number) {
  const wanted = count * 12 + (count - 1) * 4;
  const scale = wanted > 0 && maxWidth > 0 ? Math.min(1, maxWidth / wanted) : 1;
  const scaled = (size: number, least: number) => Math.max(least, Math.floor(size * scale));
  return { width: scaled(12, 5), height: scaled(16, 7), gap: scaled(4, 1) };
}

// ---- How much the letters of a word are blurred that is typed from memory

const MOST_BLUR = 14;
const DEFAULT_BLUR = 7;

export function clampBlurAmount(value: unknown, fallback = DEFAULT_BLUR): number {
  const level = value === null || value === '' ? NaN : Number(value);
  return Number.isFinite(level) ? clamp(level, 0, MOST_BLUR) : fallback;
}

export function getNativeLetterBlurModel(amount: unknown, scale = 1) {
  const blurValue = clampBlurAmount(amount);
  const blurRatio = blurValue / MOST_BLUR;
  if (blurValue <= 0) {
    return { blurValue, blurRatio, stdDeviation: 0, filterPadding: 0, opacity: 1, useSvgBlur: false };
  }
  const factor = Number.isFinite(scale) ? Math.max(0.35, scale) : 1;
  const stdDeviation = Math.max(0, (blurValue + 30 * blurRatio ** 2.2) * factor);
  return {
    blurValue,
    blurRatio,
    /** Of the Gaussian blur, and how far it reaches beyond the letter. */
    stdDeviation,
    filterPadding: Math.ceil(Math.max(10, 4.5 * stdDeviation)),
    opacity: Math.max(0.18, 0.78 - 0.6 * blurRatio ** 1.35),
    useSvgBlur: true,
  };
}
