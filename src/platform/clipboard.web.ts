import type { copyText as contract } from './clipboard';

export const copyText = (async (text) => {
  try {
    // Pages of another device on the network have no clipboard.
    await navigator.clipboard.writeText(text);
    return true;
  } catch {
    return false;
  }
}) satisfies typeof contract;
