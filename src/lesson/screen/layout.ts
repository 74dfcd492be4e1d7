/*
 * Works out from the window and the practice mode how large the pictured keyboard is, whether it
 * shows, and how wide the side margins are.
 */
import { hasRoomForKeyboard } from '@/app/screen/screen';
import type { WindowSize } from '@/app/screen/screen';
import { clamp } from '@/app/values/values';
import { isCopied, type Mode } from '@/lesson/engine/mode';
import { layoutScaleOf } from '@/lesson/views/lessonSizes';

// Sizes on a lesson's page that depend on the window and the practice mode.

export type LessonLayout = {
  /**
   * The scarcer of width and height decides: a window of 392 by 800 gives 344 / 620 = 0.55, which
   * is raised to 0.68.
   */
  keyboardScale: number;
  showsKeyboard: boolean;
  sideMargin: number;
};

export function lessonLayout(window: WindowSize, mode: Mode, withKeyboard: boolean): LessonLayout {
  const { width, height } = window;
  const scale = layoutScaleOf(window);
  return {
    keyboardScale: clamp(Math.min((width - 48) / 620, (height - 220) / 620), 0.68, 1.12),
    showsKeyboard: hasRoomForKeyboard(window) && mode.typing !== null && (isCopied(mode) || withKeyboard),
    sideMargin: mode.isOnlyRead ? 0 : Math.max(8, Math.round(20 * scale)),
  };
}
