/*
 * Encodes, decodes and compresses long texts in a browser. Encoding and decoding work piece by
 * piece and let the page take a turn in between, while compression runs through a stream.
 */
import { nextTurn } from './idle';
import type * as contract from './textBody';

const CHARACTERS_AT_ONCE = 100_000;

/** A browser would encode a long string all at once, and block the page. */
export const textBody = (async (parts) => {
  const encoder = new TextEncoder();
  const blobs: Blob[] = [];
  let [piece, length] = [[] as string[], 0];
  for (const part of parts) {
    piece.push(part);
    length += part.length;
    // Parts are never split, so a single long part is still encoded in one go.
    if (length < CHARACTERS_AT_ONCE) continue;
    blobs.push(new Blob([encoder.encode(piece.join(''))]));
    [piece, length] = [[], 0];
    await nextTurn();
  }
  // The last parts, under the limit together, go in as strings, which `Blob` encodes as UTF-8
  // itself.
  return new Blob([...blobs, ...piece]);
}) satisfies typeof contract.textBody;

const BYTES_AT_ONCE = 200_000;

export const readText = (async (response) => {
  const bytes = new Uint8Array(await response.arrayBuffer());
  const decoder = new TextDecoder();
  let text = '';
  for (let from = 0; from < bytes.length; from += BYTES_AT_ONCE) {
    if (from) await nextTurn();
    // `stream` makes the decoder hold back the bytes of a character cut at the end until the next
    // piece completes it.
    text += decoder.decode(bytes.subarray(from, from + BYTES_AT_ONCE), { stream: true });
  }
  return text + decoder.decode();
}) satisfies typeof contract.readText;

export const compress = (async (body) => {
  if (typeof CompressionStream === 'undefined') return null; // Safari before 16.4
  const { body: stream } = new Response(body);
  return stream && new Response(stream.pipeThrough(new CompressionStream('gzip'))).blob();
}) satisfies typeof contract.compress;
