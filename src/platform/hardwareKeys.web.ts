import { composition } from './composition';
import type { HardwareKeys } from './hardwareKeys';

/** A heading that has the focus for screen readers isn't a control. */
const isControl = ({ target }: Event): boolean =>
  target instanceof Element && target.matches(':is(button, a, [role]):not(input, textarea, [tabindex="-1"])');

/** Enter and Space press only buttons reached with the Tab key: elsewhere they are shortcuts. */
let tabbedTo = new WeakSet<EventTarget>();
let isTabDown = false;
const capture = { capture: true };
window.addEventListener('keydown', ({ key }) => void (isTabDown = key === 'Tab'), capture);
window.addEventListener('keyup', () => void (isTabDown = false), capture);
window.addEventListener('focus', ({ target }) => void (isTabDown && target && tabbedTo.add(target)), capture);
// A tap also resets `isTabDown`, since no `keyup` comes if Tab has led to the browser's toolbar.
const onPointerDown = () => {
  isTabDown = false;
  tabbedTo = new WeakSet();
};
window.addEventListener('pointerdown', onPointerDown, capture);

export const hardwareKeys = {
  listen(onKey) {
    const onKeyDown = (event: KeyboardEvent) => {
      if (document.querySelector('dialog[open]')) return; // no shortcuts while an alert is open
      // Keys with which a Chinese keyboard composes a word are no shortcuts.
      if (composition.isComposing(event) || event.key === 'Process' || event.key === 'Unidentified') return;
      const { target, key, code, repeat, ctrlKey, metaKey, altKey, shiftKey, timeStamp: at } = event;
      if ((key === 'Enter' || key === ' ') && target && tabbedTo.has(target) && isControl(event)) return;
      if (!onKey({ key, code, isRepeat: repeat, ctrlKey, metaKey, altKey, shiftKey, at })) return;
      event.preventDefault();
      event.stopImmediatePropagation();
    };
    window.addEventListener('keydown', onKeyDown, capture);
    return () => window.removeEventListener('keydown', onKeyDown, capture);
  },
  // Browsers don't report keyboards, but a device with a mouse nearly always has one.
  hasKeyboard: () => window.matchMedia('(hover: hover) and (pointer: fine)').matches,
} satisfies HardwareKeys;
