import type { MotionTarget, TransitionSpec } from '../motion/transition';
import type { IntroPhase } from '../practice';
import { clamp } from '@/app/values/values';
import { STACK_DEFAULTS } from '../timing';

// The lesson's words as a fan of cards.

export const DECK_CARD = { width: 192, height: 288 } as const;
const SPACINGS = [50, 40, 30, 25, 20, 15] as const;
const CLOSEST = 15;

/** From the line above the cards to their lower edge, and how much more of it stands above their middle. */
const DECK_HEIGHT = 364;
export const DECK_SHIFT = 38;
/** What the bar above the deck and the button below it take. */
const HEIGHT_AROUND = 158;

/** A phone on its side shows a smaller deck. */
export const deckScale = (windowHeight: number): number => clamp((windowHeight - HEIGHT_AROUND) / DECK_HEIGHT, 0.3, 1);

/** How far away cards come from, and go to. */
const FLIGHT = 1500;

export type DeckCard = { word: string; x: number };

/** From left to right; the first word stands rightmost, on top. A narrow window shows fewer. */
export function fanOf(words: readonly string[], windowWidth: number): DeckCard[] {
  const room = windowWidth - 2 * Math.round(windowWidth * 0.04) - DECK_CARD.width;
  const spacing = SPACINGS.find((one) => (words.length - 1) * one <= room);
  const shown = spacing ? words : words.slice(0, Math.max(1, Math.floor(room / CLOSEST) + 1));
  return shown
    .toReversed()
    .map((word, place) => ({ word, x: (place - (shown.length - 1) / 2) * (spacing ?? CLOSEST) }));
}

/** The cards fly one after the other: each takes this share of the whole time. */
const SHARE_OF_CARD = 0.6;

type Flight = { x: number; place: number; count: number; phase: IntroPhase; isPicked: boolean; isOtherPicked: boolean };

export const comesFrom = (x: number): MotionTarget => ({ x: x - FLIGHT, rotateX: 180, rotateY: 180, opacity: 0 });

export function poseInDeck({ x, phase, isPicked, isOtherPicked }: Flight): MotionTarget {
  if (phase === 'out') {
    return { x: x + FLIGHT, y: 0, rotate: 0, rotateX: -180, rotateY: -60, opacity: 0, scale: 1 };
  }
  if (isPicked) return { x: 0, y: 0, rotate: 0, rotateX: 0, rotateY: 0, opacity: 1, scale: 1.04 };
  const fan = { x, y: 0, rotate: 0, rotateX: 0, rotateY: 60 };
  return isOtherPicked ? { ...fan, opacity: 0, scale: 0.98 } : { ...fan, opacity: 1, scale: 1 };
}

/** The leftmost card comes first, the rightmost goes first. */
export function timeInDeck({ place, count, phase }: Flight): TransitionSpec {
  const next = (total: number) => (total * (1 - SHARE_OF_CARD)) / Math.max(1, count - 1);
  const { introInDuration, introOutDuration } = STACK_DEFAULTS;
  if (phase === 'in') return { duration: introInDuration * SHARE_OF_CARD, delay: place * next(introInDuration) };
  if (phase === 'out') {
    return { duration: introOutDuration * SHARE_OF_CARD, delay: (count - 1 - place) * next(introOutDuration) };
  }
  return { duration: 0.4 };
}
