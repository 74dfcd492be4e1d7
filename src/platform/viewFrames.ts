export type ViewFrame = { opacity: number; transform: string };

export type PlayingFrames = { stop(): void };

/** Plays the frames at equal intervals. The last frame stays. */
export type PlayFrames = (
  view: unknown,
  frames: readonly ViewFrame[],
  options: { durationMs: number; runs: number; onEnd(): void },
) => PlayingFrames;

/** Android uses React Native's `Animated` instead. */
export const playFrames: PlayFrames | null = null;
