import { useEffect, useState } from 'react';
import { hardwareKeys } from '@/platform/hardwareKeys';
import { useKeyboardHeight } from '@/platform/keyboard';

/** With a hardware keyboard, phones show only a bar of suggestions, which is lower than this. */
const LEAST_SCREEN_KEYBOARD_HEIGHT = 120;

const ASK_AGAIN_MS = 1500;

/** Whether a hardware keyboard is in use. An open on-screen keyboard means that it isn't. */
export function useHasKeyboard(isPageSeen: boolean): boolean {
  const [hasKeyboard, setHasKeyboard] = useState(hardwareKeys.hasKeyboard);
  const isOnScreen = useKeyboardHeight() >= LEAST_SCREEN_KEYBOARD_HEIGHT;
  const [last, setLast] = useState({ isPageSeen, isOnScreen });
  if (last.isPageSeen !== isPageSeen || last.isOnScreen !== isOnScreen) {
    setLast({ isPageSeen, isOnScreen });
    if (isOnScreen && !last.isOnScreen) setHasKeyboard(false);
    else if (isPageSeen && !last.isPageSeen) setHasKeyboard(hardwareKeys.hasKeyboard());
  }
  useEffect(() => {
    if (hasKeyboard) return;
    let askedAt = -Infinity;
    return hardwareKeys.listen(() => {
      const now = performance.now();
      if (now - askedAt < ASK_AGAIN_MS) return false;
      askedAt = now;
      setHasKeyboard(hardwareKeys.hasKeyboard());
      return false;
    });
  }, [hasKeyboard]);
  return hasKeyboard;
}
