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

/** How many points of the window the soft keyboard covers at the bottom; 0 while it's closed. */
export function useKeyboardHeight(): number {
  const height = useSyncExternalStore(subscribe, heightNow);
  // Android measures the keyboard only down to the navigation bar, but the window extends behind that bar.
  const navigationBar = use(SafeAreaInsetsContext)?.bottom ?? 0;
  return height && height + navigationBar;
}

/**
 * For a page that is hidden while one of its fields has the focus: Android would leave the keyboard open over the next
 * page.
 */
export const closeKeyboard = (): void => Keyboard.dismiss();

/**
 * Focuses a field that may have been disabled for a while. Android has closed the keyboard then, but left the focus,
 * and opens the keyboard only for a new focus.
 */
export function focusAnew(field: { focus(): void; blur(): void } | null): void {
  field?.blur();
  field?.focus();
}

/** Whether the window's height, as React Native reports it, already leaves out the soft keyboard. */
export const isWindowCutByKeyboard: boolean = false;

/** Whether a text field has the focus. */
export const isFieldFocused = (): boolean => Boolean(TextInput.State.currentlyFocusedInput());
