/*
 * Turns moves into lists of keyframes and passes them to the `play` function. For each channel it
 * keeps the latest track and the time at which that began, so the pose at any moment can be
 * computed without asking the view. A move reads the current pose, replaces the tracks of the
 * channels in its target, and samples all tracks again into one new animation. Channels outside
 * the target go on along their old tracks within it.
 */
import type { PlayFrames, PlayingFrames, ViewFrame } from '@/platform/viewFrames';
import { createTrack, type Track } from './track';
import { type Channel, CHANNELS, getAnimatedTarget, type MotionTarget, REST, type TransitionSpec } from './transition';

// Animates a view in browsers, with keyframes computed in advance. A new animation starts where the view is.

const FRAME_MS = 16;
/** Computes at most this many keyframes, so that long animations start without a delay, too. */
const MOST_FRAMES = 120;

type Pose = Record<Channel, number>;

/**
 * Fills in every channel, so no later step meets a missing value: `{ x: [0, 40] }` gives x 40, the
 * end of the list, with opacity and scale at 1 and the rest at 0.
 */
export const poseOf = (target: MotionTarget | undefined): Pose =>
  Object.fromEntries(CHANNELS.map((channel) => [channel, getAnimatedTarget(target?.[channel], REST[channel])])) as Pose;

/** In px, as in CSS `perspective`. */
export const PERSPECTIVE = 4000;

const frameOf = ({ opacity, x, y, scale, rotate, rotateX, rotateY }: Pose): ViewFrame => ({
  opacity,
  transform:
    `perspective(${PERSPECTIVE}px) translateX(${x}px) translateY(${y}px) scale(${scale}) ` +
    `rotate(${rotate}deg) rotateX(${rotateX}deg) rotateY(${rotateY}deg)`,
});

/**
 * With 3 runs of 200 ms, 450 ms falls 50 ms into the third run, and from 600 ms on the end value
 * holds. A track without duration counts as over, since a remainder by 0 would be NaN.
 */
function valueAfter({ durationMs, runs, valueAt }: Track, ms: number): number {
  const isOver = ms >= durationMs * runs || !durationMs;
  return valueAt(isOver ? durationMs : ms % durationMs);
}

export function createMover(initial: MotionTarget | undefined, play: PlayFrames, now = () => performance.now()) {
  const rest = poseOf(initial);
  // Tracks stay here after they end, because their end value is where the channel rests from then
  // on.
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
      // Taken before any track is replaced, so each new track starts from where its channel is
      // now.
      const pose = poseAt(time);
      for (const channel of CHANNELS) {
        if (target[channel] === undefined) continue;
        ways.set(channel, { track: createTrack(pose[channel], target[channel], transition, channel), startedAt: time });
      }
      const loop = [...ways.values()].find(({ track }) => track.runs === Infinity);
      // Negative for tracks that ended earlier, hence the 0 in the maximum below.
      const left = [...ways.values()].map(({ track, startedAt }) => startedAt + track.durationMs * track.runs - time);
      const durationMs = loop ? loop.track.durationMs : Math.max(0, ...left);
      // 250 ms give 16 intervals and 17 frames. 4000 ms would give 250 and are held at 120, about
      // 33 ms apart. At least one interval remains, so the division by `count` is never by 0.
      const count = Math.min(MOST_FRAMES, Math.max(1, Math.ceil(durationMs / FRAME_MS)));
      const frames = Array.from({ length: count + 1 }, (_, place) => {
        // A loop's last frame is taken just before its end, where the loop begins again.
        const isLast = place === count && loop;
        // For a loop of 1000 ms that starts now, the remainder at 1000 would be 0, the first value
        // again. At 999.99 it is still the last one.
        return frameOf(poseAt(time + (durationMs * place) / count - (isLast ? 0.01 : 0)));
      });
      // The old animation is stopped only after the new one plays, so the view has no moment
      // without either, in which it could show its mount pose.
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
