import type { WindowSize } from '@/app/screen/screen';
import { clamp } from '@/app/values/values';
import { type PracticeMode, practiceModes } from '@/lesson/engine/practiceModes';
import { layoutScaleOf } from '@/lesson/views/lessonSizes';

// How a lesson's page is divided, by window and mode. What a bar really takes is measured by the layout itself.

export type LessonLayout = {
  /** Low windows scroll; on high ones a moving card would only disturb. */
  scrolls: boolean;
  /** Of the pictured keyboard, against the size in which it is drawn. */
  keyboardScale: number;
  showsKeyboard: boolean;
  /** Beside the card. */
  sideMargin: number;
};

/** Where a card needs no more room than it has. */
const STILL_HEIGHT = 820;
const STILL_SCALE = 0.94;

const KEYBOARD_WINDOW = { width: 760, height: 860 };

export function lessonLayout(window: WindowSize, mode: PracticeMode, withKeyboard: boolean): LessonLayout {
  const { width, height } = window;
  const scale = layoutScaleOf(window);
  const isCompact = width <= 640 || height <= 760;
  const isLarge = !isCompact && height >= KEYBOARD_WINDOW.height && width >= KEYBOARD_WINDOW.width;
  return {
    scrolls: scale < STILL_SCALE || isCompact || height < STILL_HEIGHT,
    keyboardScale: clamp(Math.min((width - 48) / 620, (height - 220) / 620), 0.68, 1.12),
    showsKeyboard: isLarge && practiceModes[mode].typing !== null && (mode === 'copy' || withKeyboard),
    sideMargin: mode === 'learn' ? 0 : Math.max(8, Math.round(20 * scale)),
  };
}
