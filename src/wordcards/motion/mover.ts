import type { PlayFrames, PlayingFrames, ViewFrame } from '@/platform/viewFrames';
import { createTrack, type Track } from './track';
import { type Channel, CHANNELS, getAnimatedTarget, type MotionTarget, REST, type TransitionSpec } from './transition';

// Animates a view in browsers, with keyframes computed in advance. Each value, such as `x`, has its own timing. A new
// animation starts from where the view is.

const FRAME_MS = 16;
/** The most keyframes of one animation. In a long animation, they are further apart than `FRAME_MS`. */
const MOST_FRAMES = 120;

type Pose = Record<Channel, number>;

export const poseOf = (target: MotionTarget | undefined): Pose =>
  Object.fromEntries(CHANNELS.map((channel) => [channel, getAnimatedTarget(target?.[channel], REST[channel])])) as Pose;

/** The distance (px) from which turning cards are seen, as in CSS `perspective`. */
export const PERSPECTIVE = 4000;

const frameOf = ({ opacity, x, y, scale, rotate, rotateX, rotateY }: Pose): ViewFrame => ({
  opacity,
  transform:
    `perspective(${PERSPECTIVE}px) translateX(${x}px) translateY(${y}px) scale(${scale}) ` +
    `rotate(${rotate}deg) rotateX(${rotateX}deg) rotateY(${rotateY}deg)`,
});

/** The value that an animation has reached after `ms` milliseconds, repetitions included. */
function valueAfter({ length, runs, valueAt }: Track, ms: number): number {
  const isOver = ms >= length * runs || !length;
  return valueAt(isOver ? length : ms % length);
}

export function createMover(initial: MotionTarget | undefined, play: PlayFrames, now = () => performance.now()) {
  const rest = poseOf(initial);
  const ways = new Map<Channel, { track: Track; startedAt: number }>();
  let playing: PlayingFrames | undefined;

  function poseAt(time: number): Pose {
    const pose = { ...rest };
    for (const [channel, { track, startedAt }] of ways) pose[channel] = valueAfter(track, time - startedAt);
    return pose;
  }

  return {
    move(view: unknown, target: MotionTarget, transition: TransitionSpec | undefined, onEnd: () => void): void {
      const time = now();
      const pose = poseAt(time);
      for (const channel of CHANNELS) {
        if (target[channel] === undefined) continue;
        ways.set(channel, { track: createTrack(pose[channel], target[channel], transition, channel), startedAt: time });
      }
      const loop = [...ways.values()].find(({ track }) => track.runs === Infinity);
      const left = [...ways.values()].map(({ track, startedAt }) => startedAt + track.length * track.runs - time);
      const durationMs = loop ? loop.track.length : Math.max(0, ...left);
      const count = Math.min(MOST_FRAMES, Math.max(1, Math.ceil(durationMs / FRAME_MS)));
      const frames = Array.from({ length: count + 1 }, (_, place) => {
        // The last frame of a loop is taken just before the loop's end, because at the end the loop has begun again.
        const isLast = place === count && loop;
        return frameOf(poseAt(time + (durationMs * place) / count - (isLast ? 0.01 : 0)));
      });
      const before = playing;
      playing = play(view, frames, { durationMs, runs: loop ? Infinity : 1, onEnd });
      before?.stop();
    },
    stop(): void {
      playing?.stop();
      playing = undefined;
    },
  };
}
