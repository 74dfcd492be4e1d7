import type { announce as contract } from './announce';

const MESSAGE_LIFETIME_MS = 5000;

// An ARIA live region, outside the app, since an open dialog hides the app from screen readers.
// The region exists before the first message, since screen readers ignore the text of a new live region.
const host = document.body.appendChild(document.createElement('div'));
host.style.cssText = 'position: fixed; width: 1px; height: 1px; overflow: hidden; clip-path: inset(50%)';
// A shadow tree hides the messages from the browser's search within the page.
const lines = host.attachShadow({ mode: 'closed' }).appendChild(document.createElement('div'));
lines.setAttribute('role', 'log');
lines.setAttribute('aria-live', 'polite');

export const announce = ((text) => {
  const line = document.createElement('p');
  line.textContent = text;
  lines.append(line);
  setTimeout(() => line.remove(), MESSAGE_LIFETIME_MS);
}) satisfies typeof contract;
