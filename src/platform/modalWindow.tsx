import { type ComponentType, type ReactNode, useEffect, useState } from 'react';
import { AppState, Modal, TextInput } from 'react-native';
import { modalBack } from './back';

export type ModalWindowProps = {
  /** False closes the window with its animation. */
  visible?: boolean;
  title: string;
  motion?: 'none' | 'fade' | 'slide';
  children: ReactNode;
};

/** Taps, the Tab key and screen readers reach only the topmost window. */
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

/** Android opens no keyboard for `autoFocus`, since the field has the focus before its window. */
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

/** Waits until an open dialog has closed, since Android shows no keyboard for a field focused earlier. */
export function whenPageFocused(work: () => void): void {
  if (isPageFocused) work();
  else waiting = work;
}
