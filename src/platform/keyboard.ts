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

export function useKeyboardHeight(): number {
  const height = useSyncExternalStore(subscribe, heightNow);
  // Android's keyboard height leaves out the navigation bar, but the window extends behind that bar.
  const navigationBar = use(SafeAreaInsetsContext)?.bottom ?? 0;
  return height && height + navigationBar;
}

/** Android leaves the keyboard open when a page with a focused field is hidden. */
export const closeKeyboard = (): void => Keyboard.dismiss();

/** After a field was disabled, Android opens its keyboard only for a new focus. */
export function focusAnew(field: { focus(): void; blur(): void } | null): void {
  field?.blur();
  field?.focus();
}

export const isWindowCutByKeyboard: boolean = false;

export const isFieldFocused = (): boolean => Boolean(TextInput.State.currentlyFocusedInput());
