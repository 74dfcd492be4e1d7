import { useWindow } from '@/app/screen/useWindow';
import { useKeyboardHeight } from '@/platform/keyboard';
import { hasRoomForActions } from './cardLayout';

/** False while the on-screen keyboard is open. */
export function useRoomForActions(): boolean {
  const window = useWindow();
  return useKeyboardHeight() === 0 && hasRoomForActions(window);
}
