import {
  type Channel,
  getAnimatedTarget,
  getSteps,
  getTransitionEasing,
  getTransitionRuns,
  REST,
  type TransitionSpec,
} from './transition';

/** The course of one animated value, such as `x`, computed in advance. */
export type Track = {
  /** Duration of one run, in ms. */
  length: number;
  /** How many times the animation runs; Infinity for ever. */
  runs: number;
  valueAt(ms: number): number;
};

type Spring = { stiffness: number; damping: number; mass: number };

/** A spring counts as being at rest when this share of its way is left: nobody sees the difference. */
const SETTLED = 0.001;
const LONGEST_SPRING_MS = 4000;

/** How far a spring has come after some seconds: 0 at its start, 1 at rest. */
function springAt({ stiffness, damping, mass }: Spring, seconds: number): number {
  const speed = Math.sqrt(stiffness / mass);
  const ratio = damping / (2 * Math.sqrt(stiffness * mass));
  if (ratio >= 1) return 1 - Math.exp(-speed * seconds) * (1 + speed * seconds);
  const swing = speed * Math.sqrt(1 - ratio * ratio);
  const fading = Math.exp(-ratio * speed * seconds);
  return 1 - fading * (Math.cos(swing * seconds) + ((ratio * speed) / swing) * Math.sin(swing * seconds));
}

function springLength({ stiffness, damping, mass }: Spring): number {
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
    const length = delay + springLength(spring);
    const valueAt = (ms: number) => {
      if (ms <= delay) return from;
      return ms >= length ? end : from + (end - from) * springAt(spring, (ms - delay) / 1000);
    };
    return { length, runs, valueAt };
  }
  const easing = getTransitionEasing(transition, channel);
  const length = delay + steps.reduce((sum, { duration }) => sum + duration, 0);
  const valueAt = (ms: number) => {
    let start = from;
    let left = ms - delay;
    if (left < 0) return from;
    for (const { to, duration } of steps) {
      if (left < duration) return start + (to - start) * easing(left / duration);
      left -= duration;
      start = to;
    }
    return end;
  };
  return { length, runs, valueAt };
}
