import type { MotionTarget, TransitionSpec } from '../motion/transition';
import type { IntroPhase } from '../practice';
import { clamp } from '@/app/values/values';
import { STACK_DEFAULTS } from '../timing';

// Positions and animations of the deck: the lesson's words, fanned out as cards before a practice.

export const DECK_CARD = { width: 192, height: 288 } as const;
const SPACINGS = [50, 40, 30, 25, 20, 15] as const;
const CLOSEST = 15;

/** Height of the deck with the text above. `DECK_SHIFT` centres the two together. */
const DECK_HEIGHT = 364;
export const DECK_SHIFT = 38;
/** Height of the bar above the deck and the start button below it, together. */
const HEIGHT_AROUND = 158;

export const deckScale = (windowHeight: number): number => clamp((windowHeight - HEIGHT_AROUND) / DECK_HEIGHT, 0.3, 1);

const FLIGHT_DISTANCE_PX = 1500;

export type DeckCard = { word: string; x: number };

/** Returns the first word last, since its card is at the right and on top. */
export function fanOf(words: readonly string[], windowWidth: number): DeckCard[] {
  const room = windowWidth - 2 * Math.round(windowWidth * 0.04) - DECK_CARD.width;
  const spacing = SPACINGS.find((one) => (words.length - 1) * one <= room);
  const shown = spacing ? words : words.slice(0, Math.max(1, Math.floor(room / CLOSEST) + 1));
  return shown
    .toReversed()
    .map((word, place) => ({ word, x: (place - (shown.length - 1) / 2) * (spacing ?? CLOSEST) }));
}

/** Cards start one after the other. Each flight takes this share of the whole animation. */
const SHARE_OF_CARD = 0.6;

type Flight = { x: number; place: number; count: number; phase: IntroPhase; isPicked: boolean; isOtherPicked: boolean };

export const comesFrom = (x: number): MotionTarget => ({
  x: x - FLIGHT_DISTANCE_PX,
  rotateX: 180,
  rotateY: 180,
  opacity: 0,
});

export function poseInDeck({ x, phase, isPicked, isOtherPicked }: Flight): MotionTarget {
  if (phase === 'out') {
    return { x: x + FLIGHT_DISTANCE_PX, y: 0, rotate: 0, rotateX: -180, rotateY: -60, opacity: 0, scale: 1 };
  }
  if (isPicked) return { x: 0, y: 0, rotate: 0, rotateX: 0, rotateY: 0, opacity: 1, scale: 1.04 };
  const fan = { x, y: 0, rotate: 0, rotateX: 0, rotateY: 60 };
  return isOtherPicked ? { ...fan, opacity: 0, scale: 0.98 } : { ...fan, opacity: 1, scale: 1 };
}

export function timeInDeck({ place, count, phase }: Flight): TransitionSpec {
  const next = (total: number) => (total * (1 - SHARE_OF_CARD)) / Math.max(1, count - 1);
  const { introInDuration, introOutDuration } = STACK_DEFAULTS;
  if (phase === 'in') return { duration: introInDuration * SHARE_OF_CARD, delay: place * next(introInDuration) };
  if (phase === 'out') {
    return { duration: introOutDuration * SHARE_OF_CARD, delay: (count - 1 - place) * next(introOutDuration) };
  }
  return { duration: 0.4 };
}
