import { Animated, Easing } from 'react-native';
import { isRecord } from '@/app/values/values';
import { useNativeDriver } from '@/platform/animation';

// Describes animations as data: target values and timing. `AnimatedView` plays them.

/** The values that can be animated, in the order in which they are applied to a view. */
export const CHANNELS = ['opacity', 'x', 'y', 'scale', 'rotate', 'rotateX', 'rotateY'] as const;
export type Channel = (typeof CHANNELS)[number];

export const REST: Readonly<Record<Channel, number>> = {
  opacity: 1,
  x: 0,
  y: 0,
  scale: 1,
  rotate: 0,
  rotateX: 0,
  rotateY: 0,
};

/** Points or degrees. The values of a list are reached one after the other, in equal times. */
type MotionValue = number | string | readonly (number | string)[];
export type MotionTarget = { readonly [Key in Channel]?: MotionValue };

type Timing = {
  /** Seconds. */
  duration?: number;
  delay?: number;
  /** Any other value counts as "easeOut". */
  ease?: 'linear' | 'easeIn' | 'easeOut' | 'easeInOut' | readonly number[];
  type?: 'spring' | 'tween';
  stiffness?: number;
  damping?: number;
  mass?: number;
  /** How many times the animation is repeated; Infinity for ever. */
  repeat?: number;
};

/** Timing for all values together, or for single ones: `{ duration: 1, x: { duration: 2 } }`. */
export type TransitionSpec = Timing & { readonly [Key in Channel]?: Timing };

const DEFAULT_SECONDS = 0.25;
const DEFAULT_SPRING = { stiffness: 120, damping: 18, mass: 1 };

function getTransitionForKey(transition: TransitionSpec | undefined, channel: Channel): Timing | undefined {
  const own = transition?.[channel];
  return isRecord(own) ? own : transition;
}

const toMs = (seconds: unknown): number => Math.max(0, Math.round((Number(seconds) || 0) * 1000));

function getTransitionTiming(transition: TransitionSpec | undefined, channel: Channel) {
  const own = getTransitionForKey(transition, channel);
  return {
    duration: toMs(own?.duration ?? transition?.duration ?? DEFAULT_SECONDS),
    delay: toMs(own?.delay ?? transition?.delay),
  };
}

const EASINGS = {
  linear: Easing.linear,
  easeIn: Easing.in(Easing.cubic),
  easeInOut: Easing.inOut(Easing.cubic),
  easeOut: Easing.out(Easing.cubic),
} as const;

export function getTransitionEasing(
  transition: TransitionSpec | undefined,
  channel: Channel,
): (part: number) => number {
  const ease = getTransitionForKey(transition, channel)?.ease;
  return typeof ease === 'string' && Object.hasOwn(EASINGS, ease) ? EASINGS[ease] : EASINGS.easeOut;
}

/** The value at the end of an animation: for a list, its last one. */
export function getAnimatedTarget(value: unknown, fallback: number): number {
  if (Array.isArray(value)) return getAnimatedTarget(value.at(-1), fallback);
  const number = typeof value === 'string' && !value.trim() ? NaN : Number(value ?? NaN);
  return Number.isFinite(number) ? number : fallback;
}

export function getTransitionRuns(transition: TransitionSpec | undefined, channel: Channel): number {
  const repeat = Number(getTransitionForKey(transition, channel)?.repeat ?? transition?.repeat ?? 0);
  return repeat > 0 ? Math.floor(repeat) + 1 : 1;
}

export type Step = { to: number; duration: number };

/** If `target` is a list, its values are reached one after the other, and a `spring` is ignored. */
export function getSteps(target: unknown, fallback: number, transition: TransitionSpec | undefined, channel: Channel) {
  const { duration, delay } = getTransitionTiming(transition, channel);
  if (Array.isArray(target)) {
    const stops: readonly unknown[] = target.length ? target : [fallback];
    const each = Math.max(1, Math.round(duration / stops.length));
    const steps = stops.map((stop): Step => ({ to: getAnimatedTarget(stop, fallback), duration: each }));
    return { steps, delay, spring: null };
  }
  const own = getTransitionForKey(transition, channel);
  const spring = own?.type === 'spring' && {
    stiffness: Number(own.stiffness) || DEFAULT_SPRING.stiffness,
    damping: Number(own.damping) || DEFAULT_SPRING.damping,
    mass: Number(own.mass) || DEFAULT_SPRING.mass,
  };
  return { steps: [{ to: getAnimatedTarget(target, fallback), duration }], delay, spring: spring || null };
}

function applyTransitionRepeat(
  animation: Animated.CompositeAnimation,
  transition: TransitionSpec | undefined,
  channel: Channel,
): Animated.CompositeAnimation {
  const runs = getTransitionRuns(transition, channel);
  return runs === 1 ? animation : Animated.loop(animation, { iterations: Number.isFinite(runs) ? runs : -1 });
}

/** Animates one value with React Native's `Animated`. The caller starts the animation. */
export function createNativeAnimation(
  value: Animated.Value,
  target: unknown,
  fallback: number,
  transition: TransitionSpec | undefined,
  channel: Channel,
): Animated.CompositeAnimation {
  const { steps, delay, spring } = getSteps(target, fallback, transition, channel);
  const easing = getTransitionEasing(transition, channel);
  if (spring) {
    const springing = Animated.spring(value, { toValue: steps[0]!.to, ...spring, useNativeDriver });
    const delayed = delay ? Animated.sequence([Animated.delay(delay), springing]) : springing;
    return applyTransitionRepeat(delayed, transition, channel);
  }
  const parts = steps.map(({ to, duration }, place) =>
    Animated.timing(value, { toValue: to, duration, easing, delay: place ? 0 : delay, useNativeDriver }),
  );
  return applyTransitionRepeat(parts.length > 1 ? Animated.sequence(parts) : parts[0]!, transition, channel);
}
