import { clamp } from '@/app/values/values';
import { STACK_DEFAULTS } from '../timing';

// Sizes of the cards in a window, and of the space around them.

export const WIDEST_STAGE = 1280;
/** In windows of at least this width (px), cards are scaled to fit the window. */
export const WIDE_STAGE_MIN_WIDTH = 640;

type Window = { width: number; height: number };

const stageScale = ({ width, height }: Window): number =>
  width < WIDE_STAGE_MIN_WIDTH ? 1 : Math.max(0.62, Math.min(1, width / 1320, height / 860));

const stageHeight = (height: number): number => clamp(Math.floor(height - 120), 420, 650);

/** Free space (px) below the cards, so that they hardly move when the on-screen keyboard opens. */
export const stageLift = (height: number): number =>
  Math.min(96, Math.max(0, Math.floor((height - stageHeight(height)) / 2) - 8));

/** Windows up to this width (px) are phones held upright. */
const UPRIGHT_MAX_WIDTH = 480;

/** Whether the buttons for a word fit below the cards. */
export const hasRoomForActions = ({ width, height }: Window): boolean =>
  height >= (width > UPRIGHT_MAX_WIDTH ? 300 : 600);

const CARD_HEIGHT = 350;
const HEIGHT_WITH_PICTURE = 480;
const COMFORTABLE_HEIGHT = 400;

/** `room` is the height that bars and keyboard leave. */
export const cardHeights = (room: number) => ({
  minHeight: Math.max(0, Math.min(CARD_HEIGHT, room - 8)),
  hasPicture: room >= HEIGHT_WITH_PICTURE,
  paddingTop: room >= COMFORTABLE_HEIGHT ? 80 : 52,
});

export function frontCardLayout(window: Window) {
  const scale = stageScale(window);
  const cardWidth = Math.min(window.width, WIDEST_STAGE) * 0.8 * scale;
  const buttonScale = Math.min(1, window.width / 390, scale);
  const button = Math.max(28, Math.round(34 * buttonScale));
  const stripInset = Math.max(18, Math.round(24 + button + 8));
  return {
    scale,
    button,
    buttonIcon: Math.max(17, Math.round(22 * buttonScale)),
    stripInset,
    stripWidth: Math.max(80, cardWidth - 2 * stripInset),
    pictureWidth: clamp(window.width * 0.48, 180, 320),
  };
}

const [MEANING, LEAST_MEANING] = [22, 16];

/** A long meaning gets smaller letters before it wraps. */
export function meaningSize(length: number, windowWidth: number): number {
  const room = (Math.min(windowWidth, WIDEST_STAGE) * 0.8 - 50) * 0.9;
  return clamp(Math.floor(room / Math.max(1, length)), LEAST_MEANING, MEANING);
}

const LEAST_CARD_SCALE = 0.55;

/** Scales down a card that is too high, as with a long phrase. */
export const cardScale = (room: number, cardHeight: number): number =>
  room > 0 && cardHeight > room ? Math.max(LEAST_CARD_SCALE, room / cardHeight) : 1;

/** A card behind `depth` others is moved up to be visible, by at most `freeAbove` px. */
export const cardAt = (depth: number, freeAbove: number) => ({
  width: `${80 * (STACK_DEFAULTS.widthFactor / 100) ** depth}%` as const,
  opacity: (STACK_DEFAULTS.opacityFactor / 100) ** depth,
  y: depth === 0 ? 0 : -Math.min(STACK_DEFAULTS.gapY * depth, Math.max(0, Math.floor(freeAbove))),
});
