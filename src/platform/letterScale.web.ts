import type { letterScale as contract } from './letterScale';

/** In messengers and Android's web views learners choose larger letters, which `text-size-adjust` doesn't always undo. */
export const letterScale = (() => {
  const probe = document.createElement('span');
  probe.style.fontSize = '100px';
  document.body.append(probe);
  const drawn = parseFloat(getComputedStyle(probe).fontSize);
  probe.remove();
  return drawn / 100;
}) satisfies typeof contract;
