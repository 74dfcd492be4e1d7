/** How a view looks at one moment. */
export type ViewFrame = { opacity: number; transform: string };

export type PlayingFrames = { stop(): void };

/** Frames at even distances, played without a word of the app's own script. The last one stays. */
export type PlayFrames = (
  view: unknown,
  frames: readonly ViewFrame[],
  options: { durationMs: number; runs: number; onEnd(): void },
) => PlayingFrames;

/** Null: animated values are run by the device itself here. */
export const playFrames: PlayFrames | null = null;
