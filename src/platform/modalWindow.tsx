import { type ComponentType, type ReactNode, useEffect, useState } from 'react';
import { AppState, Modal, TextInput } from 'react-native';
import { modalBack } from './back';

export type ModalWindowProps = {
  /** False closes the window with its animation, while its content stays unchanged. */
  visible?: boolean;
  /** The window's name for screen readers. */
  title: string;
  motion?: 'none' | 'fade' | 'slide';
  children: ReactNode;
};

/**
 * A modal window: taps, the Tab key and screen readers reach only the topmost one. It returns the focus when it closes.
 */
export const ModalWindow: ComponentType<ModalWindowProps> = ({ title, motion = 'none', children, ...props }) => (
  <Modal
    {...props}
    {...modalBack}
    animationType={motion}
    transparent
    statusBarTranslucent
    navigationBarTranslucent
    aria-label={title}
  >
    <FirstKeyboard />
    {children}
  </Modal>
);

/**
 * Opens the soft keyboard for a field with `autoFocus`. Android doesn't, since the field gets the focus before the
 * modal's window does: so the field is focused again a moment later.
 */
function FirstKeyboard() {
  const [before] = useState(() => TextInput.State.currentlyFocusedInput());
  useEffect(() => {
    const subscription = AppState.addEventListener('blur', () => {
      subscription.remove();
      const field = TextInput.State.currentlyFocusedInput();
      if (!field || field === before) return;
      field.blur();
      field.focus();
    });
    return () => subscription.remove();
  }, [before]);
  return null;
}

let isPageFocused = true;
let waiting: (() => void) | undefined;
AppState.addEventListener('blur', () => (isPageFocused = false));
AppState.addEventListener('focus', () => {
  isPageFocused = true;
  waiting?.();
  waiting = undefined;
});

/**
 * Runs `work`, which focuses a field of the page. While a dialog has the focus, Android would show no keyboard: then
 * `work` waits until the dialog closes, and replaces any work that was waiting before.
 */
export function whenPageFocused(work: () => void): void {
  if (isPageFocused) work();
  else waiting = work;
}
