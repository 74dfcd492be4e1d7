/*
 * Reports the on-screen keyboard as visible when its height is above zero.
 */
import { useKeyboardHeight } from '@/platform/keyboard';

export const useSoftKeyboardVisible = (): boolean => useKeyboardHeight() > 0;
