import type { WindowSize } from '@/app/screen/screen';

/** A dialog's size in the original design, with the least margins around it. */
export type DialogDesign = WindowSize & { margins: WindowSize };

const SMALLEST_SCALE = 0.5;
const SMALLEST_ROOM = 320;
/** The smallest font size for Chinese text that is still easy to read. */
const SMALLEST_TEXT = 12;

export type Fit = WindowSize & {
  scale: number;
  /** Converts a length of the design to this window. */
  size(length: number): number;
  /** Converts a font size of the design, and keeps it readable. */
  text(size: number): number;
};

/** Shrinks a dialog's design to fit the window, at most to half its size. */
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
