import { composition } from './composition';
import type { HardwareKeys } from './hardwareKeys';

/** Whether the focus is on a control that uses keys. A heading that has the focus only for screen readers isn't one. */
const isControl = ({ target }: Event): boolean =>
  target instanceof Element && target.matches(':is(button, a, [role]):not(input, textarea, [tabindex="-1"])');

/**
 * Elements that the Tab key has led to: there, Enter and Space press the button. A button that was clicked, or focused
 * when its page opened, leaves these keys to the page's shortcuts.
 */
let tabbedTo = new WeakSet<EventTarget>();
let isTabDown = false;
const capture = { capture: true };
window.addEventListener('keydown', ({ key }) => void (isTabDown = key === 'Tab'), capture);
window.addEventListener('keyup', () => void (isTabDown = false), capture);
window.addEventListener('focus', ({ target }) => void (isTabDown && target && tabbedTo.add(target)), capture);
// A click ends keyboard navigation. `isTabDown` may still be set: if Tab has led to the browser's toolbar, no `keyup`
// comes.
const onPointerDown = () => {
  isTabDown = false;
  tabbedTo = new WeakSet();
};
window.addEventListener('pointerdown', onPointerDown, capture);

export const hardwareKeys = {
  listen(onKey) {
    const onKeyDown = (event: KeyboardEvent) => {
      if (document.querySelector('dialog[open]')) return; // the question of an alert has the keyboard to itself
      // Keys with which a Chinese keyboard composes a word are no shortcuts.
      if (composition.isComposing(event) || event.key === 'Process' || event.key === 'Unidentified') return;
      const { target, key, code, repeat, ctrlKey, metaKey, altKey, shiftKey } = event;
      if ((key === 'Enter' || key === ' ') && target && tabbedTo.has(target) && isControl(event)) return;
      if (!onKey({ key, code, isRepeat: repeat, ctrlKey, metaKey, altKey, shiftKey })) return;
      event.preventDefault();
      event.stopImmediatePropagation();
    };
    window.addEventListener('keydown', onKeyDown, capture);
    return () => window.removeEventListener('keydown', onKeyDown, capture);
  },
  // Browsers don't tell whether there is a keyboard. But a device with a mouse is a computer, and has one.
  hasKeyboard: () => window.matchMedia('(hover: hover) and (pointer: fine)').matches,
} satisfies HardwareKeys;
