import { useWindow } from '@/app/screen/useWindow';
import { useKeyboardHeight } from '@/platform/keyboard';
import { hasRoomForActions } from './cardLayout';

/** Whether the window has room for the buttons below the cards. If not, the card has a sound button of its own. */
export function useRoomForActions(): boolean {
  const window = useWindow();
  return useKeyboardHeight() === 0 && hasRoomForActions(window);
}
