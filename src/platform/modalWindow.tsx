import type { ComponentType, ReactNode } from 'react';
import { AppState, Modal } from 'react-native';
import { modalBack } from './back';

export type ModalWindowProps = {
  /** Without it the window leaves the way it came, while its content stays as it is. */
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
export const ModalWindow: ComponentType<ModalWindowProps> = ({ title, motion = 'none', ...props }) => (
  <Modal
    {...props}
    {...modalBack}
    animationType={motion}
    transparent
    statusBarTranslucent
    navigationBarTranslucent
    aria-label={title}
  />
);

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
