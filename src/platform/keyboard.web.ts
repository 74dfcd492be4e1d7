/*
 * Works out how much of the page a keyboard covers, keeps that height in state while the visual
 * viewport resizes, and scrolls the focused element back into view when the height changes to
 * something other than 0.
 */
import { useEffect, useState } from 'react';
import type {
  closeKeyboard as closeContract,
  focusAnew as anewContract,
  isFieldFocused as focusContract,
  useKeyboardHeight as contract,
} from './keyboard';

/** Always 0 in Android's browsers: there the keyboard shrinks the page (see public/index.html). */
function coveredHeight(): number {
  const seen = window.visualViewport;
  // Multiplying by the scale undoes a pinch zoom: in an 800 px window, 400 px seen at scale 2
  // gives 0, while 500 px at scale 1 gives 300.
  return seen ? Math.max(0, Math.round(window.innerHeight - seen.height * seen.scale)) : 0;
}

export const useKeyboardHeight = (() => {
  const [height, setHeight] = useState(coveredHeight);
  useEffect(() => {
    const update = () => setHeight(coveredHeight());
    window.visualViewport?.addEventListener('resize', update);
    return () => window.visualViewport?.removeEventListener('resize', update);
  }, []);
  useEffect(() => {
    if (height) document.activeElement?.scrollIntoView({ block: 'nearest' });
  }, [height]);
  return height;
}) satisfies typeof contract;

export const closeKeyboard = (() => {}) satisfies typeof closeContract; // browsers do it themselves

export const focusAnew = ((field) => field?.focus()) satisfies typeof anewContract;

export const isWindowCutByKeyboard: boolean = true;

export const isFieldFocused = (() =>
  document.activeElement?.matches('input, textarea') ?? false) satisfies typeof focusContract;
