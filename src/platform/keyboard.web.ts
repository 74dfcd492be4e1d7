import { useEffect, useState } from 'react';
import type {
  closeKeyboard as closeContract,
  focusAnew as anewContract,
  isFieldFocused as focusContract,
  useKeyboardHeight as contract,
} from './keyboard';

/**
 * Android's browsers make the page itself lower, as public/index.html asks; others lay their keyboard over it, and show
 * less of the page. Zooming in is no keyboard.
 */
function coveredHeight(): number {
  const seen = window.visualViewport;
  return seen ? Math.max(0, Math.round(window.innerHeight - seen.height * seen.scale)) : 0;
}

export const useKeyboardHeight = (() => {
  const [height, setHeight] = useState(coveredHeight);
  useEffect(() => {
    const update = () => setHeight(coveredHeight());
    window.visualViewport?.addEventListener('resize', update);
    return () => window.visualViewport?.removeEventListener('resize', update);
  }, []);
  // Shows the field once the page has made room; Android's own scroll views do this by themselves.
  useEffect(() => {
    if (height) document.activeElement?.scrollIntoView({ block: 'nearest' });
  }, [height]);
  return height;
}) satisfies typeof contract;

export const closeKeyboard = (() => {}) satisfies typeof closeContract; // a browser does it

export const focusAnew = ((field) => field?.focus()) satisfies typeof anewContract;

export const isWindowCutByKeyboard: boolean = true;

export const isFieldFocused = (() =>
  document.activeElement?.matches('input, textarea') ?? false) satisfies typeof focusContract;
