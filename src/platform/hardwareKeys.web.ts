import { composition } from './composition';
import type { HardwareKeys } from './hardwareKeys';

/** What merely holds the focus for readers of the screen, such as a heading, has no keys. */
const isControl = ({ target }: Event): boolean =>
  target instanceof Element && target.matches(':is(button, a, [role]):not(input, textarea, [tabindex="-1"])');

export const hardwareKeys = {
  listen(onKey) {
    // Enter and Space press a control that the Tab key has led to. One that was merely clicked has the focus too.
    let isTabbing = false;
    const onPointerDown = () => void (isTabbing = false);
    const onKeyDown = (event: KeyboardEvent) => {
      if (document.querySelector('dialog[open]')) return; // the question of an alert has the keyboard to itself
      // The keys of a Chinese word that is being put together are its keyboard's own.
      if (composition.isComposing(event) || event.key === 'Process' || event.key === 'Unidentified') return;
      const { key, code, repeat, ctrlKey, metaKey, altKey, shiftKey } = event;
      isTabbing ||= key === 'Tab';
      if (isTabbing && (key === 'Enter' || key === ' ') && isControl(event)) return;
      if (!onKey({ key, code, isRepeat: repeat, ctrlKey, metaKey, altKey, shiftKey })) return;
      event.preventDefault();
      event.stopImmediatePropagation();
    };
    window.addEventListener('keydown', onKeyDown, { capture: true });
    window.addEventListener('pointerdown', onPointerDown, { capture: true });
    return () => {
      window.removeEventListener('keydown', onKeyDown, { capture: true });
      window.removeEventListener('pointerdown', onPointerDown, { capture: true });
    };
  },
  // Browsers don't tell. Whoever points with a mouse sits before a keyboard.
  hasKeyboard: () => window.matchMedia('(hover: hover) and (pointer: fine)').matches,
} satisfies HardwareKeys;
