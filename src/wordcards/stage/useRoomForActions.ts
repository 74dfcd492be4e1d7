import { useWindow } from '@/app/screen/useWindow';
import { useKeyboardHeight } from '@/platform/keyboard';
import { hasRoomForActions } from './cardLayout';

/** Whether the buttons for a word fit below the cards, also with an open keyboard. */
export function useRoomForActions(): boolean {
  const window = useWindow();
  return useKeyboardHeight() === 0 && hasRoomForActions(window);
}
