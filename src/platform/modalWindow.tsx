import { type ComponentType, type ReactNode, useEffect, useState } from 'react';
import { AppState, Modal, TextInput } from 'react-native';
import { modalBack } from './back';

export type ModalWindowProps = {
  /** False: the window leaves the way it came, while its content stays as it is. */
  visible?: boolean;
  /** The accessible name. */
  title: string;
  motion?: 'none' | 'fade' | 'slide';
  children: ReactNode;
};

/**
 * A window over all others. Taps, the Tab key and readers reach the topmost alone; the focus goes in with it, and then
 * back to where it was.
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
 * For a field with `autoFocus`: it has the focus before its window has, and Android brings no keyboard then. It's asked
 * once more when the window of the page has lost the focus to this one.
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
 * For a field of the page: Android shows it no keyboard while another window has the focus, and an open one has it until
 * a moment after it has closed. Whatever is wanted last is done then.
 */
export function whenPageFocused(work: () => void): void {
  if (isPageFocused) work();
  else waiting = work;
}
