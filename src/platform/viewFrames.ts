/**
 * Describes playing keyframes on a view: callers get a handle that stops them, or find
 * `playFrames` null and must animate otherwise.
 */
export type ViewFrame = { opacity: number; transform: string };

export type PlayingFrames = { stop(): void };

export type PlayFrames = (
  view: unknown,
  frames: readonly ViewFrame[],
  options: { durationMs: number; runs: number; onEnd(): void },
) => PlayingFrames;

/** Android uses React Native's `Animated` instead. */
export const playFrames: PlayFrames | null = null;
