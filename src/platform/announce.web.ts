import type { announce as contract } from './announce';

/** Readers have noticed it by then, and whoever goes through the page doesn't meet it once more. */
const KEPT_MS = 5000;

// It has to stand there before it has something to say. Outside the app, since that can't be read below a dialog, and in a
// tree of its own: nobody who looks for a text finds it twice.
const host = document.body.appendChild(document.createElement('div'));
host.style.cssText = 'position: fixed; width: 1px; height: 1px; overflow: hidden; clip-path: inset(50%)';
const lines = host.attachShadow({ mode: 'closed' }).appendChild(document.createElement('div'));
lines.setAttribute('role', 'log');
lines.setAttribute('aria-live', 'polite');

export const announce = ((text) => {
  const line = document.createElement('p');
  line.textContent = text;
  lines.append(line);
  setTimeout(() => line.remove(), KEPT_MS);
}) satisfies typeof contract;
