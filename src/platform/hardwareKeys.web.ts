import { composition } from './composition';
import type { HardwareKeys } from './hardwareKeys';

/** What merely holds the focus for readers of the screen, such as a heading, has no keys. */
const isControl = ({ target }: Event): boolean =>
  target instanceof Element && target.matches(':is(button, a, [role]):not(input, textarea, [tabindex="-1"])');

/**
 * Where the Tab key has led to. What was merely clicked has the focus too, and so has the first button of a page or a
 * dialog that has just opened: there, Enter means what the page says.
 */
let tabbedTo = new WeakSet<EventTarget>();
let isTabDown = false;
const capture = { capture: true };
window.addEventListener('keydown', ({ key }) => void (isTabDown = key === 'Tab'), capture);
window.addEventListener('keyup', () => void (isTabDown = false), capture);
window.addEventListener('focus', ({ target }) => void (isTabDown && target && tabbedTo.add(target)), capture);
// Tab may have led out of the page, into the browser's own bar: then nobody tells that the key was released.
const onPointerDown = () => {
  isTabDown = false;
  tabbedTo = new WeakSet();
};
window.addEventListener('pointerdown', onPointerDown, capture);

export const hardwareKeys = {
  listen(onKey) {
    const onKeyDown = (event: KeyboardEvent) => {
      if (document.querySelector('dialog[open]')) return; // the question of an alert has the keyboard to itself
      // The keys of a Chinese word that is being put together are its keyboard's own.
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
  // Browsers don't tell. Whoever points with a mouse sits before a keyboard.
  hasKeyboard: () => window.matchMedia('(hover: hover) and (pointer: fine)').matches,
} satisfies HardwareKeys;
