/*
 * Sends key events to a real page to check that keys pressed while a word is composed reach
 * neither shortcut nor back listeners. One mock serves both, so its call count covers both paths.
 */
import { fireEvent } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { whenBack } from './back';
import { hardwareKeys } from './hardwareKeys';

it.each([
  ['most browsers', { isComposing: true }],
  ['Safari', { keyCode: 229 }],
])('a key that takes over or puts away a pinyin suggestion does nothing else, as %s tells it', (_, told) => {
  const heard = vi.fn(() => false);
  const stopListening = hardwareKeys.listen(heard);
  const close = whenBack(heard);
  fireEvent.keyDown(document.body, { key: 'Enter', ...told });
  fireEvent.keyDown(document.body, { key: 'Escape', ...told });
  expect(heard).not.toHaveBeenCalled();
  fireEvent.keyDown(document.body, { key: 'Escape' });
  // Returning false, the shortcut listener lets Escape pass on to `whenBack`: two calls.
  expect(heard).toHaveBeenCalledTimes(2);
  stopListening();
  close();
});
