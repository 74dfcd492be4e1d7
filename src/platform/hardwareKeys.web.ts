import type { HardwareKeys } from './hardwareKeys';

/** Enter and Space press the control that the Tab key has led to. Fields aren't meant. */
const isPressing = ({ key, target }: KeyboardEvent): boolean =>
  (key === 'Enter' || key === ' ') &&
  target instanceof Element &&
  target.matches(':is(button, a, [role]):not(input, textarea):focus-visible');

export const hardwareKeys = {
  listen(onKey) {
    const onKeyDown = (event: KeyboardEvent) => {
      // The keys of a Chinese word that is being put together are its keyboard's own.
      if (event.isComposing || event.key === 'Process' || event.key === 'Unidentified') return;
      if (isPressing(event)) return;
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
