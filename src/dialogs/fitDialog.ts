import type { WindowSize } from '@/app/screen/screen';

/** A dialog as it was drawn, and what a window keeps free around it, both sides together. */
export type DialogDesign = WindowSize & { margins: WindowSize };

const SMALLEST_SCALE = 0.5;
const SMALLEST_ROOM = 320;
/** Below this nobody reads Chinese letters with ease. */
const SMALLEST_TEXT = 12;

export type Fit = WindowSize & {
  scale: number;
  /** A length of the design in this window. */
  size(length: number): number;
  /** The same for letters and their lines. */
  text(size: number): number;
};

/** The design, shrunk until it fits the window: never enlarged, never below half its size. */
export function fitDialog({ width, height, margins }: DialogDesign, window: WindowSize): Fit {
  const room = {
    width: Math.max(SMALLEST_ROOM, window.width - margins.width),
    height: Math.max(SMALLEST_ROOM, window.height - margins.height),
  };
  const scale = Math.max(SMALLEST_SCALE, Math.min(room.width / width, room.height / height, 1));
  const size = (length: number) => Math.round(length * scale);
  return {
    scale,
    width: Math.min(size(width), room.width),
    height: Math.min(size(height), room.height),
    size,
    text: (length) => Math.max(size(length), Math.min(length, SMALLEST_TEXT)),
  };
}
