/** One frame of an animation. */
export type ViewFrame = { opacity: number; transform: string };

export type PlayingFrames = { stop(): void };

/** Plays frames at equal intervals without any JavaScript in between. The last frame stays. */
export type PlayFrames = (
  view: unknown,
  frames: readonly ViewFrame[],
  options: { durationMs: number; runs: number; onEnd(): void },
) => PlayingFrames;

/** Null on Android: views use React Native's `Animated` there, which needs no JavaScript for each frame. */
export const playFrames: PlayFrames | null = null;
