/*
 * Turns the target and timing of one channel into a function from elapsed time to value.
 * `createTrack` asks the transition helpers for steps, delay, runs and easing, and then builds
 * either a spring or a chain of eased steps. The result holds no running state: the mover asks it
 * for the value at whatever time it likes, and does the counting of repeated runs itself.
 */
import {
  type Channel,
  getAnimatedTarget,
  getSteps,
  getTransitionEasing,
  getTransitionRuns,
  REST,
  type TransitionSpec,
} from './transition';

/** One animated value over time, such as `x`. */
export type Track = {
  /**
   * The length of one run, including its delay. A repeated track therefore waits again in each
   * run.
   */
  durationMs: number;
  /** How many times the animation runs; Infinity for ever. */
  runs: number;
  /**
   * Takes the time within one run, from 0 to `durationMs`.
   */
  valueAt(ms: number): number;
};

type Spring = { stiffness: number; damping: number; mass: number };

/** A spring counts as being at rest when this share of its way is left. */
const SETTLED = 0.001;
const LONGEST_SPRING_MS = 4000;

/** The position of a damped spring: 0 at its start, 1 at rest. */
function springAt({ stiffness, damping, mass }: Spring, seconds: number): number {
  // `speed` is the spring's natural frequency and `ratio` its damping ratio. 120, 18 and 1 give
  // about 10.95 and 0.82. Below a ratio of 1 the result passes 1 for a while before it settles.
  const speed = Math.sqrt(stiffness / mass);
  const ratio = damping / (2 * Math.sqrt(stiffness * mass));
  // Stronger damping is treated as critical too. That keeps the root below from a negative number
  // and the division from a `swing` of 0.
  if (ratio >= 1) return 1 - Math.exp(-speed * seconds) * (1 + speed * seconds);
  const swing = speed * Math.sqrt(1 - ratio * ratio);
  const fading = Math.exp(-ratio * speed * seconds);
  return 1 - fading * (Math.cos(swing * seconds) + ((ratio * speed) / swing) * Math.sin(swing * seconds));
}

function springLength({ stiffness, damping, mass }: Spring): number {
  // The slower of the two rates sets the length. For 120, 18 and 1 it is 9, and 6.908 / 9 seconds
  // make 768 ms.
  const rate = Math.min(Math.sqrt(stiffness / mass), damping / (2 * mass));
  return Math.min(LONGEST_SPRING_MS, Math.ceil((-Math.log(SETTLED) / rate) * 1000));
}

export function createTrack(
  from: number,
  target: unknown,
  transition: TransitionSpec | undefined,
  channel: Channel,
): Track {
  const fallback = REST[channel];
  const { steps, delay, spring } = getSteps(target, fallback, transition, channel);
  const runs = getTransitionRuns(transition, channel);
  const end = getAnimatedTarget(target, fallback);
  if (spring) {
    const durationMs = delay + springLength(spring);
    const valueAt = (ms: number) => {
      if (ms <= delay) return from;
      // At its end the formula is still a small share short of the target, so the exact value is
      // returned from there on.
      return ms >= durationMs ? end : from + (end - from) * springAt(spring, (ms - delay) / 1000);
    };
    return { durationMs, runs, valueAt };
  }
  const easing = getTransitionEasing(transition, channel);
  const durationMs = delay + steps.reduce((sum, { duration }) => sum + duration, 0);
  const valueAt = (ms: number) => {
    // Walks through the steps, using up the time. From 0 by 10 to 30 in steps of 125 ms, 150 ms
    // leave 25 for the second step, which with linear easing gives 10 + 20 * 0.2 = 14.
    let start = from;
    let left = ms - delay;
    if (left < 0) return from;
    for (const { to, duration } of steps) {
      // Easing begins anew in each step. A step of 0 ms never gets here, so nothing is divided by
      // 0.
      if (left < duration) return start + (to - start) * easing(left / duration);
      left -= duration;
      start = to;
    }
    return end;
  };
  return { durationMs, runs, valueAt };
}
