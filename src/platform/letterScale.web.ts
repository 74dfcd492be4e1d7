import type { letterScale as contract } from './letterScale';

const ASKED_PX = 100;

/** Kept, because each measurement makes the browser lay out the page. */
let scale: number | undefined;

function measure(): number {
  const probe = document.createElement('span');
  probe.textContent = '\u00A0';
  Object.assign(probe.style, { position: 'absolute', top: 0, visibility: 'hidden', fontSize: `${ASKED_PX}px` });
  document.body.append(probe);
  const read = () => (scale = parseFloat(getComputedStyle(probe).fontSize) / ASKED_PX);
  new ResizeObserver(read).observe(probe); // learners can change the size at any time
  return read();
}

/** In messengers and Android's web views learners choose larger letters, which `text-size-adjust` doesn't always undo. */
export const letterScale = (() => scale ?? measure()) satisfies typeof contract;
