import type { HardwareKeys } from './hardwareKeys';

export const hardwareKeys = {
  listen(onKey) {
    const onKeyDown = (event: KeyboardEvent) => {
      // The keys of a Chinese word that is being put together are its keyboard's own.
      if (event.isComposing || event.key === 'Process' || event.key === 'Unidentified') return;
      const { key, code, repeat, ctrlKey, metaKey, altKey, shiftKey } = event;
      if (!onKey({ key, code, isRepeat: repeat, ctrlKey, metaKey, altKey, shiftKey })) return;
      event.preventDefault();
      event.stopImmediatePropagation();
    };
    window.addEventListener('keydown', onKeyDown, { capture: true });
    return () => window.removeEventListener('keydown', onKeyDown, { capture: true });
  },
  // Browsers don't tell. Whoever points with a mouse sits before a keyboard.
  hasKeyboard: () => window.matchMedia('(hover: hover) and (pointer: fine)').matches,
} satisfies HardwareKeys;
