import { useKeyboardHeight } from '@/platform/keyboard';

/** Whether the keyboard on the screen takes room from the lesson. */
export const useSoftKeyboardVisible = (): boolean => useKeyboardHeight() > 0;
