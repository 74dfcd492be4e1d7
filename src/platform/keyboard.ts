import { use, useSyncExternalStore } from 'react';
import { Keyboard, TextInput } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

function subscribe(listener: () => void): () => void {
  const subscriptions = (['keyboardDidShow', 'keyboardDidHide'] as const).map((event) =>
    Keyboard.addListener(event, listener),
  );
  return () => subscriptions.forEach((subscription) => subscription.remove());
}

const heightNow = (): number => Math.max(0, (Keyboard.isVisible() && Keyboard.metrics()?.height) || 0);

/** How much of the window the soft keyboard covers, from below; 0 while there is none. */
export function useKeyboardHeight(): number {
  const height = useSyncExternalStore(subscribe, heightNow);
  // Android measures its keyboard down to the navigation bar, but the window goes on behind that.
  const navigationBar = use(SafeAreaInsetsContext)?.bottom ?? 0;
  return height && height + navigationBar;
}

/** For a page that goes out of sight with its field: Android would leave the keyboard open over the next one. */
export const closeKeyboard = (): void => Keyboard.dismiss();

/**
 * For a field that may have been switched off for a while: Android took only its keyboard away, and brings it back for a
 * new focus.
 */
export function focusAnew(field: { focus(): void; blur(): void } | null): void {
  field?.blur();
  field?.focus();
}

/** Whether the size of the window, as views are told it, already leaves the keyboard out. */
export const isWindowCutByKeyboard: boolean = false;

/** Whether the learner is typing into a field of the page. */
export const isFieldFocused = (): boolean => Boolean(TextInput.State.currentlyFocusedInput());
