import { useWindow } from '@/app/screen/useWindow';
import { useKeyboardHeight } from '@/platform/keyboard';

const LOW_WINDOW = 520;

/** A keyboard on the screen leaves room for a question and its field, and little else. */
export function useIsTight(): boolean {
  const { height } = useWindow();
  return useKeyboardHeight() > 0 || height < LOW_WINDOW;
}
