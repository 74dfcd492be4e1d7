import { useWindow } from '@/app/screen/useWindow';
import { isWindowCutByKeyboard, useKeyboardHeight } from '@/platform/keyboard';

/** Whether the keyboard on the screen takes room from the lesson. */
export const useSoftKeyboardVisible = (): boolean => useKeyboardHeight() > 0;

/** What that keyboard leaves of the window. */
export function useFreeHeight(): number {
  const { height } = useWindow();
  const keyboardHeight = useKeyboardHeight();
  return height - (isWindowCutByKeyboard ? 0 : keyboardHeight);
}
