import type { openInBrowser as contract } from './browser';

// Always returns true: with `noopener` a browser doesn't tell whether it has opened the page.
export const openInBrowser = (async (address) => {
  // Phone numbers and mail addresses open another program: in a new tab an empty page would stay.
  const target = /^(tel|mailto):/.test(address) ? '_self' : '_blank';
  window.open(address, target, 'noopener,noreferrer');
  return true;
}) satisfies typeof contract;
