import type { openInBrowser as contract } from './browser';

// With "noopener" a browser doesn't say whether it opened the page.
export const openInBrowser = (async (address) => {
  // Calls and mails go to another program: a tab of their own would stay empty.
  const target = /^(tel|mailto):/.test(address) ? '_self' : '_blank';
  window.open(address, target, 'noopener,noreferrer');
  return true;
}) satisfies typeof contract;
