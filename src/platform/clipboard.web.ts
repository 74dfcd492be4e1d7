import type { copyText as contract } from './clipboard';

export const copyText = (async (text) => {
  try {
    // Over plain http from another machine, a page has no clipboard.
    await navigator.clipboard.writeText(text);
    return true;
  } catch {
    return false;
  }
}) satisfies typeof contract;
