import { STRONGEST_BLUR } from '@/app/settings/bookSettingRules';
import { DEFAULT_BOOK_SETTINGS } from '@/app/settings/learnSettings';
import { clamp } from '@/app/values/values';
import type { Sign } from '../letters';
import { WIDE_STAGE_MIN_WIDTH, WIDEST_STAGE } from './cardLayout';

const WRAPPED_SCALE = 0.5;

/** Narrow windows have no margin between letters, so that 12 letters fit on one row. */
const cardIn = (windowWidth: number) =>
  windowWidth < WIDE_STAGE_MIN_WIDTH
    ? { room: (windowWidth - 24) * 0.8 - 32, margin: 0, leastScale: 0.3 }
    : { room: Math.min(windowWidth, WIDEST_STAGE) * 0.8 - 96, margin: 4, leastScale: WRAPPED_SCALE };

const WIDTH = 64;

export type LetterLayout = {
  letterScale: number;
  perRow: number;
  width: number;
  height: number;
  fontSize: number;
  /** How far a letter is moved up, so that it sits on the guide lines. */
  lift: number;
  margin: number;
  /** Width of a letter with the margins on both sides. */
  cell: number;
  caret: { height: number; bottom: number };
  badgeTop: number;
  /** The gap below a row, with room for mistyped letters. */
  gapWithErrors: number;
  gap: number;
  lines: readonly number[];
  dash: { length: number; gap: number };
};

export function letterLayout(signs: readonly Sign[], windowWidth: number): LetterLayout {
  const card = cardIn(windowWidth);
  const { margin: free, leastScale } = card;
  const room = Math.max(card.room, leastScale * (WIDTH + 2 * free)); // at least one letter, even in a window of width 0
  const fitting = (count: number) => room / (Math.max(1, count) * (WIDTH + 2 * free));
  const wraps = fitting(signs.length) < leastScale;
  const letterScale = wraps
    ? clamp(fitting(longestPart(signs, Math.floor(fitting(1) / leastScale))), leastScale, WRAPPED_SCALE)
    : Math.min(1, fitting(signs.length));
  const scaled = (size: number) => Math.round(size * letterScale);
  const [height, margin] = [scaled(120), free && Math.max(2, scaled(free))];
  const width = free ? scaled(WIDTH) : Math.floor(WIDTH * letterScale);
  const cell = width + 2 * margin;
  return {
    letterScale,
    perRow: wraps ? Math.floor((free ? room * 0.9 : room) / cell) : signs.length,
    width,
    height,
    fontSize: scaled(58),
    lift: scaled(5),
    margin,
    cell,
    caret: { height: height * 0.66, bottom: Math.max(4, scaled(5)) + height * 0.17 },
    badgeTop: letterScale === 1 ? 108 : height + Math.max(8, scaled(10)),
    gapWithErrors: Math.max(30, scaled(52)),
    gap: Math.max(4, scaled(8)),
    lines: [0.12, 0.38, 0.64, 0.9].map((part) => Math.round(height * part)),
    dash: { length: Math.max(4, scaled(7)), gap: Math.max(3, scaled(5)) },
  };
}

/** Counts the letters of the longest word. Words that are too long for a row are cut into equal parts first. */
const longestPart = (signs: readonly Sign[], perRow: number): number =>
  Math.max(
    ...signs
      .map(({ text }) => text)
      .join('')
      .split(' ')
      .map(({ length }) => Math.ceil(length / Math.ceil(length / perRow))),
  );

/** Splits a phrase into rows, between its words. Only a word too long for a row is cut. */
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

/** Sizes of the small cells above a word, one for each of its letters. */
export function stripLayout(count: number, maxWidth: number) {
  const wanted = count * 12 + (count - 1) * 4;
  const scale = wanted > 0 && maxWidth > 0 ? Math.min(1, maxWidth / wanted) : 1;
  const scaled = (size: number, least: number) => Math.max(least, Math.floor(size * scale));
  return { width: scaled(12, 5), height: scaled(16, 7), gap: scaled(4, 1) };
}

// ---- Blurring the letters of a word that is typed from memory

export function clampBlurAmount(value: unknown): number {
  const level = value === null || value === '' ? NaN : Number(value);
  return Number.isFinite(level) ? clamp(level, 0, STRONGEST_BLUR) : DEFAULT_BOOK_SETTINGS.wordLearnBlur;
}

export function getNativeLetterBlurModel(amount: unknown, scale = 1) {
  const blurValue = clampBlurAmount(amount);
  const blurRatio = blurValue / STRONGEST_BLUR;
  if (blurValue <= 0) {
    return { blurValue, blurRatio, stdDeviation: 0, filterPadding: 0, opacity: 1, useSvgBlur: false };
  }
  const factor = Number.isFinite(scale) ? Math.max(0.35, scale) : 1;
  const stdDeviation = Math.max(0, (blurValue + 30 * blurRatio ** 2.2) * factor);
  return {
    blurValue,
    blurRatio,
    /** Strength of the Gaussian blur. */
    stdDeviation,
    filterPadding: Math.ceil(Math.max(10, 4.5 * stdDeviation)),
    opacity: Math.max(0.18, 0.78 - 0.6 * blurRatio ** 1.35),
    useSvgBlur: true,
  };
}
