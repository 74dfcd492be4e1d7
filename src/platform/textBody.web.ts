import { nextTurn } from './idle';
import type * as contract from './textBody';

/** How many characters are encoded at once: more would block the page on a cheap phone. */
const LETTERS = 100_000;

/** Encodes the text piece by piece: the browser would encode a long string all at once, and block the page. */
export const textBody = (async (parts) => {
  const encoder = new TextEncoder();
  const blobs: Blob[] = [];
  let [piece, length] = [[] as string[], 0];
  for (const part of parts) {
    piece.push(part);
    length += part.length;
    if (length < LETTERS) continue;
    blobs.push(new Blob([encoder.encode(piece.join(''))]));
    [piece, length] = [[], 0];
    await nextTurn();
  }
  return new Blob([...blobs, ...piece]);
}) satisfies typeof contract.textBody;

/** How many bytes are decoded at once. */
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

export const compress = (async (body) => {
  if (typeof CompressionStream === 'undefined') return null; // Safari before 16.4
  const { body: stream } = new Response(body);
  return stream && new Response(stream.pipeThrough(new CompressionStream('gzip'))).blob();
}) satisfies typeof contract.compress;
