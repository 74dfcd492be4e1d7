/** One frame of an animation. */
export type ViewFrame = { opacity: number; transform: string };

export type PlayingFrames = { stop(): void };

/** Plays frames at equal intervals without any JavaScript in between. The last frame stays. */
export type PlayFrames = (
  view: unknown,
  frames: readonly ViewFrame[],
  options: { durationMs: number; runs: number; onEnd(): void },
) => PlayingFrames;

/** Null on Android, where `Animated` runs without JavaScript anyway. */
export const playFrames: PlayFrames | null = null;
