import { useWindow } from '@/app/screen/useWindow';
import { useKeyboardHeight } from '@/platform/keyboard';

const LOW_WINDOW = 520;

/** Whether there's so little height that a step shows only its question and the field. */
export function useIsTight(): boolean {
  const { height } = useWindow();
  return useKeyboardHeight() > 0 || height < LOW_WINDOW;
}
