import type { announce as contract } from './announce';

/** How long a text stays in the page: readers have said it by then. Later nobody should find it there. */
const KEPT_MS = 5000;

// A live region has to be there before its text comes. It stands outside the app, which can't be read below a dialog,
// and in a shadow tree, where nobody who searches the page finds a text twice.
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
