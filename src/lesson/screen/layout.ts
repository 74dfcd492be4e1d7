import { hasRoomForKeyboard } from '@/app/screen/screen';
import type { WindowSize } from '@/app/screen/screen';
import { clamp } from '@/app/values/values';
import { isCopied, type Mode } from '@/lesson/engine/mode';
import { layoutScaleOf } from '@/lesson/views/lessonSizes';

// Sizes on a lesson's page that depend on the window and the practice mode.

export type LessonLayout = {
  keyboardScale: number;
  showsKeyboard: boolean;
  sideMargin: number;
};

/** In a window of at least this height, the keyboard is shown while a text is copied on a real one. */
const LEAST_HEIGHT_TO_COPY = 640;

type Typing = {
  /** The learner's setting, which counts for dictation only. */
  withKeyboard: boolean;
  /** The question isn't answered yet, and the learner types on a hardware keyboard. */
  isOnHardware: boolean;
};

export function lessonLayout(window: WindowSize, mode: Mode, { withKeyboard, isOnHardware }: Typing): LessonLayout {
  const { width, height } = window;
  const leastHeight = isCopied(mode) && isOnHardware ? LEAST_HEIGHT_TO_COPY : undefined;
  const scale = layoutScaleOf(window);
  return {
    keyboardScale: clamp(Math.min((width - 48) / 620, (height - 220) / 620), 0.68, 1.12),
    showsKeyboard: hasRoomForKeyboard(window, leastHeight) && mode.typing !== null && (isCopied(mode) || withKeyboard),
    sideMargin: mode.isOnlyRead ? 0 : Math.max(8, Math.round(20 * scale)),
  };
}
