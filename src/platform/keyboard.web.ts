import { useEffect, useState } from 'react';
import type {
  closeKeyboard as closeContract,
  focusAnew as anewContract,
  isFieldFocused as focusContract,
  useKeyboardHeight as contract,
} from './keyboard';

/**
 * How many points of the page the soft keyboard covers. In Android's browsers that's 0, since they make the page less
 * high instead (see public/index.html).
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
  // Scrolls the focused field into view once the page has made room for the keyboard. On Android, scroll views do this
  // themselves.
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
