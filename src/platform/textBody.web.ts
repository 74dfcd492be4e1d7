import { nextTurn } from './idle';
import type * as contract from './textBody';

// A browser turns a text into bytes on the page's own thread at the moment of sending; a blob is read beside it.
export const textBody = ((text) => new Blob([text])) satisfies typeof contract.textBody;

/** So many bytes become letters at one go: megabytes with Chinese in them take a cheap phone several frames. */
const PIECE = 200_000;

export const readText = (async (response) => {
  const bytes = new Uint8Array(await response.arrayBuffer());
  const decoder = new TextDecoder();
  let text = '';
  for (let from = 0; from < bytes.length; from += PIECE) {
    if (from) await nextTurn();
    text += decoder.decode(bytes.subarray(from, from + PIECE), { stream: true });
  }
  return text + decoder.decode();
}) satisfies typeof contract.readText;
