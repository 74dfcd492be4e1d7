import type { openInBrowser as contract } from './browser';

// With "noopener" a browser doesn't say whether it opened the page.
export const openInBrowser = (async (address) => {
  window.open(address, '_blank', 'noopener,noreferrer');
  return true;
}) satisfies typeof contract;
