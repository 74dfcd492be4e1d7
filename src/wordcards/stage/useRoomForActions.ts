import { useWindow } from '@/app/screen/useWindow';
import { useKeyboardHeight } from '@/platform/keyboard';
import { hasRoomForActions } from './cardLayout';

/** Whether the bar of what can be done to a word is seen; without it the card itself has the sound. */
export function useRoomForActions(): boolean {
  const window = useWindow();
  return useKeyboardHeight() === 0 && hasRoomForActions(window);
}
