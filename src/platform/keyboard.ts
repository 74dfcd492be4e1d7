import { use, useEffect, useState } from 'react';
import { Keyboard, TextInput } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

/** How much of the window the soft keyboard covers, from below; 0 while there is none. */
export function useKeyboardHeight(): number {
  // It may be open already: the next card of a practice comes while somebody types.
  const [height, setHeight] = useState(() => (Keyboard.isVisible() ? (Keyboard.metrics()?.height ?? 0) : 0));
  // Android measures its keyboard down to the navigation bar, but the window goes on behind that.
  const navigationBar = use(SafeAreaInsetsContext)?.bottom ?? 0;
  useEffect(() => {
    const subscriptions = [
      Keyboard.addListener('keyboardDidShow', ({ endCoordinates }) => setHeight(Math.max(0, endCoordinates.height))),
      Keyboard.addListener('keyboardDidHide', () => setHeight(0)),
    ];
    return () => subscriptions.forEach((subscription) => subscription.remove());
  }, []);
  return height && height + navigationBar;
}

/** Whether the size of the window, as views are told it, already leaves the keyboard out. */
export const isWindowCutByKeyboard: boolean = false;

/** Whether the learner is typing into a field of the page. */
export const isFieldFocused = (): boolean => Boolean(TextInput.State.currentlyFocusedInput());
