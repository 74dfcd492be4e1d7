import type { copyText as contract } from './clipboard';

export const copyText = (async (text) => {
  try {
    // Fails on pages over plain http, which have no `clipboard`.
    await navigator.clipboard.writeText(text);
    return true;
  } catch {
    return false;
  }
}) satisfies typeof contract;
