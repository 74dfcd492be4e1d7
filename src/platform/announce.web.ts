import type { announce as contract } from './announce';

/** Messages for screen readers are removed from the page after this time, so that nobody comes across old messages. */
const KEPT_MS = 5000;

// An ARIA live region, which has to exist before its text changes. It's outside the app, since an open dialog hides the
// app from screen readers, and in a shadow tree, so that searching the page doesn't find each text twice.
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
