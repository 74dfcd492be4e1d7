import type { openInBrowser as contract } from './browser';

// Always returns true, since with `noopener` a browser doesn't tell whether it has opened the page.
export const openInBrowser = (async (address) => {
  // In a new tab, a phone number or mail address would leave an empty page behind. And some browsers ignore `open`.
  if (/^(tel|sms|mailto):/.test(address)) window.location.href = address;
  else window.open(address, '_blank', 'noopener,noreferrer');
  return true;
}) satisfies typeof contract;
