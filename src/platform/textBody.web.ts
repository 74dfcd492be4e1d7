import { nextTurn } from './idle';
import type * as contract from './textBody';

/** So many letters become bytes at one go: two years of learning take a cheap phone many frames. */
const LETTERS = 100_000;

/**
 * A browser turns a text into bytes on the page's own thread, when it's sent or when it becomes a blob. An encoder is
 * faster, and blobs join at no cost.
 */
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

/** So many bytes become letters at one go. */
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
