import type { openInBrowser as contract } from './browser';

// Always returns true, since with `noopener` a browser doesn't tell whether it has opened the page.
export const openInBrowser = (async (address) => {
  // In a new tab, a phone number or mail address would leave an empty page behind.
  const target = /^(tel|mailto):/.test(address) ? '_self' : '_blank';
  window.open(address, target, 'noopener,noreferrer');
  return true;
}) satisfies typeof contract;
